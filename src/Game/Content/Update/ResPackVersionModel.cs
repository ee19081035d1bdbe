namespace Tavrin.Content;

/// <summary>A set of packs in its newest version.</summary>
public sealed class ResPackVersionModel
{
    public string? PackName;
    public string? PackVersion;
    public bool IsBasePack;
}
