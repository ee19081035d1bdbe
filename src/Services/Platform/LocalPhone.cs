using Tavrin.App;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>This machine as a phone, without a headset. Its screen changes when somebody says so.</summary>
public sealed class LocalPhone(eBuildChannel channel) : IPhoneClass
{
    PhoneCallbackEntity? screen;

    /// <summary>Tells the game that the screen went off, on, or was unlocked.</summary>
    public void ChangeScreen(PhoneStatus status)
    {
        if (screen is { } listener) LocalPlatform.Answer(() => listener.PhoneStatusChange((int)status));
    }

    public void registerScreen(PhoneCallbackEntity callback) => screen = callback;

    public int getBluetoothStatus() => 0;

    /// <summary>There is no other application to start.</summary>
    public void launchApp() { }

    public int GetPlatformChannel() => (int)channel;

    public string? GetApplicationName() => null;
}
