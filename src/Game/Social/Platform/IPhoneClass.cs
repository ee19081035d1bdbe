namespace Tavrin.Social;

/// <summary>The device that the game runs on.</summary>
public interface IPhoneClass
{
    /// <summary>Tells from now on when the screen goes on or off, on a thread of its own.</summary>
    void registerScreen(PhoneCallbackEntity callback);

    /// <summary>1 or 2 with a headset, −1 when it cannot be told.</summary>
    int getBluetoothStatus();

    void launchApp();

    int GetPlatformChannel();

    string? GetApplicationName();
}
