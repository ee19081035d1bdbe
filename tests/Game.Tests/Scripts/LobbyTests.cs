using System.Net;
using System.Runtime.CompilerServices;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;
using Tavrin.Services.Lobby;
using Tavrin.Settings;
using Tavrin.Ui;

namespace Tavrin.Game.Tests.Scripts;

/// <summary>The shipped lobby, started as the player starts it, without a window.</summary>
public sealed class LobbyTests
{
    /// <summary>What battles need of the program, kept in a list.</summary>
    const string Battles = """
        calls = {}
        local function note(name) return function(what) calls[#calls + 1] = name .. (what and " " .. what or "") end end
        BattleEnterModel = { SingleTest = "single", RealMatch = "match" }
        BattleSceneHelper = {
            EnterBattleScene = note "enter", AfterEnterBattle = note "after", BeforeExitBattle = note "before", ExitBattleScene = note "exit",
        }
        """;

    readonly ScriptState lua;

    public LobbyTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("ClientMain");
        GameWorld.RunFrames(2);
        lua = LuaManager.instance!.lua!;
        Assert.EndsWith("tavrin begin", Assert.Single(GameWorld.TakeErrors()));
    }

    static SceneObject At(string path) => Scenes.FindObject("Canvas/" + path) ?? throw new InvalidOperationException($"There is no {path}.");

    static string TextAt(string path) => At(path).Get<Text>()!.Value;

    static void Click(string path)
    {
        At(path).Get<Button>()!.Click();
        GameWorld.RunFrames(1);
    }

    void OpenBattles()
    {
        GameWorld.Run(seconds: 1.5);
        lua.Run(Battles + "ViewHelper.showView(ViewType.LobbyView)");
        GameWorld.RunFrames(1);
    }

    [Fact]
    public void The_start_leads_into_the_lobby()
    {
        Assert.Null(LuaManager.getViewObj("LobbyView"));
        var (isOpen, isCovered) = (false, false);
        EventCenter.register(Events.ON_GAME_LOAD_OVER, () => (isOpen, isCovered) = (LuaManager.getViewObj("LobbyView") != null, GameMain.instance.imageFirst.IsAlive()));
        GameWorld.Run(seconds: 1.5);

        Assert.True(isOpen && isCovered, "The lobby must stand before its cover goes.");
        Assert.Null(GameMain.instance.imageFirst);
        Assert.StartsWith("local-", LuaHelper.CallGetPlayerNetId());
        Assert.True(BattleAllSetting.dicSettingInfo[701] is { isOpen: true, value: > 0 });
        Assert.Equal((30600001, 3), (BattleAllSetting.dicSettingInfo[617].propId, BattleAllSetting.dicSettingInfo[617].value));
        Assert.Equal(60, Time.FrameCap);
    }

    [Theory]
    [InlineData(1024, 768, 2340, 1755)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void The_lobby_follows_the_window(int width, int height, float unitsWide, float unitsHigh)
    {
        GameWorld.Run(seconds: 1.5);
        Screen.Resize(width, height);
        GameWorld.RunFrames(1);
        Assert.Equal(new(unitsWide, unitsHigh), At("LobbyView/backdrop").Rect!.Size);
        Assert.Equal((width, height), (ScreenResizeHelper.width, ScreenResizeHelper.height));
    }

    [Fact]
    public void An_error_at_the_start_is_shown()
    {
        lua.Run("ViewHelper.showView = function() error('broken') end");
        GameWorld.Run(seconds: 1.5);
        Assert.Contains("broken", At("top").GetInChildren<ResCheckView>()!.labError!.Value);
        Assert.Contains("broken", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Settings_are_applied_kept_and_follow_the_language()
    {
        GameWorld.Run(seconds: 1.5);
        Click("LobbyView/content/menu/settings");
        const string Rows = "SettingView/panel/rows/content/shown";
        Assert.Equal("General", TextAt("SettingView/panel/pages/shown/label"));

        var chinese = At(Rows + "/options").Transform.Children.First(option => option.SceneObject.Find("label")!.Get<Text>()!.Value == "简体中文");
        chinese.SceneObject.Get<Button>()!.Click();
        GameWorld.RunFrames(1);
        Assert.Equal(("简体中文", "常规"), (LanguageUtil.GetCurLanguage(), TextAt("SettingView/panel/pages/shown/label")));
        Assert.Equal(("设置", "玩家"), (TextAt("LobbyView/content/menu/settings/label"), TextAt("LobbyView/content/player/name")));

        At("SettingView/panel/pages").Transform.Children[2].SceneObject.Get<Button>()!.Click();
        GameWorld.RunFrames(1);
        At(Rows + "/bar").Get<Slider>()!.Value = 0.25f;
        Assert.Equal(0.25f, BattleAllSetting.dicSettingInfo[701].value);
        Assert.Equal((0.25f, "简体中文"), (Cache.GetFloat("Setting701"), Cache.GetString("quenLanguageSelect")));

        Cache.SetFloat("Setting201", 1e30f);
        lua.Run("require('Settings').push_all()");
        Assert.Equal((120, 0.25f), (Time.FrameCap, BattleAllSetting.dicSettingInfo[701].value));
    }

    [Fact]
    public void Sliders_show_what_an_item_is_limited_to()
    {
        OpenBattles();
        Click("LobbyView/content/menu/settings");
        At("SettingView/panel/pages").Transform.Children[^1].SceneObject.Get<Button>()!.Click();
        GameWorld.RunFrames(1);

        var ammo = At("SettingView/panel/rows/content").Transform.Children.First(row => row.SceneObject.Find("label")!.Get<Text>()!.Value == "Rifle ammo").SceneObject;
        Assert.Equal("120", ammo.Find("value")!.Get<Text>()!.Value);
        Assert.Equal(120 / 300f, ammo.Find("bar")!.Get<Slider>()!.Handle!.AnchorMin.X);
    }

    [Fact]
    public void A_closed_screen_leaves_the_memory()
    {
        GameWorld.Run(seconds: 1.5);
        Assert.True(Memory.IsGone(lua, OpenAndClose()));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference OpenAndClose()
    {
        Click("LobbyView/content/menu/settings");
        var screen = new WeakReference(At("SettingView"));
        lua.Run("ViewHelper.closeView(ViewType.SettingView)");
        GameWorld.RunFrames(1);
        return screen;
    }

    [Fact]
    public void Questions_wait_for_one_another()
    {
        GameWorld.Run(seconds: 1.5);
        var answers = new List<string>();
        LuaHelper.ShowMessageView("first?", () => answers.Add("yes"), () => answers.Add("no"));
        LuaHelper.ShowMessageView("second!", () => answers.Add("ok"), null);

        Assert.Equal("first?", TextAt("MessageView/box/text"));
        Click("MessageView/box/buttons/cancel");
        Assert.Equal("second!", TextAt("MessageView/box/text"));
        Assert.False(At("MessageView/box/buttons/cancel").Active);
        Click("MessageView/box/buttons/confirm");
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        Assert.Equal(["no", "ok"], answers);
    }

    [Fact]
    public void Messages_and_waiting_go_by_themselves()
    {
        GameWorld.Run(seconds: 1.5);
        LuaHelper.CallShowFlowMsg("hello");
        LuaHelper.ShowWaitingView(autoHide: true, "wait");
        Assert.Equal(("hello", "wait"), (TextAt("FlowMsgView/text"), TextAt("WaitView/text")));
        GameWorld.Run(seconds: 3);
        Assert.Null(Scenes.FindObject("Canvas/FlowMsgView"));
        Assert.NotNull(Scenes.FindObject("Canvas/WaitView"));
        GameWorld.Run(seconds: 8);
        Assert.Null(Scenes.FindObject("Canvas/WaitView"));
    }

    [Fact]
    public void One_goes_into_a_battle_and_comes_back()
    {
        GameWorld.Run(seconds: 1.5);
        Assert.Single(At("LobbyView/content/modes").Transform.Children);
        OpenBattles();
        Assert.Equal(4, At("LobbyView/content/modes").Transform.Children.Count);

        Click("LobbyView/content/modes/Survival/play");
        EventCenter.fire("ON_BATTLE_LOADING_PROGRASS", 0.5f, canIsTriggerLuaBoo: true);
        Assert.Equal(0.5f, At("LoadingView/bar/done").Get<Image>()!.Fill);
        EventCenter.fire("ON_BATTLE_LOADING_OVER", canIsTriggerLuaBoo: true);
        EventCenter.fire("CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE", canIsTriggerLuaBoo: true);
        Click("ResultView/box/back");
        Assert.Equal("enter single,after,before,exit", lua.Run<string>("return table.concat(calls, ',')"));
        Assert.True(At("LobbyView").Active && Scenes.FindObject("Canvas/LoadingView") == null);

        EventCenter.fire("QUITE_BATTLE_SCENE_FORCE", "thrown out", true, canIsTriggerLuaBoo: true);
        Assert.Equal("thrown out", TextAt("MessageView/box/text"));
    }

    [Fact]
    public void A_lobby_server_knows_the_player_and_finds_a_battle()
    {
        using var server = new LobbyServer(0, new IPEndPoint(IPAddress.Loopback, 7777));
        lua.Run($"Configs.DebugServerList[1].ServerPort = '{server.Port}'");
        OpenBattles();
        GameWorld.RunUntil(() => TextAt("LobbyView/content/player/state") == "Online");
        Assert.Equal(TextAt("LobbyView/content/player/name"), lua.Run<string>("return gGame.player.role.RoleName"));

        lua.Run("""
            local online = require "Online"
            Task.run(function() battle = online.find_battle(Configs.BattleModel[1001]) end)
            """);
        GameWorld.RunUntil(() => lua.Run<bool>("return battle ~= nil"));
        Assert.Equal("127.0.0.1:7777", lua.Run<string>("return battle.IpAddress .. ':' .. battle.Port"));
        Assert.Equal(LuaHelper.CallGetPlayerNetId(), lua.Run<string>("return battle.PlayerId"));
    }

    [Fact]
    public void A_phone_that_wakes_up_is_online_again()
    {
        using var server = new LobbyServer(0, new IPEndPoint(IPAddress.Loopback, 7777));
        lua.Run($"Configs.DebugServerList[1].ServerPort = '{server.Port}'");
        GameWorld.Run(seconds: 1.5);
        var state = () => TextAt("LobbyView/content/player/state");
        GameWorld.RunUntil(() => state() == "Online");
        GameMain.instance.OnScreenLocked();
        GameWorld.RunUntil(() => state() == "Offline");
        GameMain.instance.OnScreenUnLocked();
        GameWorld.RunUntil(() => state() == "Online");
        GameWorld.TakeErrors(); // the program notes both
    }
}
