using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>
/// Finds the texts of the scripts: in the packs that were added or, while developing, in folders. Names in packs are
/// matched without regard to case.
/// </summary>
public sealed class ScriptFileLoader
{
    static ScriptFileLoader? instance;

    readonly Dictionary<string, byte[]> luaFileMap = [];

    static ScriptFileLoader() => Statics.OnReset(() => instance = null);

    public static ScriptFileLoader Instance => instance ??= new ScriptFileLoader();

    /// <summary>Read from packs rather than from folders.</summary>
    public bool readFromAssetBundle { get; set; }

    /// <summary>Where a module may lie in the folders; "?" stands for its name.</summary>
    public List<string> searchPaths { get; } = [LuaConst.luaResDir + "/?.lua"];

    /// <summary>Adds every script of an opened pack. It may be closed afterwards.</summary>
    public void AddSearchBundle(string packName, IAssetSource pack)
    {
        foreach (var assetName in pack.List(""))
        {
            var key = assetName.ToLowerInvariant();
            if (!packName.Contains("pb_32_64")) key = GetScriptName(key);
            if (luaFileMap.ContainsKey(key)) Log.logError($"lua文件冲突  {key}");
            else if (pack.Open(assetName) is { } bytes) luaFileMap.Add(key, bytes.ToArray());
        }
    }

    /// <summary>A script, or a file of the protocol's descriptions, by its name; null when no pack has it.</summary>
    public byte[]? ReadFileFromAssetBundle(string fileName)
    {
        var key = fileName.ToLowerInvariant();
        if (!key.EndsWith(".lua") && !key.EndsWith(".bytes")) key += ".lua";
        if (luaFileMap.TryGetValue(key, out var bytes)) return bytes;
        Log.logError($"不存在对应的lua文件  {key}");
        return null;
    }

    /// <summary>The names of what the packs have in a folder, which ends in a slash.</summary>
    public List<string> ListAssetBundle(string folder) => [.. luaFileMap.Keys.Where(key => key.StartsWith(folder, StringComparison.OrdinalIgnoreCase))];

    /// <summary>The text of a module by the name that a script requires.</summary>
    public byte[]? ReadFile(string fileName)
    {
        if (readFromAssetBundle) return ReadFileFromAssetBundle(fileName);
        var name = fileName.EndsWith(".lua") ? fileName[..^".lua".Length] : fileName;
        foreach (var pattern in searchPaths)
        {
            var path = pattern.Replace("?", name);
            if (!path.EndsWith(".lua")) path += ".lua";
            if (File.Exists(path)) return File.ReadAllBytes(path);
        }
        return null;
    }

    /// <summary>Forgets all packs and folders; the next use begins anew.</summary>
    public static void Dispose() => instance = null;

    static string GetScriptName(string assetName) => assetName
        .Replace(Environment.Is64BitProcess ? "assets/gameassets/lua/platform_64/" : "assets/gameassets/lua/platform_32/", "")
        .Replace("gamelua/", "")
        .Replace("lua/", "")
        .Replace(".bytes", ".lua");
}
