using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Render;

/// <summary>The device, and how much it can draw. The scripts may read and write all of it.</summary>
public static class MobileInfo
{
    const string DeviceInfoClass = "com.halvard.getcpufreqlib.DeviceInfo";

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
        (Brand, CpuProccessorCount, TotalMemory) = (Device.Model, Device.Cores, Device.MemoryMegabytes);
        ReadClockAndMemory();
        GetDeviceLevel();
        Log.log($"deviceName:{Device.Name},deviceModel:{Brand},deviceType:{(Device.BatteryLevel < 0 ? "Desktop" : "Handheld")}systemMemorySize:{TotalMemory}");
    }

    /// <summary>1 for a weak device, 2 for a middling one, 3 for a strong one.</summary>
    public static int GetDeviceLevel()
    {
        var level = CpuProccessorCount < 5 || CpuFreqAndroid < 1950001 || TotalMemory < 3501 ? 1
            : CpuProccessorCount > 7 && CpuFreqAndroid > 2399999 && TotalMemory > 7499 ? 3 : 2;
        Log.log($"deviceLevel:{level},CpuProccessorCount:{CpuProccessorCount},CpuFreqAndroid:{CpuFreqAndroid},TotalMemory:{TotalMemory},availMemory:{FreeMemorySizeAndroid}");
        return level;
    }

    static void ReadClockAndMemory()
    {
        try
        {
            var info = PlatformClasses.Find<IDeviceInfoClass>(DeviceInfoClass) ?? throw new NotSupportedException();
            var free = info.getFreeMem() >> 20;
            var clock = 11000;
            for (var core = 0; core < CpuProccessorCount; core++) clock = Math.Max(clock, info.getMaxCpuFreq(core));
            (FreeMemorySizeAndroid, CpuFreqAndroid) = (free, clock);
        }
        catch (Exception)
        {
            // What cannot be measured does not make a device weak.
            (FreeMemorySizeAndroid, CpuFreqAndroid) = (long.MaxValue, int.MaxValue);
        }
    }

    static void SetDefaults() => (Brand, CpuFreqAndroid, CpuProccessorCount, TotalMemory, FreeMemorySizeAndroid) = ("Iphone", 1401000, 4, 1024, 1024);
}
