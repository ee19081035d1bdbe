namespace Tavrin.Social;

/// <summary>Lets a script deal with a purchase.</summary>
public sealed class PurchaseCallbackEntity : PurchaseCallback
{
    public Func<PurchaseCode, PurchasedDetail, string, bool>? onPurchaseResultDeal;

    public bool onPurchaseResult(PurchaseCode errorCode, PurchasedDetail detail, string msg) => onPurchaseResultDeal?.Invoke(errorCode, detail, msg) ?? false;
}
