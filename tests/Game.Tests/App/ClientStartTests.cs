/*
 * Runs the game's start from the entrance scene to the lobby, and checks the order of its
 * managers, its timers and its links to the scripts. Some tests load real scenes and let time
 * pass, while others start a short script and call GameMain directly. Events and log lines serve
 * as probes, so listeners are added before the step they watch.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Tools;

namespace Tavrin.Game.Tests.App;

/// <summary>The start with the game's real scenes.</summary>
public sealed class ClientStartTests
{
    /// <summary>
    /// Registers the component types of the game's assembly before a test loads a scene or starts
    /// scripts.
    /// </summary>
    public ClientStartTests() => ComponentType.RegisterAll(typeof(GameMain).Assembly);

    [Fact]
    public void Logos_then_the_main_scene_then_the_lobby()
    {
        Scenes.Load("ClientEntrance");
        var entrance = ClientEntrance.Instance!;
        // Times add up from here. At 0.2 seconds the first logo is still invisible, at 0.7 the
        // second is fading in, and at 1.3 both are full and the main scene has been loaded beside
        // the entrance.
        GameWorld.Run(seconds: 0.2);
        Assert.Equal(0, entrance.imgLogo1!.Color.A);
        GameWorld.Run(seconds: 0.5);
        Assert.InRange(entrance.imgLogo2!.Color.A, 0.3f, 0.95f);
        Assert.Null(Scenes.Find("ClientMain"));
        GameWorld.Run(seconds: 0.6);
        Assert.Equal((1f, 1f), (entrance.imgLogo1.Color.A, entrance.imgLogo2.Color.A));
        Assert.True(Scenes.Find("ClientMain") != null && Scenes.Find("ClientEntrance") != null);

        var game = GameMain.instance;
        Assert.True(game.UICamera != null && game.MainCanves != null && game.imageFirst != null);
        game.OnEnterLobby();
        Assert.Null(game.imageFirst);
        // The lobby may be announced again while the logos fade, and once more below when the
        // entrance is gone. Neither call may fail or disturb the fade, which is under way after
        // 0.6 seconds and over after 1.2.
        game.OnEnterLobby();
        GameWorld.Run(seconds: 0.6);
        Assert.All((Image[])[entrance.imgLogo1, entrance.imgLogo2], static logo => Assert.InRange(logo.Color.A, 0.1f, 0.8f));
        GameWorld.Run(seconds: 0.6);
        Assert.Equal((true, null, null), (entrance.IsDestroyed, ClientEntrance.Instance, Scenes.Find("ClientEntrance")));
        game.OnEnterLobby();

        // The scripts can close every scene and go on.
        ResHelper.ReloadLobbyScene();
        Assert.Null(Scenes.Find("ClientMain"));
        // The game object, its camera and its canvas outlive the scene they came with.
        Assert.True(game.IsAlive() && game.UICamera.IsAlive() && game.MainCanves.IsAlive());
    }

    [Fact]
    public void The_managers_start_in_their_order()
    {
        var order = new List<string>();
        EventCenter.register(Events.CLIENT_BATTERY_LEVEL, (_, _) => order.Add("battery"));
        EventCenter.register(Events.CLIENT_NETWORK_STATUS, _ => order.Add("network"));
        // Log lines mark the steps that raise no event. The frame numbers show that the content's
        // check begins in the same frame as the start itself.
        EngineLog.Written += (_, text, _) =>
        {
            if (text.EndsWith("tavrin begin")) order.Add("begin " + Time.Frame);
            if (text.Contains("deviceName:")) order.Add("device");
            // The content's check has begun: what the scripts need stands, what builds on them doesn't.
            if (!text.StartsWith("客户端配置表")) return;
            order.Add("content " + Time.Frame);
            Assert.True(EventCenter.theRouter.ContainsKey(Events.LUA_MGR_INIT_COMPLETE.Text));
            Assert.NotNull(Scenes.FindObject("tempRecyleRoot"));
            Assert.Null(Scenes.FindComponent<Reporter>());
            Assert.Null(Scenes.FindComponent<ShowGameFps>());
        };
        Scenes.Load("ClientMain");
        GameWorld.RunFrames(2);

        Assert.Equal(["begin 1", "device", "battery", "network", "content 1"], order);
        // These are the parts that had to be missing at that moment, and they exist once the start
        // has gone on.
        Assert.NotNull(Scenes.FindComponent<Reporter>());
        Assert.NotNull(Scenes.FindObject("Test"));
        Assert.NotNull(GameMain.instance.Get<ShowGameFps>());
    }

    /// <summary>
    /// A window narrower than 2340 pixels shrinks the logos by width / 2340, here to about 0.82,
    /// and sets their depth scale to 0. At full width the scale stays 1 in all three directions.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1920 / 2340f, 0)]
    [InlineData(2340, 1080, 1, 1)]
    public void Logos_shrink_on_narrow_screens(int width, int height, float scale, float depth)
    {
        Screen.Resize(width, height);
        Scenes.Load("ClientEntrance");
        Assert.Equal(new(scale, scale, depth), ClientEntrance.Instance!.recLog1!.LocalScale);
        Assert.Equal(new(scale, scale, depth), ClientEntrance.Instance.recLog2!.LocalScale);
    }

    [Fact]
    public void The_device_is_asked_once_a_minute_until_the_end()
    {
        var times = new List<double>();
        EventCenter.register(Events.CLIENT_NETWORK_STATUS, _ => times.Add(Math.Round(Time.Now)));
        DriverMgr.Instance.Init();
        GameWorld.Run(seconds: 125);
        DriverMgr.Instance.Destory();
        // The next question would come at 180 seconds. The run goes on to 190, so a timer that was
        // still alive would add a fourth entry.
        GameWorld.Run(seconds: 65);
        Assert.Equal([0, 60, 120], times);
    }

    [Fact]
    public void Scripts_hear_of_the_screen_and_of_the_end()
    {
        // The script notes the name of each function that is called. The names must match those
        // the game calls, letter for letter.
        ScriptFiles.Start("""
            said = {}
            Main = {}
            for _, name in ipairs { "onScreenLocked", "onScrreenUnlocked", "onApplicationQuit" } do Main[name] = function() said[#said + 1] = name end end
            return { Start = function() end }
            """);
        var game = GameMain.instance;
        // Four calls but three words: opening the screen reaches none of these functions.
        game.OnScreenOpen();
        game.OnScreenLocked();
        game.OnScreenUnLocked();
        game.OnQuenApplicationQuit();
        Assert.Equal("onScreenLocked onScrreenUnlocked onApplicationQuit", LuaManager.instance!.lua!.Run<string>("return table.concat(said, ' ')"));
    }

    [Fact]
    public void The_debug_buttons_work_where_they_are_shown()
    {
        ScriptFiles.Start("shown = 0 Test = { showGmView = function() shown = shown + 1 end } return { Start = function() end }");
        var game = new SceneObject().Add<GameMain>();
        // Three clicks at the same place, of which one may count. At first the tools are hidden,
        // then they are forced open, and at last the game's own switch turns the buttons off.
        ClickGm();
        ClientConst.forceOpenGm = true;
        ClickGm();
        game.pcGmSwitch = false;
        ClickGm();
        Assert.Equal(1, LuaManager.instance!.lua!.Run<int>("return shown"));

        static void ClickGm()
        {
            // The pointer is pressed for one frame and then up for two, so the click is complete
            // before the next one starts.
            foreach (var isDown in (bool[])[true, false, false])
            {
                Input.FeedPointer(0, new(20, Screen.Height - 89), isDown);
                GameWorld.RunFrames(1);
            }
        }
    }

    [Fact]
    public void Scripts_reach_the_game_through_its_own_names()
    {
        ScriptFiles.Start("return { Start = function() end }");
        var over = 0;
        EventCenter.register(Events.ON_GAME_LOAD_OVER, () => over++);
        var game = new SceneObject().Add<GameMain>();
        // Something has to be there, so that the script's call can be seen to clear it.
        game.imageFirst = new SceneObject("cover");
        // The version is set before its text is first asked for, so the text ends in 2.0.
        // Returning nil to the pool must not stop the script, or the last line would store
        // nothing. An MD5 sum is written with 32 hexadecimal digits.
        LuaManager.instance!.lua!.Run("""
            MonoSingleton_GameMain.instance:OnGameStart()
            MonoSingleton_GameMain.instance:OnEnterLobby()
            ClientConst.resMainVersion = '2.0'
            ClientConst.BundleRemoteUrl = ClientConst.GetVersionStr()
            Singleton_DriverMgr.Instance:SetCopyStr('copied')
            PoolHelper.RecylePrefabToPool('nothing', nil)
            Cache.SetInt('level', FileUtil.md5(''):len())
            """);
        // These scripts bring no config tables.
        Assert.All(GameWorld.TakeErrors(), static line => Assert.StartsWith("没有找到数据表", line));
        Assert.Equal((1, null, $"Ver {ClientConst.clientVersion}_2.0", "copied", 32), (over, game.imageFirst, ClientConst.BundleRemoteUrl, Device.Clipboard, Cache.GetInt("level")));
    }

    [Fact]
    public void The_end_of_the_program_reaches_the_game()
    {
        Scenes.Load("ClientEntrance");
        // Long enough for the logos to pass and the main scene to load, which brings the object
        // that hears of the end.
        GameWorld.Run(seconds: 2);
        var log = "";
        EngineLog.Written += (_, text, _) => log += text;
        FrameLoop.Quit();
        // Quit has been asked for already, so the loop goes to its shutdown instead of running on.
        FrameLoop.Run();
        Assert.Contains("-----------------------onApplicationQuit-----------------------", log);
    }
}
