namespace Tavrin.Social;

/// <summary>The platform's shop. It answers on a thread of its own.</summary>
public interface IPurchaseClass
{
    void onPurchase(PurchasedDetail detail, PurchaseCallbackAndroid callback);
}
