/*
 * Pins how the shared script loader turns a short name into a script's bytes, from opened packs or
 * from the Lua resource folder. A test adds a pack of ScriptFiles with AddSearchBundle, reads by
 * name and decodes the bytes as UTF-8; the loader's complaints are taken from GameWorld's errors.
 */
using System.Text;
using Tavrin.Content;

namespace Tavrin.Game.Tests.Content;

public sealed class ScriptFileLoaderTests
{
    static ScriptFileLoader loader => ScriptFileLoader.Instance;

    /// <summary>
    /// The rows differ in how a path becomes a name: the folders up to gamelua/ or lua/ go, case
    /// and a .lua ending do not matter, and the pb pack's script is found by its whole path in
    /// lower case. In the fourth row "lua/" also goes from inside mylua/a, which leaves mya.
    /// </summary>
    [Theory]
    [InlineData("gamelua64.ab", "Assets/GameAssets/Lua/platform_64/gamelua/common/common.bytes", "common/common")]
    [InlineData("gamelua64.ab", "Assets/GameAssets/Lua/platform_64/gamelua/Main.bytes", "Main")]
    [InlineData("lua64.ab", "Assets/GameAssets/Lua/platform_64/lua/X.bytes", "x.LUA")]
    [InlineData("gamelua64.ab", "Assets/GameAssets/Lua/platform_64/gamelua/mylua/a.bytes", "mya")]
    [InlineData("pb_32_64.ab", "Assets/ScriptsLua/PB/Game.bytes", "assets/scriptslua/pb/game.bytes")]
    public void Scripts_are_found_by_their_short_names(string pack, string asset, string name)
    {
        loader.readFromAssetBundle = true;
        loader.AddSearchBundle(pack, new ScriptFiles((asset, "text")));

        Assert.Equal("text", Encoding.UTF8.GetString(loader.ReadFile(name)!));
    }

    [Fact]
    public void The_first_of_two_scripts_with_one_name_stays()
    {
        // Both paths come down to a.lua, so the second is reported and not stored.
        loader.AddSearchBundle("one.ab", new ScriptFiles(("gamelua/A.bytes", "first"), ("lua/a.bytes", "second")));

        Assert.Contains("lua文件冲突  a.lua", Assert.Single(GameWorld.TakeErrors()));
        Assert.Equal("first", Encoding.UTF8.GetString(loader.ReadFileFromAssetBundle("a")!));
    }

    [Fact]
    public void A_missing_script_is_named_as_it_was_sought()
    {
        Assert.Null(loader.ReadFileFromAssetBundle("View/None"));
        Assert.Null(loader.ReadFileFromAssetBundle("None.bytes"));

        var errors = GameWorld.TakeErrors();
        Assert.Contains("不存在对应的lua文件  view/none.lua", errors[0]);
        Assert.EndsWith("none.bytes", errors[1]);
    }

    [Fact]
    public void Without_packs_scripts_lie_in_folders()
    {
        Directory.CreateDirectory(LuaConst.luaResDir + "/view");
        File.WriteAllText(LuaConst.luaResDir + "/view/a.lua", "text");

        Assert.Equal("text", Encoding.UTF8.GetString(loader.ReadFile("view/a")!));
        Assert.Equal("text", Encoding.UTF8.GetString(loader.ReadFile("view/a.lua")!));
        Assert.Null(loader.ReadFile("view/b"));
    }
}
