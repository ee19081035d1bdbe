namespace Tavrin.Content;

/// <summary>What the platform says is the newest version.</summary>
public sealed class VersionUpdateModel
{
    /// <summary>Of the program itself.</summary>
    public string? PackageVersion = "1.0";
    public string? PackageDownloadUrl;
    public bool IsForceUpdate;
    /// <summary>Where the downloads begin. It ends with "/".</summary>
    public string? ResPackDownloadUrl;
    public ResPackVersionModel[]? ResPacks;
}
