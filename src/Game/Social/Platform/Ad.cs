/*
 * Asks the platform object for a rewarded video and hands it a proxy that brings the answer to the
 * caller's callback on the main thread.
 */
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Shows advertisements.</summary>
public sealed class Ad : PlatformBridge<IAdClass>
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".ad.Ad";

    public Ad() : base(androidPkgName)
    {
        if (androidObject != null) EngineLog.Info("Ad Android androidPkgName = " + androidPkgName);
    }

    /// <summary>Without a platform, no answer comes.</summary>
    public void showRewardVideoAd(AdCallBack? callback)
    {
        // Made even when androidObject is null, so its constructor initialises Loom either way.
        var proxy = new AdCallBackAndroid(callback);
        EngineLog.Info("showRewardVideoAd(=== ok 22 ====)");
        androidObject?.showRewardVideoAd(proxy);
    }
}
