using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Carries the platform's answer to a purchase onto the main thread.</summary>
public sealed class PurchaseCallbackAndroid
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".purchase.PurchaseCallback";

    readonly Action<int, string>? luaFunc;

    public PurchaseCallbackAndroid(PurchasedDetail detail, Action<int, string>? callback)
    {
        Loom.Initialize();
        this.detail = detail;
        luaFunc = callback;
    }

    /// <summary>The request that it answers.</summary>
    public PurchasedDetail detail { get; }

    /// <summary>Any thread may call it.</summary>
    public void onPurchaseResult(int errorCode, string detailMsg) => Loom.QueueOnMainThread(() =>
    {
        // The message holds the receipt, so it is not logged.
        EngineLog.Info($"purchase result {errorCode}");
        luaFunc?.Invoke(errorCode, detailMsg);
    });
}
