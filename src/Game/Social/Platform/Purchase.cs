using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Buys through the platform.</summary>
public sealed class Purchase : PlatformBridge<IPurchaseClass>
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".purchase.Purchase";

    public Purchase() : base(androidPkgName)
    {
        if (androidObject != null) EngineLog.Info("Purchase Android androidPkgName = " + androidPkgName);
    }

    /// <param name="callback">Told a <see cref="PurchaseCode"/> and the platform's message. Without a platform, no answer comes.</param>
    public void onPurchase(PurchasedDetail detail, Action<int, string>? callback)
    {
        var proxy = new PurchaseCallbackAndroid(detail, callback);
        EngineLog.Info("onPurchase(=== ok 22 ====) order id is " + detail.OrderId());
        androidObject?.onPurchase(detail, proxy);
    }
}
