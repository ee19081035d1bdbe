using Tavrin.App;
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>
/// Stands in for the phone and its shop on this machine. Like the real one, it answers on threads of its own.
/// </summary>
public sealed class LocalPlatform
{
    LocalPlatform(eBuildChannel channel)
    {
        Phone = new(channel);
        PlatformClasses.Add(Sdk.Login.androidPkgName, new LocalLogin(this));
        PlatformClasses.Add(Ad.androidPkgName, new LocalAds(this));
        PlatformClasses.Add(Purchase.androidPkgName, new LocalShop(this));
        PlatformClasses.Add(Social.Analytics.androidPkgName, Analytics);
        PlatformClasses.Add(Social.Phone.androidPkgName, Phone);
        PlatformClasses.Add("com.halvard.getcpufreqlib.DeviceInfo", new LocalDeviceInfo());
        PlatformClasses.Add(BugReportor.className, new LocalCrashService());
    }

    /// <summary>Logins, advertisements and purchases fail from now on.</summary>
    public bool Fails { get; set; }

    public LocalAnalytics Analytics { get; } = new();

    public LocalPhone Phone { get; }

    /// <summary>Makes the platform known to the game. Call it before the game reads its settings.</summary>
    /// <param name="channel">What the phone says of the build; the game's own setting decides whether it is asked.</param>
    public static LocalPlatform Start(eBuildChannel channel = eBuildChannel.Official) => new(channel);

    /// <summary>Answers a little later, on another thread.</summary>
    internal static void Answer(Action answer) => ThreadPool.QueueUserWorkItem(static answer => answer(), answer, preferLocal: false);
}
