namespace Tavrin.Social;

/// <summary>The shop that a purchase went through.</summary>
public enum PurchaseType
{
    UNKNOWN = 0,
    GOOGLE_PLAY = 1,
}
