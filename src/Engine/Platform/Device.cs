using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;

namespace Tavrin.Engine;

/// <summary>What the machine says of itself.</summary>
public static class Device
{
    const string Power = "/sys/class/power_supply";

    public static string Name => Environment.MachineName;
    public static string Model => ReadLine("/sys/class/dmi/id/product_name") ?? "desktop";
    public static int Cores => Environment.ProcessorCount;
    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>Stays the same on one machine. Nothing logs it.</summary>
    public static string UniqueId => ReadLine("/etc/machine-id") ?? Name;

    /// <summary>From 0 to 1; −1 without a battery.</summary>
    public static float BatteryLevel =>
        Battery is { } folder && int.TryParse(ReadLine(folder + "/capacity"), NumberStyles.None, CultureInfo.InvariantCulture, out var percent) ? percent / 100f : -1;

    public static EBattery BatteryStatus => Battery is not { } folder ? EBattery.Unknown : ReadLine(folder + "/status") switch
    {
        "Charging" => EBattery.Charging,
        "Discharging" => EBattery.Discharging,
        "Not charging" => EBattery.NotCharging,
        "Full" => EBattery.Full,
        _ => EBattery.Unknown,
    };

    public static EReachability Reachability =>
        NetworkInterface.GetIsNetworkAvailable() ? EReachability.LocalNetwork : EReachability.None;

    /// <summary>The language of the machine as an ISO code, "en" or "zh".</summary>
    public static string Language
    {
        get
        {
            var locale = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "";
            return locale.Length >= 2 && char.IsAsciiLetterLower(locale[0]) && char.IsAsciiLetterLower(locale[1]) ? locale[..2] : "en";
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
            // One argument, so that nothing in the address is taken for a command.
            using var browser = Process.Start(new ProcessStartInfo("xdg-open") { ArgumentList = { address.AbsoluteUri }, RedirectStandardError = true });
            return browser != null;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning($"There is no browser to open an address with: {error.Message}");
            return false;
        }
    }

    static string? Battery => Directory.Exists(Power)
        ? Directory.EnumerateDirectories(Power).FirstOrDefault(static d => ReadLine(d + "/type") == "Battery")
        : null;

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
