namespace Tavrin.Social;

/// <summary>Lets a script wait for the end of a login.</summary>
public sealed class LoginCallBackEntity : LoginCallBack
{
    public Action<int, string>? loginCallBackFunc;

    public void OnLoginCallback(int resultCode, string data) => loginCallBackFunc?.Invoke(resultCode, data);
}
