/*
 * Serves script texts from memory as an opened pack does, and starts the game's scripts from such
 * a pack. Start fills the shared ScriptFileLoader first and calls LuaManager.Init last, so that
 * Main can be found by then.
 */
using System.Text;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

/// <summary>An opened pack with scripts given as texts.</summary>
public sealed class ScriptFiles(params (string Path, string Text)[] files) : IAssetSource
{
    public ReadOnlyMemory<byte>? Open(string path)
    {
        foreach (var file in files)
            if (file.Path == path) return Encoding.UTF8.GetBytes(file.Text);
        return null;
    }

    public bool Has(string path) => files.Any(file => file.Path == path);

    /// <summary>
    /// The folder is not looked at: the paths of the whole pack are listed.
    /// </summary>
    public IReadOnlyList<string> List(string folder) => [.. files.Select(file => file.Path)];

    /// <summary>Starts the scripts from a pack with these modules. "common/common" is there unless given.</summary>
    public static void Start(string main, params (string Name, string Text)[] modules)
    {
        ScriptFileLoader.Instance.readFromAssetBundle = true;
        // The empty common/common is appended last and DistinctBy keeps the first of a name, so
        // one that the caller gives wins.
        ScriptFileLoader.Instance.AddSearchBundle("gamelua64.ab", new ScriptFiles([
            ("Assets/GameAssets/Lua/platform_64/gamelua/Main.bytes", main),
            .. modules.Append((Name: "common/common", Text: "")).DistinctBy(static module => module.Name)
                .Select(static module => ($"Assets/GameAssets/Lua/platform_64/gamelua/{module.Name}.bytes", module.Text))]));
        LuaManager.Init("");
    }
}
