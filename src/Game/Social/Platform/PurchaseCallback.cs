namespace Tavrin.Social;

/// <summary>Waits for the end of a purchase.</summary>
public interface PurchaseCallback
{
    bool onPurchaseResult(PurchaseCode errorCode, PurchasedDetail detail, string msg);
}
