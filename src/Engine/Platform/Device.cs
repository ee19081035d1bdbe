using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>What the machine says of itself.</summary>
public static class Device
{
    const string Power = "/sys/class/power_supply";

    static Device() => Statics.OnReset(static () => HasNetwork = NetworkInterface.GetIsNetworkAvailable);

    public static string Name => Environment.MachineName;
    public static string Model => (OperatingSystem.IsWindows() ? WindowsDevice.Model : ReadLine("/sys/class/dmi/id/product_name")) ?? "desktop";
    /// <summary>The operating system, with its version.</summary>
    public static string SystemName => RuntimeInformation.OSDescription;
    public static int Cores => Environment.ProcessorCount;
    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Its name and version, and of the driver. The window tells.</summary>
    public static string GraphicsCard { get; set; } = "none";

    /// <summary>Stays the same on one machine. Nothing logs it.</summary>
    public static string UniqueId => (OperatingSystem.IsWindows() ? WindowsDevice.UniqueId : ReadLine("/etc/machine-id")) ?? Name;

    /// <summary>From 0 to 1; −1 without a battery.</summary>
    public static float BatteryLevel => Battery?.Level ?? -1;

    public static EBattery BatteryStatus => Battery?.Status ?? EBattery.Unknown;

    /// <summary>Whether the machine is on any network.</summary>
    public static Func<bool> HasNetwork { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    public static EReachability Reachability => HasNetwork() ? EReachability.LocalNetwork : EReachability.None;

    /// <summary>The name of the machine's language, "English" or "ChineseSimplified"; English for one that is unknown here.</summary>
    public static string Language
    {
        get
        {
            if (OperatingSystem.IsWindows()) return ReadLanguage(WindowsDevice.Locale);
            var locale = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "";
            return ReadLanguage(locale);
        }
    }

    /// <summary>The text that programs exchange; without a window it stays in this one.</summary>
    public static string Clipboard
    {
        get => SharedClipboard?.Read() ?? field;
        set
        {
            field = value;
            SharedClipboard?.Write(value);
        }
    } = "";

    /// <summary>The clipboard of the system. The window sets it.</summary>
    public static (Func<string> Read, Action<string> Write)? SharedClipboard { get; set; }

    /// <summary>Opens a web address in the system's browser. Anything but http and https is refused.</summary>
    public static bool OpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https")) return false;
        try
        {
            // One argument, so that nothing in the address is taken for a command. Windows opens the address itself.
            using var browser = Process.Start(OperatingSystem.IsWindows()
                ? new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true }
                : new ProcessStartInfo("xdg-open") { ArgumentList = { address.AbsoluteUri }, RedirectStandardError = true });
            // A browser that was open already takes it without a new process.
            return browser != null || OperatingSystem.IsWindows();
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning($"There is no browser to open an address with: {error.Message}");
            return false;
        }
    }

    static (float Level, EBattery Status)? Battery
    {
        get
        {
            if (OperatingSystem.IsWindows()) return WindowsDevice.Battery;
            if (!Directory.Exists(Power) || Directory.EnumerateDirectories(Power).FirstOrDefault(static d => ReadLine(d + "/type") == "Battery") is not { } folder) return null;
            var level = int.TryParse(ReadLine(folder + "/capacity"), NumberStyles.None, CultureInfo.InvariantCulture, out var percent) ? percent / 100f : -1;
            return (level, ReadLine(folder + "/status") switch
            {
                "Charging" => EBattery.Charging,
                "Discharging" => EBattery.Discharging,
                "Not charging" => EBattery.NotCharging,
                "Full" => EBattery.Full,
                _ => EBattery.Unknown,
            });
        }
    }

    /// <summary>Of "zh_CN.UTF-8" and of "zh-CN"; "C" and the like mean English.</summary>
    static string ReadLanguage(string locale) => locale.Split('_', '-', '.')[0] switch
    {
        "zh" => "ChineseSimplified",
        "ja" => "Japanese",
        "ko" => "Korean",
        "ar" => "Arabic",
        "ru" => "Russian",
        "de" => "German",
        "fr" => "French",
        "pt" => "Portuguese",
        "th" => "Thai",
        "tr" => "Turkish",
        "ca" => "Catalan",
        "it" => "Italian",
        "id" => "Indonesian",
        "vi" => "Vietnamese",
        _ => "English",
    };

    static string? ReadLine(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadLines(path).FirstOrDefault()?.Trim() : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
