using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Where content lies on the device and on the server.</summary>
public static class ResConfig
{
    static string? _assetBundlePath, _streamAssetPath;

    static ResConfig() => Statics.OnReset(() => _assetBundlePath = _streamAssetPath = null);

    /// <summary>The folder that a server keeps for this platform.</summary>
    public static string ResPlatfromTag => OperatingSystem.IsWindows() ? "window" : OperatingSystem.IsAndroid() ? "android" : "common";

    /// <summary>The packs that ship with the program, a folder for each set.</summary>
    public static string AssetBundlePath => _assetBundlePath ??= Folders.Content + "/AssetBundles/";

    public static string StreamAssetPath => Folders.Content;

    /// <summary>The shipped content's folder as an address for a <see cref="WebRequest"/>.</summary>
    public static string StreamAssetPathForWWW => _streamAssetPath ??= OperatingSystem.IsAndroid() ? Folders.Content : "file://" + Folders.Content;

    /// <summary>Whether assets come from packs. While developing, and in tests, they are single files.</summary>
    public static bool UseBundle => ClientConst.resLoadType != ResLoadType.EditorLocal;

    public static string AssetBundleSavePath => Folders.Data + "/data/";
    public static string ApkSavePath => Folders.Data + "/1.apk";
    public static string LocalLuaPath => AssetBundleSavePath + "LuaBundle/";
    public static string RemoteLuaPath => ClientConst.BundleRemoteUrl + "LuaBundle/";
    public static string LocalResPath => AssetBundleSavePath + "ResBundle/";
    public static string RemoteResPath => ClientConst.BundleRemoteUrl + "ResBundle/";

    /// <summary>Where a pack of a manifest lies among the shipped ones.</summary>
    public static string GetAssetBundlePath(BundleUnitModel unit) => $"{AssetBundlePath}{unit.pName}/{unit.bName}";
}
