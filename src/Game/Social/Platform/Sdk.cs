using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>The scripts know the login bridge as "Sdk.Login".</summary>
public static class Sdk
{
    /// <summary>Logs a player in with an account of the platform.</summary>
    public sealed class Login : PlatformBridge<ILoginClass>
    {
        public const string androidPkgName = PkgInfo.androidPkgName + ".login.Login";

        public Login() : base(androidPkgName)
        {
            if (androidObject != null) EngineLog.Info("Login Android androidPkgName = " + androidPkgName);
        }

        /// <summary>Without a platform, no answer comes.</summary>
        public void onLogin(LoginType mLoginType, LoginCallBack? mLoginCallBack)
        {
            var callback = new LoginCallBackAndroid(mLoginCallBack);
            EngineLog.Info("onLogin(=== ok 22 ====)");
            androidObject?.onLogin((int)mLoginType, callback);
        }
    }
}
