/*
 * Answers a login with JSON about one account, whose id is kept in DeviceStore, while the token is
 * new each time.
 */
using System.Text.Json;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Logs everybody in with the one account of this machine.</summary>
sealed class LocalLogin(LocalPlatform platform) : ILoginClass
{
    const string AccountKey = "LocalAccount";

    public void onLogin(int loginType, LoginCallBackAndroid callback)
    {
        // A refused login returns before the store is touched, so it creates no account.
        if (platform.Fails)
        {
            LocalPlatform.Answer(() => callback.OnLoginCallback((int)LoginStatus.LOGIN_FAILED, ""));
            return;
        }
        // Written only when missing, or the player would change accounts with every login.
        if (!DeviceStore.Has(AccountKey)) DeviceStore.SetString(AccountKey, NewKey());
        var data = JsonSerializer.Serialize(new { accountId = DeviceStore.GetString(AccountKey), name = Environment.UserName, headImg = "", token = NewKey() });
        LocalPlatform.Answer(() => callback.OnLoginCallback((int)LoginStatus.LOGIN_SUCCESS, data));
    }

    static string NewKey() => Guid.NewGuid().ToString("N");
}
