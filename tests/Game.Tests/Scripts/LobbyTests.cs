using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Scripting;
using Tavrin.Services;
using Tavrin.Services.Fleet;
using Tavrin.Settings;
using Tavrin.Ui;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Scripts;

/// <summary>The shipped lobby, started as the player starts it, without a window.</summary>
public sealed class LobbyTests
{
    /// <summary>
    /// The Lua state the scene itself started, so a function replaced here is replaced for the
    /// running lobby, and globals set by a script can be read back in C#.
    /// </summary>
    readonly ScriptState lua;

    public LobbyTests()
    {
        // Registered before the load, so that the scene can find the game's own component types.
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("ClientMain");
        // LuaManager and its state are read without a null check on the next line, so they must
        // exist after these two frames. More frames would leave tests less room to change scripts
        // before the lobby opens.
        GameWorld.RunFrames(2);
        lua = LuaManager.instance!.lua!;
    }

    /// <summary>Until the start screen has gone or tells of an error, however long the logos stay.</summary>
    internal static void FinishStart()
    {
        // Only an error raised after this registration ends the wait early. A test that wants the
        // text of the error registers its own handler before the call.
        var hasFailed = false;
        EventCenter.register(Events.ON_GAME_INIT_ERROR, _ => hasFailed = true);
        // Steps by one game second, at most 60, and runs nothing if the start screen has already
        // gone, so a second call is harmless. On running out it returns without a word, and the
        // caller's next lookup or assertion fails instead.
        for (var seconds = 0; !hasFailed && seconds < 60 && Scenes.FindObject("Canvas/top/ResCheckView") != null; seconds++) GameWorld.Run(seconds: 1);
    }

    /// <summary>
    /// For objects that must be there: a wrong path fails with its name. Where absence is expected,
    /// the tests ask Scenes.FindObject, which gives null.
    /// </summary>
    internal static SceneObject At(string path) => Scenes.FindObject("Canvas/" + path) ?? throw new InvalidOperationException($"There is no {path}.");

    internal static string TextAt(string path) => At(path).Get<Text>()!.Value;

    /// <summary>
    /// Presses the button directly, without a pointer, then runs one frame so that whatever it
    /// opened or closed is in place for the next lookup.
    /// </summary>
    internal static void Click(string path)
    {
        At(path).Get<Button>()!.Click();
        GameWorld.RunFrames(1);
    }

    [Fact]
    public void A_lobby_that_cannot_be_loaded_says_so()
    {
        var said = "";
        EventCenter.register(Events.ON_GAME_INIT_ERROR, text => said = text);
        // The lobby is not yet loaded after the constructor's two frames, so the folder can still
        // be led astray.
        lua.Run("require('View/LobbyView').folder = 'Assets/Nowhere/'");
        FinishStart();

        Assert.Equal(LanguageUtil.GetDescTextByKey(6090).Replace("{0}", "LobbyView"), said);
        Assert.NotEmpty(GameWorld.TakeErrors());
    }

    [Fact]
    public void The_start_leads_into_the_lobby()
    {
        Assert.Null(LuaManager.getViewObj("LobbyView"));
        var (isOpen, isCovered) = (false, false);
        // Both facts are taken at the moment of the event, because the cover is gone by the time
        // FinishStart returns and could no longer be checked.
        EventCenter.register(Events.ON_GAME_LOAD_OVER, () => (isOpen, isCovered) = (LuaManager.getViewObj("LobbyView") != null, GameMain.instance.imageFirst.IsAlive()));
        FinishStart();

        Assert.True(isOpen && isCovered, "The lobby must stand before its cover goes.");
        Assert.Null(GameMain.instance.imageFirst);
        Assert.Equal("local", LuaHelper.CallGetPlayerNetId());
        Assert.True(BattleAllSetting.dicSettingInfo[701] is { isOpen: true, value: > 0 });
        Assert.Equal((30600001, 3), (BattleAllSetting.dicSettingInfo[617].propId, BattleAllSetting.dicSettingInfo[617].value));
        Assert.Equal(60, Time.FrameCap);
    }

