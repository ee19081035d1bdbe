/*
 * Builds a content folder for a test: packs, an index pack that lists their assets and needs, and
 * a JSON manifest with the size and hash of each pack. Every Add or Remove changes the pack file
 * first and then rewrites both lists from the entries in memory. The game sees the folder once Use
 * has pointed the global content settings at it.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

/// <summary>Content of the test's own: packs with texts, their index and their manifest, beside what is built into the program.</summary>
sealed class PackFolder
{
    /// <summary>
    /// Holds the content folder from before Use replaces Folders.Content, since the links made
    /// there must lead to the built-in content.
    /// </summary>
    static readonly string shipped = Folders.Content;

    readonly string root;
    readonly List<AssetBundleInfo> packs = [];

    /// <summary>
    /// The closing slash is needed because the other paths are made by plain concatenation.
    /// </summary>
    public PackFolder(string name = "shipped") => root = Path.Combine(Folders.Data, name) + "/";

    public string AssetBundles => root + "AssetBundles/";

    /// <summary>Adds a pack with texts, and writes the lists anew.</summary>
    public PackFolder Add(string pack, string[] needs, params (string Path, string Text)[] assets)
    {
        // A pack of the same name is replaced, so a test can call this again to change the
        // contents or needs of a pack.
        packs.RemoveAll(p => p.bundleName == pack);
        packs.Add(new AssetBundleInfo { bundleName = pack, assets = [.. assets.Select(static a => a.Path)], deps = needs });
        Write(pack, assets.Select(static a => (a.Path, Encoding.UTF8.GetBytes(a.Text))));
        return WriteLists();
    }

    public PackFolder Add(string pack, params (string Path, string Text)[] assets) => Add(pack, [], assets);

    /// <summary>
    /// Takes raw bytes for assets that are not text. It appends its entry without looking for an
    /// older one, so the pack name must be new.
    /// </summary>
    public PackFolder Add(string pack, string asset, byte[] bytes)
    {
        packs.Add(new AssetBundleInfo { bundleName = pack, assets = [asset], deps = [] });
        Write(pack, [(asset, bytes)]);
        return WriteLists();
    }

    public PackFolder Remove(string pack)
    {
        packs.RemoveAll(p => p.bundleName == pack);
        File.Delete($"{AssetBundles}android/{pack}");
        return WriteLists();
    }

    /// <summary>The smallest scripts that start. They leave a text in the global "version".</summary>
    public PackFolder AddScripts(string version) =>
        Add("gamelua64.ab", ("Assets/GameAssets/Lua/platform_64/gamelua/Main.bytes", $"version = '{version}' return {{ Start = function() end }}"),
                ("Assets/GameAssets/Lua/platform_64/gamelua/common/common.bytes", ""))
            .Add("lua64.ab")
            .Add("pb_32_64.ab", ("Assets/ScriptsLua/PB/cmd.bytes", "cmd"));

    /// <summary>The game finds its content here, until it starts anew.</summary>
    public void Use()
    {
        // Links stand in for copies of the built-in folders. Those that exist are passed over, so
        // Use can be called again.
        foreach (var folder in (string[])["BuiltIn", "ServerOnly"])
            if (!Directory.Exists(root + folder)) Directory.CreateSymbolicLink(root + folder, Path.Combine(shipped, folder));
        Folders.Content = root;
        ClientConst.RES_STREAMING_PATH = AssetBundles + "android/";
        // Makes the game load from packs, and the next line keeps scripts from being read as loose
        // files.
        ClientConst.resLoadType = ResLoadType.AssetBundle;
        ClientConst.readLuaFromEditorLocal = false;
    }

    void Write(string pack, IEnumerable<(string Path, byte[] Bytes)> assets)
    {
        Directory.CreateDirectory(AssetBundles + "android");
        File.WriteAllBytes($"{AssetBundles}android/{pack}", PackWriter.ToBytes(assets.Select(static a => KeyValuePair.Create(a.Path, a.Bytes))));
    }

    PackFolder WriteLists()
    {
        const string index = "assetinfomanifest.ab";
        // The index must be written before the manifest is made, because the manifest describes
        // the index as well and Describe reads it from disk. The index does not list itself.
        Write(index, [(ClientConst.ASSET_INFO_MANIFEST_PATH, JsonSerializer.SerializeToUtf8Bytes(new AssetBundleInfoManifest { assetBundleInfoList = [.. packs] }, FieldJson.Options))]);
        var manifest = new BundleRoot { name = "android", ver = "1.0", bUnits = [.. packs.Select(static p => p.bundleName).Append(index).Select(Describe)] };
        File.WriteAllText(AssetBundles + "resMain.json", manifest.ToJson());
        return this;
    }

    BundleUnitModel Describe(string pack)
    {
        // Size and hash come from the stored bytes, so the pack file must already exist.
        var bytes = File.ReadAllBytes($"{AssetBundles}android/{pack}");
        return new BundleUnitModel { pName = "android", bName = pack, size = bytes.Length, sha256 = Convert.ToHexStringLower(SHA256.HashData(bytes)) };
    }
}
