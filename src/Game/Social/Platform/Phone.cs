using Tavrin.App;

namespace Tavrin.Social;

/// <summary>The device that the game runs on.</summary>
public sealed class Phone : PlatformBridge<IPhoneClass>
{
    public const string androidPkgName = PkgInfo.androidPkgName + ".device.Phone";

    public Phone() : base(androidPkgName)
    {
        if (androidObject == null) return;
        Log.log("Phone Android androidPkgName = " + androidPkgName);
        SetScreenCallback();
    }

    /// <summary>Tells the game from now on when the screen goes on, off, or is unlocked.</summary>
    public void SetScreenCallback() => androidObject?.registerScreen(new PhoneCallbackEntity());

    /// <param name="act">Told 1 or 2 with a headset, −1 when it cannot be told, −2 without a platform.</param>
    public void GetBlueToothStatus(Action<int> act)
    {
        Log.log("getBlueToothStatus(=== ok 22 ====)");
        act(androidObject?.getBluetoothStatus() ?? -2);
    }

    public void LaunchApp() => androidObject?.launchApp();

    public eBuildChannel GetPlatformChannel() => (eBuildChannel)(androidObject?.GetPlatformChannel() ?? 0);

    public string GetApplicationName() => androidObject?.GetApplicationName() ?? PkgInfo.identifier;
}