    [Fact]
    public void A_question_waits_for_the_start_screen_to_go()
    {
        LuaHelper.ShowMessageView("Go back in?", static () => { }, null);
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        FinishStart();
        Assert.Equal("Go back in?", TextAt("MessageView/box/text"));
    }

    /// <summary>
    /// Both rows fit a canvas of at least 2340 by 1080 units that keeps the window's shape. At 1024
    /// by 768 the width is the tighter side: 2340 * 768 / 1024 = 1755 units high. At 2560 by 1080
    /// the height is, so one unit is one pixel and the width grows to 2560.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 2340, 1755)]
    [InlineData(2560, 1080, 2560, 1080)]
    public void The_lobby_follows_the_window(int width, int height, float unitsWide, float unitsHigh)
    {
        FinishStart();
        Screen.Resize(width, height);
        GameWorld.RunFrames(1);
        Assert.Equal(new(unitsWide, unitsHigh), At("LobbyView/backdrop").Rect!.Size);
        // The helper holds window pixels, unlike the backdrop, which is measured in canvas units.
        Assert.Equal((width, height), (ScreenResizeHelper.width, ScreenResizeHelper.height));
    }

    [Fact]
    public void A_stored_sex_that_there_is_not_is_put_right()
    {
        Cache.SetString("Profile", """{ "Name": "Ann", "Sex": 7 }""");
        // The start has read it already.
        lua.Run("package.loaded.Profile = nil");
        // With the module forgotten, require runs it again and reads the cache afresh. The name is
        // kept, and only the impossible 7 becomes 1.
        Assert.Equal("Ann 1", lua.Run<string>("local profile = require('Profile').get() return profile.Name .. ' ' .. profile.Sex"));
    }

