/*
 * Checks how the game starts from its packs and how the start screen shows it. ResCheck.CheckRes
 * loads the index and the script packs and starts the scripts; failures arrive through
 * ON_GAME_INIT_ERROR, which the constructor collects in a list. The view tests need no ResCheck:
 * they fire the same events by hand and run frames to watch the bar.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.Content;

public sealed class ResCheckTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each starts from freshly written packs and an
    /// empty error list.
    /// </summary>
    readonly PackFolder content = new PackFolder().AddScripts("1");
    readonly List<string> errors = [];

    public ResCheckTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        content.Use();
        EventCenter.register(Events.ON_GAME_INIT_ERROR, errors.Add);
    }

    static void Check() => new SceneObject("game").Add<ResCheck>().CheckRes();

    [Fact]
    public void The_scripts_run_when_it_returns()
    {
        // No frame is run before the asserts, so the scripts must be running when CheckRes
        // returns.
        Check();
        Assert.Empty(errors);
        Assert.Equal("1", LuaManager.instance!.lua!.Run<string>("return version"));
        Assert.Equal(["gamelua64.ab", "lua64.ab", "pb_32_64.ab"], AssetBundleManager.OpenBundles.Order());
        // The file is asked for in lower case, although its pack stores it as
        // "Assets/ScriptsLua/PB/cmd.bytes".
        Assert.Equal("cmd"u8.ToArray(), ScriptFileLoader.Instance.ReadFileFromAssetBundle("assets/scriptslua/pb/cmd.bytes"));
    }

    [Theory]
    [InlineData("assetinfomanifest.ab", "简体中文", "资源清单文件加载失败!")]
    [InlineData("assetinfomanifest.ab", "English", "The list of the game’s files could not be loaded!")]
    [InlineData("lua64.ab", "English", "The game’s scripts (lua64.ab) could not be loaded!")]
    [InlineData("script", "English", "The game’s scripts could not be started!")]
    public void What_is_missing_is_told_in_the_players_language(string missing, string language, string error)
    {
        Cache.SetString("quenLanguageSelect", language);
        // "script" is no pack: here the script pack is replaced by one without Main, whose common
        // script fails. In the other cases the file is deleted after the lists were written, so
        // they still name it.
        if (missing == "script") content.Add("gamelua64.ab", ("Assets/GameAssets/Lua/platform_64/gamelua/common/common.bytes", "error 'nonsense'"));
        else File.Delete($"{content.AssetBundles}android/{missing}");
        Check();
        Assert.Contains(error, Assert.Single(errors));
        Assert.NotEmpty(GameWorld.TakeErrors());
    }

    [Fact]
    public void A_damaged_list_of_files_is_told_as_a_missing_one()
    {
        var list = $"{content.AssetBundles}android/assetinfomanifest.ab";
        var bytes = File.ReadAllBytes(list);
        // Flipping one bit keeps the length, so the damage shows only in the contents.
        bytes[^1] ^= 1;
        File.WriteAllBytes(list, bytes);
        Check();
        Assert.Equal([StartErrors.NoManifest], errors);
        Assert.NotEmpty(GameWorld.TakeErrors());
    }

    [Fact]
    public void The_bar_creeps_and_then_fills()
    {
        var view = Show();
        GameWorld.RunFrames(100);
        Assert.Equal(0.05f, view.imgPrograss!.Fill, 0.0011f);
        GameWorld.RunFrames(2000);
        // The bar waits at 0.99 until the game reports that loading is over; the picture moves
        // with it, to 1200 * 0.99 = 1188.
        Assert.Equal(0.99f, view.imgPrograss.Fill, 0.0001f);
        Assert.Equal(1200 * view.imgPrograss.Fill, view.imgGirl!.SceneObject.Rect!.AnchoredPosition.X, 0.01f);
        Assert.Equal(ResCheckView.Greeting, view.labDesc!.Value);

        // From 0.99 one frame is enough to fill the bar and close the view. The fresh view below
        // has hardly begun, so it lives through 18 more frames and is gone after 20.
        EventCenter.fire(Events.ON_GAME_LOAD_OVER);
        GameWorld.RunFrames(1);
        Assert.False(view.IsAlive());

        view = Show();
        GameWorld.RunFrames(1);
        EventCenter.fire(Events.ON_GAME_LOAD_OVER);
        GameWorld.RunFrames(18);
        Assert.True(view.IsAlive());
        GameWorld.RunFrames(2);
        Assert.False(view.IsAlive());
    }

    [Fact]
    public void The_bar_stops_at_an_error()
    {
        var view = Show();
        GameWorld.RunFrames(10);
        EventCenter.fire(Events.ON_GAME_INIT_ERROR, "broken");
        // These frames let the view take up the error; the fill must then stay the same over five
        // more.
        GameWorld.RunFrames(5);
        var fill = view.imgPrograss!.Fill;
        GameWorld.RunFrames(5);
        Assert.Equal((fill, true, "broken"), (view.imgPrograss.Fill, view.boxError!.Active, view.labError!.Value));
    }

    static ResCheckView Show()
    {
        var canvas = new SceneObject("Canvas");
        canvas.Add<Canvas>();
        // The prefab is found because Use links the BuiltIn folder into the test's content.
        return Assets.Load<SceneObject>("BuiltIn/Start/ResCheckView.prefab")!.Instantiate(canvas).Get<ResCheckView>()!;
    }

    [Theory, InlineData("zh_CN.UTF-8", "资源清单文件加载失败!"), InlineData("C.UTF-8", "The list of the game’s files could not be loaded!")]
    public void At_the_first_start_an_error_is_told_in_the_machines_language(string locale, string expected)
    {
        // The variable belongs to the whole process, so its former value is put back at the end.
        // No language was chosen in this test, so the locale decides, and "C" gives English.
        var before = Environment.GetEnvironmentVariable("LC_ALL");
        Environment.SetEnvironmentVariable("LC_ALL", locale);
        Assert.Equal(expected, StartErrors.NoManifest);
        Environment.SetEnvironmentVariable("LC_ALL", before);
    }
}
