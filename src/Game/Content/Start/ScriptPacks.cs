using Tavrin.App;

namespace Tavrin.Content;

/// <summary>The packs that hold the lobby's scripts and the descriptions of its protocol. They stay open for good.</summary>
static class ScriptPacks
{
    /// <summary>Gives the scripts to their loader. Throws when a pack is missing, or is not the one that its manifest names.</summary>
    public static void Open()
    {
        var width = Util.SystemIs64() ? "64" : "32";
        var packs = Array.ConvertAll(["gamelua" + width, "lua" + width, "pb_32_64"], static name =>
        {
            name += ".ab";
            if (!UpdatedPacks.IsGenuine(ClientConst.AB_SUB_PATH, name)) throw new InvalidDataException($"The script pack '{name}' is damaged.");
            return AssetBundleManager.LoadBundleSync(name)?.AB ?? throw new InvalidDataException($"The script pack '{name}' is missing.");
        });
        ScriptFileLoader.Dispose();
        ScriptFileLoader.Instance.readFromAssetBundle = true;
        foreach (var pack in packs) ScriptFileLoader.Instance.AddSearchBundle(pack.Name, pack);
    }
}
