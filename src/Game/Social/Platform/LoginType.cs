namespace Tavrin.Social;

/// <summary>The account that a player logs in with.</summary>
public enum LoginType
{
    Unknown = 0,
    GooglePlay = 1,
    Facebook = 2,
    Other = 3,
    QQ = 4,
    WX = 5,
}
