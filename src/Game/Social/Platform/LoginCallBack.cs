namespace Tavrin.Social;

/// <summary>Waits for the end of a login.</summary>
public interface LoginCallBack
{
    /// <param name="resultCode">A <see cref="LoginStatus"/>.</param>
    /// <param name="data">The account, as the platform describes it.</param>
    void OnLoginCallback(int resultCode, string data);
}
