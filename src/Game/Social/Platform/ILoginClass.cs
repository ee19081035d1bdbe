namespace Tavrin.Social;

/// <summary>The platform's login. It answers on a thread of its own.</summary>
public interface ILoginClass
{
    /// <param name="loginType">A <see cref="LoginType"/>.</param>
    void onLogin(int loginType, LoginCallBackAndroid callback);
}
