using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Render;

/// <summary>The device, and how much it can draw. The scripts may read and write all of it.</summary>
public static class MobileInfo
{
    const string DeviceInfoClass = "com.halvard.getcpufreqlib.DeviceInfo";
    const int LeastKilohertz = 11000;

    static MobileInfo()
    {
        SetDefaults();
        Statics.OnReset(SetDefaults);
    }

    public static string Brand { get; set; } = "";
    /// <summary>The highest clock of all cores in kilohertz.</summary>
    public static int CpuFreqAndroid { get; set; }
    public static int CpuProccessorCount { get; set; }
    /// <summary>In megabytes.</summary>
    public static long TotalMemory { get; set; }
    /// <inheritdoc cref="TotalMemory"/>
    public static long FreeMemorySizeAndroid { get; set; }

    /// <summary>Reads the device; at any time again.</summary>
    public static void Init()
    {
        InitAndroidDeviceInfo();
        GetDeviceLevel();
        logDevieceInfo();
    }

    /// <summary>1 for a weak device, 2 for a middling one, 3 for a strong one.</summary>
    public static int GetDeviceLevel()
    {
        var level = calculateAndroidDeviceLevel();
        Log.log($"deviceLevel:{level},CpuProccessorCount:{CpuProccessorCount},CpuFreqAndroid:{CpuFreqAndroid},TotalMemory:{TotalMemory},availMemory:{FreeMemorySizeAndroid}");
        return level;
    }

    static int calculateAndroidDeviceLevel()
    {
        if (CpuProccessorCount < 5 || CpuFreqAndroid < 1950001 || TotalMemory < 3501) return 1;
        return CpuProccessorCount > 7 && CpuFreqAndroid > 2399999 && TotalMemory > 7499 ? 3 : 2;
    }

    static void InitAndroidDeviceInfo()
    {
        Brand = Device.Model;
        CpuProccessorCount = Device.Cores;
        TotalMemory = Device.MemoryMegabytes;
        try
        {
            var info = PlatformClasses.Find<IDeviceInfoClass>(DeviceInfoClass) ?? throw new NotSupportedException();
            FreeMemorySizeAndroid = getAndroidFreeMemory(info);
            CpuFreqAndroid = getAndroidMaxCPUFreq(info);
        }
        catch (Exception)
        {
            // What cannot be measured does not make a device weak.
            FreeMemorySizeAndroid = long.MaxValue;
            CpuFreqAndroid = int.MaxValue;
        }
    }

    static long getAndroidFreeMemory(IDeviceInfoClass info) => info.getFreeMem() >> 20;

    static int getAndroidMaxCPUFreq(IDeviceInfoClass info)
    {
        var clock = LeastKilohertz;
        for (var core = 0; core < CpuProccessorCount; core++) clock = Math.Max(clock, info.getMaxCpuFreq(core));
        return clock;
    }

    static void logDevieceInfo() =>
        Log.log($"deviceName:{Device.Name},deviceModel:{Brand},deviceType:{(Device.BatteryLevel < 0 ? "Desktop" : "Handheld")}systemMemorySize:{TotalMemory}");

    static void SetDefaults() => (Brand, CpuFreqAndroid, CpuProccessorCount, TotalMemory, FreeMemorySizeAndroid) = ("Iphone", 1401000, 4, 1024, 1024);
}
