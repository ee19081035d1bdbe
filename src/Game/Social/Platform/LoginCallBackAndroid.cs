using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>Carries the platform's answer to a login onto the main thread.</summary>
public sealed class LoginCallBackAndroid
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".login.LoginCallback";

    readonly LoginCallBack? mLoginCallBack;

    public LoginCallBackAndroid(LoginCallBack? callback)
    {
        Loom.Initialize();
        mLoginCallBack = callback;
        EngineLog.Info("LoginCallBackAndroid androidPkgName = " + androidPkgName);
    }

    /// <summary>Any thread may call it.</summary>
    public void OnLoginCallback(int resultCode, string data) => Loom.QueueOnMainThread(() =>
    {
        // The data hold the account's token, so they are not logged.
        EngineLog.Info($"OnLoginCallback({resultCode})");
        mLoginCallBack?.OnLoginCallback(resultCode, data);
    });
}
