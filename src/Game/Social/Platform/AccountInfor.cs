namespace Tavrin.Social;

/// <summary>An account of the platform, as the scripts keep it.</summary>
public sealed class AccountInfor
{
    public string? accountId, name, token;
    /// <summary>The address of a picture.</summary>
    public Uri? headImg;
}
