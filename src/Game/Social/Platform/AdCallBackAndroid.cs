using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Carries the platform's answers about an advertisement onto the main thread.</summary>
public sealed class AdCallBackAndroid
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".ad.AdCallBack";

    readonly AdCallBack? mAdCallBack;

    public AdCallBackAndroid(AdCallBack? callback)
    {
        Loom.Initialize();
        mAdCallBack = callback;
        EngineLog.Info("AdCallBackAndroid androidPkgName = " + androidPkgName);
    }

    /// <summary>Any thread may call it.</summary>
    public void AdShowStatus(int status, string msg) => Loom.QueueOnMainThread(() =>
    {
        EngineLog.Info($"AdShowStatus({status},{msg})");
        mAdCallBack?.AdShowStatus(status, msg);
    });
}
