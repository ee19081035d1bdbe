namespace Tavrin.Social;

/// <summary>How a purchase ended.</summary>
public enum PurchaseCode
{
    PURCHASE_CANCEL = 0,
    PURCHASE_SUCCESS = 1,
    PURCHASE_ERROR = 2,
}
