using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    public static bool CheckNetIsConnect() => Device.Reachability != EReachability.None;

    public static bool IsWin() => OperatingSystem.IsWindows();

    /// <summary>Always true: the scripts take every machine for the one that the game was made for.</summary>
    public static bool IsAndroid() => true;

    public static bool IsIos() => false;

    /// <summary>The platform's name for the lobby; every desktop is a "window".</summary>
    public static string GetPlatformFlag() => "window";

    public static bool IsLittleEndian() => BitConverter.IsLittleEndian;

    public static bool SystemIs64() => Environment.Is64BitProcess;

    /// <summary>The shipped content's folder as an address.</summary>
    public static string GetStreamingAssetsURL() => "file://" + Folders.Content;

    /// <summary>The folder of settings and saves as an address.</summary>
    public static string GetPersistentDataURL() => "file://" + Folders.Data;

    /// <summary>The folder of settings and saves.</summary>
    public static string GetPersistenDataPath() => Folders.Data;

    /// <summary>The name that was used to log in first; null when it is this one, which is kept then.</summary>
    public static string? GetCacheName(string openId)
    {
        var path = Path.Combine(Folders.Data, "login.txt");
        if (File.Exists(path)) return File.ReadLines(path).FirstOrDefault();
        File.WriteAllText(path, openId);
        return null;
    }

    public static string GetdeviceUniqueIdentifier() => Device.UniqueId;

    public static string GetDeviceUID() => "";

    public static string GetSystemPasteData() => Device.Clipboard;

    /// <summary>Does nothing.</summary>
    public static void CopyToClipboard(string text) { }

    /// <summary>Opens a web address, http or https, in the browser.</summary>
    public static void OpenUrl(string url) => Device.OpenUrl(url);
}