    [Fact]
    public void An_error_at_the_start_is_shown()
    {
        // Replaced before the lobby opens, so the error strikes during the start.
        lua.Run("ViewHelper.showView = function() error('broken') end");
        FinishStart();
        // The player reads a general text on the start screen, while the script's own words go to
        // the log, exactly once.
        Assert.Equal(StartErrors.BrokenScripts, At("top").GetInChildren<ResCheckView>()!.labError!.Value);
        Assert.Contains("broken", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Settings_are_applied_kept_and_follow_the_language()
    {
        FinishStart();
        Click("LobbyView/content/menu/settings");
        const string Rows = "SettingView/panel/rows/content/shown";
        Assert.Equal("General", TextAt("SettingView/panel/pages/shown/label"));

        // The box needs the focus before text is fed, and Enter gets a frame of its own so that
        // the text has arrived when it confirms.
        Row("Your name").Find("box")!.Get<InputField>()!.Focus();
        Input.FeedText("  Ann ");
        GameWorld.RunFrames(1);
        Input.FeedKey(EKey.Enter, true);
        GameWorld.RunFrames(1);
        // The blank typed after the name must be gone. EndsWith allows for anything the label puts
        // before it.
        Assert.EndsWith("Ann", TextAt("LobbyView/content/player/name"));
        Choose("Language", "简体中文");
        GameWorld.RunFrames(1);
        Assert.Equal(("简体中文", "常规"), (LanguageUtil.GetCurLanguage(), TextAt("SettingView/panel/pages/shown/label")));
        Assert.Equal(("设置", "单机"), (TextAt("LobbyView/content/menu/settings/label"), TextAt("LobbyView/content/player/state")));

        // Pages are found by the label they show, so from here on the Chinese titles are needed.
        OpenPage("声音");
        // Setting 701 is on the page just opened, since the same path leads to the rows of
        // whichever page is open.
        At(Rows + "/bar").Get<Slider>()!.Value = 0.25f;
        Assert.Equal(0.25f, BattleAllSetting.dicSettingInfo[701].value);
        // The value is in the cache at once, with the settings screen still open.
        Assert.Equal((0.25f, "简体中文"), (Cache.GetFloat("Setting701"), Cache.GetString("quenLanguageSelect")));

        // A stored number far out of range must come out as a cap of 120 when push_all applies the
        // cache again, and must not disturb the other settings.
        Cache.SetFloat("Setting201", 1e30f);
        lua.Run("require('Settings').push_all()");
        Assert.Equal((120, 0.25f), (Time.FrameCap, BattleAllSetting.dicSettingInfo[701].value));
    }

    [Fact]
    public void Only_who_has_touch_controls_is_shown_what_they_alone_go_by()
    {
        FinishStart();
        Click("LobbyView/content/menu/settings");
        Assert.Equal((false, false), Listed());
        // Listed looks at General and then at Battle, so it leaves Battle open and the toggle's
        // page has to be opened again.
        OpenPage("General");
        Row("Touch controls").Get<Toggle>()!.IsOn = true;
        Assert.Equal((true, true), Listed());

        (bool LeftFire, bool AimAssist) Listed() => (Has("General", "Left fire button"), Has("Battle", "Aim assist"));

        // Counts a row only while it is active, so one that exists but is hidden is taken as not
        // listed. It changes the open page as it looks.
        bool Has(string page, string title)
        {
            OpenPage(page);
            return At("SettingView/panel/rows/content").Transform.Children.Any(child => child.SceneObject.Active && LabelOf(child.SceneObject) == title);
        }
    }

    [Fact]
    public void Sliders_show_what_an_item_is_limited_to()
    {
        FinishStart();
        Click("LobbyView/content/menu/settings");
        OpenPage("Picking up");
        var ammo = Row("Rifle ammo");
        var row = Configs.SettingConfig_Other[610];
        // Nothing has been chosen yet, so the row must show the configured default.
        Assert.Equal($"{row.Default}", ammo.Find("value")!.Get<Text>()!.Value);
        // The handle stands at the default's share of the range. With Min 0, Max 200 and Default
        // 50, for instance, it would be at 0.25.
        Assert.Equal((row.Default - row.Min) / (row.Max - row.Min), ammo.Find("bar")!.Get<Slider>()!.Handle!.AnchorMin.X);
    }

    [Fact]
    public void A_quality_level_shows_what_it_changes_and_each_part_can_be_chosen()
    {
        FinishStart();
        Click("LobbyView/content/menu/settings");
        OpenPage("Picture");
        Choose("Picture quality", "Beautiful");
        Assert.Equal(("Sharp", "4x", "Full", "Waves", "More"), (Chosen("Shadows"), Chosen("Smooth edges"), Chosen("Textures"), Chosen("Water and surfaces"), Chosen("Effects")));
        Choose("Shadows", "Off");
        Choose("Smooth edges", "2x");
        // Changing single parts takes the level to "Your own", as the parts no longer match a
        // level. The label "2x" is stored as the number 2.
        Assert.Equal((EShadows.Off, 2, "Your own"), (Quality.Shadows, Quality.Samples, Chosen("Picture quality")));

        // This graphics card can do less than the level asks for.
        Quality.MostSamples = 4;
        Choose("Picture quality", "Fantastic");
        // The row stood at 2x before, so 4x shows both that the level was applied and that it was
        // held to the card's limit.
        Assert.Equal("4x", Chosen("Smooth edges"));
    }

    [Fact]
    public void F11_fills_the_screen_and_is_remembered()
    {
        FinishStart();
        Click("LobbyView/content/menu/settings");
        Input.FeedKey(EKey.F11, true);
        GameWorld.RunFrames(2);
        Assert.True(Screen.IsFull && Row("Full screen").Get<Toggle>()!.IsOn);
        // Switched off behind the settings' back, so only the remembered choice can bring the full
        // screen back when push_all applies it.
        Screen.IsFull = false;
        lua.Run("require('Settings').push_all()");
        Assert.True(Screen.IsFull);
    }

    /// <summary>
    /// Clicks the page button with this label, in the language now shown, and runs a frame so that
    /// Row then finds the new page's rows.
    /// </summary>
    void OpenPage(string title)
    {
        Find("SettingView/panel/pages", title).Get<Button>()!.Click();
        GameWorld.RunFrames(1);
    }

    /// <summary>
    /// Searches only the page that is open, so OpenPage comes first. A title that is not shown
    /// there makes the lookup throw.
    /// </summary>
    SceneObject Row(string title) => Find("SettingView/panel/rows/content", title);

    /// <summary>
    /// Options are picked by their visible label, like rows, and the frame lets the choice take
    /// effect before anything is read.
    /// </summary>
    void Choose(string row, string option)
    {
        Row(row).Find("options")!.Transform.Children.Select(static child => child.SceneObject).First(child => LabelOf(child) == option).Get<Button>()!.Click();
        GameWorld.RunFrames(1);
    }

    /// <summary>
    /// An option counts as chosen when its image has the accent colour. Labels of all such options
    /// are joined, so none gives an empty text and two give something like "OffSharp"; either fails
    /// the comparison, where taking the first would hide a second.
    /// </summary>
    string Chosen(string row) =>
        string.Concat(Row(row).Find("options")!.Transform.Children.Select(static child => child.SceneObject).Where(static child => child.Get<Image>()!.Color == UiLook.Accent).Select(LabelOf));

    /// <summary>
    /// Inactive children are passed over before their label is read. An active child must have a
    /// label with a Text, or the lookup fails.
    /// </summary>
    SceneObject Find(string list, string title) => At(list).Transform.Children.Select(static child => child.SceneObject).First(child => child.Active && LabelOf(child) == title);

    static string LabelOf(SceneObject widget) => widget.Find("label")!.Get<Text>()!.Value;

    [Fact]
    public void A_closed_screen_leaves_the_memory()
    {
        FinishStart();
        Assert.True(Memory.IsGone(lua, OpenAndClose()));
    }

    /// <summary>
    /// Kept out of line so that its references to the screen end with its own stack frame. Inlined
    /// into the test, a leftover local could keep the screen alive and spoil the check.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference OpenAndClose()
    {
        Click("LobbyView/content/menu/settings");
        // Only this weak reference leaves the method; a plain one would itself hold the screen in
        // memory.
        var screen = new WeakReference(At("SettingView"));
        lua.Run("ViewHelper.closeView(ViewType.SettingView)");
        GameWorld.RunFrames(1);
        return screen;
    }

    [Fact]
    public void Questions_wait_for_one_another()
    {
        FinishStart();
        var answers = new List<string>();
        LuaHelper.ShowMessageView("first?", () => answers.Add("yes"), () => answers.Add("no"));
        LuaHelper.ShowMessageView("second!", () => answers.Add("ok"), null);

        Assert.Equal("first?", TextAt("MessageView/box/text"));
        // They come unasked, maybe into a fight.
        Click("MessageView/box/buttons/cancel");
        // The click right after the question appeared must do nothing.
        Assert.Equal("first?", TextAt("MessageView/box/text"));
        // Long enough for the box to take clicks. The second question starts a wait of its own,
        // hence the same pause before its click.
        GameWorld.Run(seconds: 1.1);
        Click("MessageView/box/buttons/cancel");
        Assert.Equal("second!", TextAt("MessageView/box/text"));
        // Passing null for the second callback leaves the question without a cancel button.
        Assert.False(At("MessageView/box/buttons/cancel").Active);
        GameWorld.Run(seconds: 1.1);
        Click("MessageView/box/buttons/confirm");
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        // One answer for each question, in the order asked; the click that came too early left
        // none.
        Assert.Equal(["no", "ok"], answers);
    }

    [Fact]
    public void A_friend_who_has_answered_is_not_invited_again_to_the_same_search()
    {
        FinishStart();
        Look("{ Name = 'Ann', Match = '1001-10', Search = 1 }");
        Assert.StartsWith("Ann", TextAt("MessageView/box/text"));
        Click("MessageView/box/buttons/confirm");
        Click("MessageView/box/buttons/confirm"); // he is offline, and reads it

        // The invitation goes away and comes back with the same search number, which must not ask
        // again. Only the change to 2 makes it a new search.
        Look("{ Name = 'Ann', Match = '', Search = 1 }");
        Look("{ Name = 'Ann', Match = '1001-10', Search = 1 }");
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        Look("{ Name = 'Ann', Match = '1001-10', Search = 2 }");
        Assert.StartsWith("Ann", TextAt("MessageView/box/text"));
        // Of two searches the older one counts.
        Look("{ Name = 'Bob', Match = '1003-13', Search = 4 }, { Name = 'Ann', Match = '1001-10', Search = 3 }");
        // Bob is first in the list with 4 and Ann second with 3, so the lower number has to decide
        // and not the place.
        Assert.StartsWith("Ann", TextAt("MessageView/box/text"));

        // Takes one Lua table or several parted by commas. The doubled braces stand for single
        // ones in the interpolated text. No frame is run, so the box must react within the event
        // itself.
        void Look(string mate) => lua.Run($"require('Team').mates = {{ {mate} }} LuaEventCenter.fire 'TEAM_CHANGE'");
    }

    [Fact]
    public void A_friend_who_has_changed_his_name_is_offered_by_the_new_one()
    {
        var offered = "";
        EventCenter.register(Events.BATTLE_FRIEND_ADDED, (_, name) => offered = name);
        // The steps build on one another: the friend keeps Id 7 while his name changes through
        // being added, a team list, a chat message and being added again. Bob is a mate but was
        // not added, so offering him last would leave the wrong name in offered.
        foreach (var (meeting, name) in ((string, string)[])
        [
            ("FriendController.instance:addFriend('7', 'Player364')", "Player364"),
            ("require('Team').mates = { { Id = '7', Name = 'Ann', Match = '' }, { Id = '8', Name = 'Bob', Match = '' } } LuaEventCenter.fire 'TEAM_CHANGE'", "Ann"),
            ("LuaEventCenter.fire('LOBBY_CHAT_MESSAGE', { FromUserId = '7', MsgBody = 'hi' }, 'Anna')", "Anna"),
            ("FriendController.instance:addFriend('7', 'Annie')", "Annie"),
        ])
        {
            lua.Run(meeting + " LuaEventCenter.fire 'CLIENT_ON_START_GAME'");
            Assert.Equal(name, offered);
        }
    }

    [Fact]
    public void Messages_and_waiting_go_by_themselves()
    {
        FinishStart();
        LuaHelper.CallShowFlowMsg("hello");
        LuaHelper.ShowWaitingView(autoHide: true, "wait");
        Assert.Equal(("hello", "wait"), (TextAt("FlowMsgView/text"), TextAt("WaitView/text")));
        GameWorld.Run(seconds: 2.5);
        // Whoever asks again reads it again.
        LuaHelper.CallShowFlowMsg("hello");
        GameWorld.Run(seconds: 2.5);
        // Five seconds after the first "hello" but only 2.5 after the second, so asking again must
        // have started the time anew.
        Assert.Equal("hello", TextAt("FlowMsgView/text"));
        // Makes 3.1 seconds since the second request, which is past the message's time, and 5.6
        // for the waiting view, which is not yet past its own.
        GameWorld.Run(seconds: 0.6);
        Assert.Null(Scenes.FindObject("Canvas/FlowMsgView"));
        Assert.NotNull(Scenes.FindObject("Canvas/WaitView"));
        GameWorld.Run(seconds: 6);
        Assert.Null(Scenes.FindObject("Canvas/WaitView"));
    }

    [Fact]
    public void Offline_a_mode_that_needs_the_lobby_says_so_until_it_is_back()
    {
        FinishStart();
        Click("LobbyView/content/modes/Survival/play");
        Assert.Contains("The lobby can’t be reached", TextAt("MessageView/box/text"));
        using var services = Serve();
        GameWorld.RunFrames(1);
        // Nobody has pressed a button: the box closes by itself once the link is back.
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
    }

    [Fact]
    public void The_card_of_Team_battle_tells_the_lobbys_rule()
    {
        FinishStart();
        Assert.Contains("first to 75 kills", TextAt("LobbyView/content/modes/Team battle/text"));
        // The scripts have their own tables, as a client has that joins a friend.
        Configs.MPConfig[Battle.GameModeAgainst.TargetScoreRow].Para = "30";
        // The score was changed before the lobby is served, and the scripts' tables still say 75,
        // so the 30 on the card can only have come from the lobby.
        using var services = ComeOnline();
        Assert.Contains("first to 30 kills", TextAt("LobbyView/content/modes/Team battle/text"));
    }

    [Fact]
    public void The_wait_for_a_match_can_be_cancelled()
    {
        using var services = ComeOnline();
        Click("LobbyView/content/modes/Survival/teams/10");
        Click("LobbyView/content/modes/Survival/play");
        // The servers of NoServers never get ready, so the search stays in this state until it is
        // cancelled.
        GameWorld.RunUntil(() => TextAt("MatchView/box/state") == "Getting the battle ready...");
        Click("MatchView/box/cancel");
        GameWorld.Run(seconds: 1);
        // Checks two absences at once: if the match view is gone, the message box is looked for,
        // and either one found would fail the test.
        Assert.Null(Scenes.FindObject("Canvas/MatchView") ?? Scenes.FindObject("Canvas/MessageView"));
        Assert.Equal(10, Cache.GetInt("Match1001"));
    }

    /// <summary>The lobby has one place for him, which a newer search has taken by then.</summary>
    [Theory, InlineData(false, 1), InlineData(true, 0)]
    public void A_battle_that_comes_after_he_has_cancelled_is_given_up_unless_he_searches_again(bool searchesAgain, int givenUp)
    {
        using var services = ComeOnline();
        // The first search brings a battle after 0.5 seconds and later ones take 60, so only the
        // first can answer within the test. give_up is replaced by a counter, kept global so that
        // C# can read it.
        lua.Run("""
            local Matching, seconds = require "Matching", 0.5
            given_up = 0
            Matching.give_up = function() given_up = given_up + 1 end
            Matching.find = function()
                local wait = seconds
                seconds = 60
                Task.wait(wait)
                return {}
            end
            """);
        Click("LobbyView/content/modes/Survival/play");
        Click("MatchView/box/cancel");
        if (searchesAgain) Click("LobbyView/content/modes/Survival/play");
        // Past the first battle's 0.5 seconds and far from the second's 60. The late battle is
        // given up once if nobody searches, and not at all if a new search is running.
        GameWorld.Run(seconds: 1);
        Assert.Equal(givenUp, lua.Run<int>("return given_up"));
    }

    [Fact]
    public void A_battle_that_is_made_ready_outlives_a_line_that_is_lost_for_a_moment()
    {
        const string state = "Getting the battle ready...";
        using var services = ComeOnline();
        Click("LobbyView/content/modes/Survival/play");
        GameWorld.RunUntil(() => TextAt("MatchView/box/state") == state);
        Tavrin.Lobby.TcpSocketClient.GetInstance().CallCloseSocket();
        // Offline has to be awaited first, because the label still says Online right after the
        // socket closes and the next wait would end at once.
        WaitForLink("Offline");
        WaitForLink("Online");
        GameWorld.Run(seconds: 1);
        Assert.Equal(state, TextAt("MatchView/box/state"));
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
    }

    [Fact]
    public void A_refusal_comes_with_the_lobbys_reason()
    {
        using var services = ComeOnline();
        // The question runs in a task because it waits for the lobby's reply while frames go on.
        // The three results are left global for the condition below to read.
        lua.Run("""
            Task.run(function()
                local message = { ChatType = "CHAT_TYPE_FRIEND", ToUserId = "nobody", MsgBody = "Hi" }
                reply, options, reason = require("Online").ask("SendChatMessage", { Message = message })
            end)
            """);
        GameWorld.RunUntil(() => lua.Run<bool>("return reason == 'That player cannot be reached.'"));
    }

    /// <summary>Whoever runs a lobby could otherwise send the client to any machine, or have it log in there.</summary>
    [Theory]
    [InlineData("file://10.0.0.5/share", "", "10.0.0.5")]
    [InlineData("http://10.0.0.5:8123/admin", "http://127.0.0.1:8123", "127.0.0.1")]
    [InlineData("http://[fe80::1%2]:8123", "http://127.0.0.1:8123", "127.0.0.1")]
    public void Backend_and_battles_of_a_lobbys_machine_are_found_where_the_lobby_was(string told, string backend, string battle)
    {
        // Wrapped before the client logs in, so that the reply to Login names the backend under
        // test. Only the doubled braces are filled in; single ones would belong to Lua.
        lua.Run($$"""
            local Online = require "Online"
            local ask = Online.ask
            function Online.ask(name, ...)
                local reply, options, reason = ask(name, ...)
                if name == "Login" then options.Backend = "{{told}}" end
                return reply, options, reason
            end
            """);
        using var services = ComeOnline();
        Assert.Equal(backend, CharacterDataManager.instance!.GoServerIp);
        Assert.Equal((battle, "192.0.2.7"), (Tavrin.Lobby.LobbyAccess.BattleHost(new Uri(told).DnsSafeHost), Tavrin.Lobby.LobbyAccess.BattleHost("192.0.2.7")));
    }

    [Theory]
    [InlineData("require('reflection').find('Tavrin.Content.BuildMark').Text", "Friends only.")]
    [InlineData("'1.0'", "The lobby at 127.0.0.1 has another version of the game, 1.0, ")]
    public void Who_is_not_let_in_reads_why(string version, string why)
    {
        FinishStart();
        // Hello is answered with the version, anything else with nil and the reason. The first row
        // gives the build's own version and so gets as far as the refusal; the second is stopped
        // by the version.
        lua.Run($"require('Online').ask = function(name) return name == 'Hello' and {{ Version = {version} }} or nil, nil, 'Friends only.' end");
        // Served by hand, since ComeOnline would wait for an Online that does not come here.
        using var services = new OutsideServices(new ServiceOptions(new NoServers()));
        Tavrin.Lobby.LobbyAccess.Set("127.0.0.1", services.Port);
        // The last argument makes find search for plain text, so the dots in the address and
        // version are not patterns. tostring covers a text that is still nil.
        GameWorld.RunUntil(() => lua.Run<bool>($"return tostring(require('Online').offline_text()):find([[{why}]], 1, true) ~= nil"));
        Click("LobbyView/content/modes/Survival/play");
        Assert.StartsWith(why, TextAt("MessageView/box/text"));
    }

    [Fact]
    public void A_phone_that_wakes_up_is_online_again_as_the_same_player()
    {
        using var services = ComeOnline();
        var id = LuaHelper.CallGetPlayerNetId();
        GameMain.instance.OnScreenLocked();
        WaitForLink("Offline");
        // Locking the screen drops the login along with the link, so the token must be gone before
        // the phone wakes.
        Assert.Equal("", CharacterDataManager.instance!.HttpToken);
        GameMain.instance.OnScreenUnLocked();
        WaitForLink("Online");
        Assert.Equal((id, $"http://127.0.0.1:{services.HttpPort}"), (LuaHelper.CallGetPlayerNetId(), CharacterDataManager.instance.GoServerIp));
    }

    [Fact]
    public void A_silent_lobby_is_given_up_with_a_word_and_tried_again()
    {
        // Port 0 lets the system pick a free one, which is read back from LocalEndpoint after the
        // start.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        Tavrin.Lobby.LobbyAccess.Set("127.0.0.1", ((IPEndPoint)silent.LocalEndpoint).Port);
        GameWorld.RunUntil(silent.Pending, "the first try");
        // Accepted so that Pending turns false and can tell of a second try, and held open so that
        // the client meets silence and not a closed line.
        using var first = silent.AcceptSocket();
        GameWorld.RunUntil(silent.Pending, "the second try");
        Assert.Equal("Offline", TextAt("LobbyView/content/player/state"));
        Assert.Contains("no answer", TextAt("MessageView/box/text"));
        // Ends the trying again before the listener is disposed of.
        lua.Run("require('Online').disconnect()");
    }

    [Fact]
    public void A_lobby_that_cannot_be_reached_says_why_once()
    {
        FinishStart();
        var warnings = 0;
        EngineLog.Written += (level, text, _) => warnings += level == ELogLevel.Warning && text.Contains("nowhere.invalid") ? 1 : 0;
        Tavrin.Lobby.LobbyAccess.Set("nowhere.invalid", 1);
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") != null, "the word");
        Assert.Contains("nowhere.invalid", TextAt("MessageView/box/text"));
        Click("MessageView/box/buttons/confirm");
        // Four seconds by the real clock, counted in milliseconds, to leave time for further
        // tries. The box was closed first, so a second one would be noticed.
        var end = Environment.TickCount64 + 4000;
        GameWorld.RunUntil(() => Environment.TickCount64 > end);
        Assert.Null(Scenes.FindObject("Canvas/MessageView"));
        Assert.Equal(1, warnings);
    }

    [Fact]
    public void Who_logs_in_elsewhere_is_told()
    {
        using var services = ComeOnline();
        // A client of its own beside the shared one, so both lines are open at once. It logs in
        // with the same secret and so takes the player's place.
        var other = new Tavrin.Lobby.TcpSocketClient();
        other.SendConnect("localhost", services.Port);
        GameWorld.RunUntil(other.IsConnected);
        var head = new PkgHead { Cmd = (uint)Md.GAME_CMD.Login, Options = { ["Version"] = BuildMark.Text } };
        other.Send(new CmdPacket { Head = head, Body = new Md.Login { Token = Tavrin.Lobby.LobbyAccess.Secret() }.ToByteString() }.ToByteArray());
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") != null, "the word");
        Assert.Equal(LanguageUtil.GetDescTextByKey(6057), TextAt("MessageView/box/text"));
        Click("MessageView/box/buttons/confirm");
        // Without this the next wait could be met by the old box.
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") == null, "the box to close");
        Click("LobbyView/content/modes/Survival/play");
        GameWorld.RunUntil(static () => Scenes.FindObject("Canvas/MessageView") != null, "the word why he cannot play");
        Assert.Equal(LanguageUtil.GetDescTextByKey(6057), TextAt("MessageView/box/text"));
        other.CloseSocket();
    }

    /// <summary>
    /// Reads the state label on the lobby, so the lobby must be open already; before FinishStart
    /// the lookup would throw.
    /// </summary>
    static void WaitForLink(string state) => GameWorld.RunUntil(() => TextAt("LobbyView/content/player/state") == state);

    /// <summary>
    /// Returns with the link up. The caller owns the services and keeps them in a using, so the
    /// lobby lasts as long as the test.
    /// </summary>
    internal static OutsideServices ComeOnline()
    {
        FinishStart();
        return Serve();
    }

    /// <summary>
    /// The lobby's port is known only once the services exist, so they are made before the client
    /// is given the address.
    /// </summary>
    static OutsideServices Serve()
    {
        var services = new OutsideServices(new ServiceOptions(new NoServers()));
        Tavrin.Lobby.LobbyAccess.Set("127.0.0.1", services.Port);
        WaitForLink("Online");
        return services;
    }

    /// <summary>A fleet whose servers never get ready.</summary>
    sealed class NoServers : IServerLauncher, IServerProcess
    {
        /// <summary>
        /// Never ended and never ready, so a battle is neither started nor reported as failed.
        /// </summary>
        public bool HasEnded => false;

        /// <summary>
        /// There is no state to keep apart, so one object is the launcher and the process of each
        /// slot.
        /// </summary>
        public IServerProcess Start(int slot, string fleetUrl, int port) => this;

        public void End() { }

        public void EndNow() { }

        public void Kill() { }
    }
}
