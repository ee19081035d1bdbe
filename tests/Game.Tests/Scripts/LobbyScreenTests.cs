/*
 * Plays the lobby's screens through fed input and reads back names, texts and marks from the
 * scene. The constructor loads the scene and lets the start finish; then Use and Type act on a
 * path and run the world a little, while Chosen and Names turn a list into a string to compare.
 * Tests that need a server run LobbyServer first, which replaces Online.ask and empties replies,
 * and then fill replies by request name. After each new reply the world must run long enough for
 * the scripts to ask again.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Scripting;
using static Tavrin.Game.Tests.Scripts.LobbyTests;

namespace Tavrin.Game.Tests.Scripts;

/// <summary>The lobby's screens, each used as a player does, and once more.</summary>
public sealed class LobbyScreenTests
{
    /// <summary>A lobby server that is reached at once: a test writes what it replies to each request.</summary>
    const string LobbyServer = """
        Online, Matching, Team = require "Online", require "Matching", require "Team"
        replies = {}
        function Online.ask(name, _, options)
            if name == "Heartbeat" then declined = options.Declined end
            local reply = replies[name]
            if reply then return reply[1], reply[2], reply[3] end
        end
        Online.is_connected = true
        LuaEventCenter.fire "LOBBY_LINK_CHANGE"
        """;

    readonly ScriptState lua;

    /// <summary>
    /// The component types are registered before the scene that uses them is loaded, and the script
    /// state is fetched only once the start has finished.
    /// </summary>
    public LobbyScreenTests()
    {
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("ClientMain");
        FinishStart();
        lua = LuaManager.instance!.lua!;
    }

    /// <summary>The shown children of a list whose mark of choice is on.</summary>
    static string Chosen(string list) => Names(list, static child => child.Find("chosen") is { Active: true });

    /// <summary>
    /// Looks at direct children only, and skips the inactive ones. The names come in the order of
    /// the children, so a comparison also checks that order.
    /// </summary>
    static string Names(string list, Func<SceneObject, bool> isWanted) =>
        string.Join(' ', At(list).Transform.Children.Select(static child => child.SceneObject).Where(child => child.Active && isWanted(child)).Select(static child => child.Name));

    /// <summary>
    /// Clicks the buttons one after the other. The pause after each lets the screen react, so a
    /// later button may be one that an earlier click has brought up.
    /// </summary>
    static void Use(string screen, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            Click($"{screen}/{button}");
            GameWorld.Run(seconds: 0.2);
        }
    }

    /// <summary>
    /// Selecting everything first makes the text replace the old content. It gets a frame of its
    /// own before Enter ends the input.
    /// </summary>
    static void Type(string field, string text)
    {
        At(field).Get<InputField>()!.SelectAll();
        Input.FeedText(text);
        GameWorld.RunFrames(1);
        Input.FeedKey(EKey.Enter, true);
        Input.FeedKey(EKey.Enter, false);
        GameWorld.RunFrames(2);
    }

    [Fact]
    public void The_wardrobe_dresses_the_figure_and_opens_again_as_it_was_left()
    {
        const string Panel = "WardrobeView/panel", StrawHat = "50001001", Kite = "50001006", Rooster = "50100001";
        const string Sunset = "10101901", Frost = "10101902", Wave = "80101001", Dance = "80101002";
        // The lobby appears, with the figure.
        GameWorld.Run(seconds: 1.5);
        Use("LobbyView/content/menu", "wardrobe");
        // The lobby's modes are hidden while the wardrobe is open and return when it closes.
        Assert.False(At("LobbyView/content/modes").Active);
        // Blanks at the ends and angle brackets are dropped, which leaves Mei. The second text has
        // nothing left after that, so it must not become the name.
        Type(Panel + "/name/field", " <Mei> ");
        Type(Panel + "/name/field", " <> ");
        // He deletes it letter by letter.
        At(Panel + "/name/field").Get<InputField>()!.Focus();
        foreach (var key in new[] { EKey.Backspace, EKey.Backspace, EKey.Backspace, EKey.Enter })
        {
            // Three times Backspace empties the field of Mei, and Enter then confirms nothing. The
            // name has to survive this as well. Each key is held for one frame, so that every
            // press counts separately.
            Input.FeedKey(key, true);
            GameWorld.RunFrames(1);
            Input.FeedKey(key, false);
            GameWorld.RunFrames(1);
        }
        Assert.Equal("Mei", TextAt("LobbyView/content/player/name"));

        Use(Panel, "sexes/she", "clothes/outfits/3", $"clothes/view/tiles/{Rooster}");
        Assert.Equal(Rooster, Chosen(Panel + "/clothes/view/tiles"));
        Use(Panel, $"clothes/view/tiles/{StrawHat}", $"clothes/view/tiles/{Kite}", $"clothes/view/tiles/{Kite}");
        // Kept to be compared with the same list once the wardrobe has been closed and opened
        // again.
        var worn = Chosen(Panel + "/clothes/view/tiles");
        Assert.Contains(StrawHat, worn);
        var emptyHands = Idle();
        Use(Panel, "tabs/skins", $"skins/view/tiles/{Sunset}", $"skins/view/tiles/{Frost}", $"skins/view/tiles/{Sunset}", $"skins/view/tiles/{Sunset}");
        // On the skins tab the figure stands in another idle clip than with empty hands, and
        // leaving the tab gives the first clip back.
        Assert.NotEqual(emptyHands, Idle());
        Use(Panel, "tabs/motions");
        Assert.Equal(emptyHands, Idle());
        // The take button on Wave changes whether that motion is taken; a click on the tile of
        // Dance does not.
        Use(Panel, $"motions/view/tiles/{Wave}/take", $"motions/view/tiles/{Dance}", "close");
        Assert.True(At("LobbyView/content/modes").Active);

        Use("LobbyView/content/menu", "wardrobe");
        Assert.Equal(("she", "3", worn, $"{Sunset} {Frost}"), (Chosen(Panel + "/sexes"), Chosen(Panel + "/clothes/outfits"), Chosen(Panel + "/clothes/view/tiles"), Chosen(Panel + "/skins/view/tiles")));
        // Lists the motions that are not taken. Wave alone shows that its mark went off and that
        // all others kept theirs.
        Assert.Equal(Wave, Names(Panel + "/motions/view/tiles", static tile => !tile.Find("take/chosen")!.Active));

        // The idle clips of all bodies in view, as one string. Bodies without such a clip give
        // null, which OfType leaves out.
        static string Idle() => string.Join(' ', Scenes.FindComponents<Animator>().Where(static body => body.SceneObject.ActiveInScene).Select(static body => body.GetClip("Idle")?.Name).OfType<string>());
    }

    [Fact]
    public void The_lobbys_figure_turns_round_and_mostly_shows_its_face()
    {
        var turntable = Scenes.FindObject("FigureStage")!.Find("turntable")!.Transform;
        // Against the camera's forward means from the figure towards the viewer, so a positive dot
        // product below is a visible face.
        var towards = -Scenes.FindObject("FigureStage")!.GetInChildren<Camera>()!.Transform.Forward;
        var seen = new List<bool>();
        for (var i = 0; i < 120; i++)
        {
            GameWorld.Run(seconds: 0.5);
            seen.Add(Vector3.Dot(towards, turntable.Forward) > 0);
        }
        // 120 looks at half a second each cover a minute. At least 80 faces is two thirds of the
        // time, and at most 118 makes sure that the back is seen too.
        Assert.InRange(seen.Count(static isFace => isFace), 80, 118);
    }

    [Fact]
    public void A_fourth_passive_skill_is_refused_until_another_makes_room()
    {
        const string Panel = "SkillsView/panel", Cards = Panel + "/passive/viewport/cards", QuickHands = "60121001", Medic = "60121003", SecondActive = "60201002";
        Use("LobbyView/content/menu", "skills");
        // Three passive skills are chosen from the start, so Medic would be the fourth: the choice
        // stays as it is and the count line explains why.
        var chosen = Chosen(Cards);
        Use(Cards, Medic);
        Assert.Equal((chosen, "3 at most: click one of yours to give it up"), (Chosen(Cards), TextAt(Panel + "/count")));
        Use(Panel, "slots/1");
        // Giving up the first slot moves the other two up, so the free place is the last one and
        // Medic lands there.
        Assert.Equal(["Hunter", "Gas mask", "Free"], Slots());
        Use(Cards, Medic);
        Use(Panel, $"active/{SecondActive}", "close");

        Use("LobbyView/content/menu", "skills");
        // The screen was closed and opened again, so these values come from what was kept and not
        // from the old view.
        Assert.Equal(["Hunter", "Gas mask", "Medic"], Slots());
        Assert.Equal((SecondActive, "Passive skills: 3 of 3 chosen"), (Chosen(Panel + "/active"), TextAt(Panel + "/count")));
        Assert.DoesNotContain(QuickHands, Chosen(Cards));

        // Slots are numbered from 1 in the scene.
        static IEnumerable<string> Slots() => Enumerable.Range(1, 3).Select(static place => TextAt($"{Panel}/slots/{place}/name"));
    }

    [Fact]
    public void A_search_waits_for_friends_with_the_same_code_until_it_is_sent_off_or_cancelled()
    {
        const string Mates = "LobbyView/content/team/mates", State = "MatchView/box/state", Sizes = "LobbyView/content/modes/Survival/teams";
        // From here Online.ask returns up to three values from replies[name], or nothing if there
        // is no entry. It also notes in declined what the latest Heartbeat carried.
        lua.Run(LobbyServer);
        // In a lobby of his own nobody else can give the code, so the line tells how to join
        // another one. With isOwn left out, the same line says that nobody has given it yet.
        LobbyAccess.Set("127.0.0.1", 0, isOwn: true);
        Type("LobbyView/content/team/code", "owls");
        Assert.Equal("To meet friends, start with --join HOST", TextAt(Mates));
        LobbyAccess.Set("", 0);
        Type("LobbyView/content/team/code", "crows");
        Assert.Equal("Nobody else has given this code yet", TextAt(Mates));
        Hear("""[{"Name":"Ann","Does":"rests","Match":"","Search":0},{"Name":"Bob","Does":"fights","Match":"","Search":0}]""");
        Assert.Equal("Ann is in the lobby\nBob is in a battle", TextAt(Mates));
        // With two friends in the team the size 11 is chosen; it falls back to 9 further down,
        // when the team is empty.
        Assert.Equal("11", Chosen(Sizes));
        // Without the lobby, he still has them.
        lua.Run("""Online.is_connected = false; LuaEventCenter.fire "LOBBY_LINK_CHANGE" """);
        // Losing the link clears the text about the friends but not the team itself, so the chosen
        // size stays.
        Assert.Equal(("11", ""), (Chosen(Sizes), TextAt(Mates)));
        lua.Run("""Online.is_connected = true; LuaEventCenter.fire "LOBBY_LINK_CHANGE" """);
        // One no is for both who wait for the same match.
        Hear("""[{"Name":"Ann","Does":"waits","Match":"1001-11","Search":3},{"Name":"Bob","Does":"waits","Match":"1001-11","Search":40}]""");
        // Ann and Bob wait for the same match, so one question stands for both. The refusal names
        // both searches, 3 and 40, and travels with the next heartbeat, which the 2.1 seconds
        // allow for.
        Use("MessageView/box/buttons", "cancel");
        GameWorld.Run(seconds: 2.1);
        Assert.Equal("3 40", lua.Run<string>("return declined"));

        // The same search is gone through twice and ends once by the player's button and once by
        // the server's timeout.
        foreach (var end in new[] { "cancel", "" })
        {
            // The first value of a reply is the message itself; the second holds extra facts, such
            // as who is still awaited.
            lua.Run("""
                replies.GetBattleDataInfo = { {} }
                replies.DoMatch = { { MatchRequestId = "1" } }
                replies.QueryMatch = { { MatchRequestId = "1" }, { Awaited = "Ann" } }
                """);
            Use("LobbyView/content/modes/Survival", "play");
            GameWorld.Run(seconds: 0.3);
            Assert.Equal("Waiting for Ann to press Play...", TextAt(State));
            // The lobby may know of her before the team's next look.
            Hear("[]");
            Assert.Equal("9", Chosen(Sizes)); // alone again, he faces no squads
            GameWorld.Run(seconds: 0.1);
            // The line for a player on his own stays empty, because the search still waits for
            // Ann.
            Assert.Equal("", TextAt("MatchView/box/alone"));
            foreach (var (state, text) in ((string, string)[])[("Busy", "Waiting for Ann, Bob to be free..."), ("Offline", "Ann, Bob went offline. Waiting a moment..."), ("Declined", "Ann, Bob said no this time")])
            {
                // The state's name becomes the key in the second value, so each of Busy, Offline
                // and Declined must find its own sentence. QueryMatch is asked again within the
                // 0.3 seconds.
                lua.Run($"replies.QueryMatch = {{ {{ MatchRequestId = '1' }}, {{ {state} = 'Ann, Bob' }} }}");
                GameWorld.Run(seconds: 0.3);
                Assert.Equal(text, TextAt(State));
            }
            // Sends the search off without the missing friends. Once the reply lists matched
            // players there is nothing left to send off, so the button disappears.
            Use("MatchView/box", "go");
            lua.Run("replies.QueryMatch = { { MatchRequestId = '1', MatchedPlayerIds = { 'local' } } }");
            GameWorld.Run(seconds: 0.3);
            Assert.Equal(("Getting the battle ready...", false), (TextAt(State), At("MatchView/box/go").Active));
            // MostBattles beside a finished match means that the battle has to wait for a free
            // place, and the text names the number.
            lua.Run("replies.QueryMatch = { { MatchRequestId = '1', MatchedPlayerIds = { 'local' } }, { MostBattles = '4' } }");
            GameWorld.Run(seconds: 0.3);
            Assert.Equal("4 battles are on. Yours begins when one ends...", TextAt(State));
            if (end != "") Use("MatchView/box", end);
            else lua.Run("replies.QueryMatch = { { Status = 'MATCH_TIMEOUT' } }");
            GameWorld.Run(seconds: 0.5);
            // Both ends have to remove the view, or the next round would begin with the old one
            // still open.
            Assert.Null(Scenes.FindObject("Canvas/MatchView"));
        }
        // The last round ended by the timeout, which leaves a message behind. It is confirmed
        // before Play is pressed again.
        Assert.Equal(LanguageUtil.GetDescTextByKey(786), TextAt("MessageView/box/text"));
        Use("MessageView/box/buttons", "confirm");
        // The third value of a reply is a refusal, whose text is shown word for word.
        lua.Run("replies.DoMatch = { nil, nil, 'This lobby is full.' }");
        Use("LobbyView/content/modes/Survival", "play");
        GameWorld.Run(seconds: 0.5);
        Assert.Equal("This lobby is full.", TextAt("MessageView/box/text"));

        void Hear(string mates)
        {
            // The list goes into a Lua string with the brackets [=[ and ]=]. With plain double
            // brackets, the ] that ends the JSON would close the string one character too early.
            // The run afterwards is long enough for one heartbeat to fetch it.
            lua.Run($"replies.Heartbeat = {{ {{}}, {{ Team = [=[{mates}]=] }} }}");
            GameWorld.Run(seconds: 2.1);
        }
    }

    [Fact]
    public void A_name_from_the_players_other_window_outlasts_a_click_into_the_field()
    {
        Use("LobbyView/content/menu", "wardrobe");
        var field = At("WardrobeView/panel/name/field").Get<InputField>()!;
        // The field has the focus but nothing is typed. Leaving it must not write the old name
        // back over the new one.
        field.Focus();
        lua.Run("require('Profile').rename 'Bea'");
        field.Unfocus();
        Assert.Equal(("Bea", "Bea"), (field.Text, TextAt("LobbyView/content/player/name")));
    }

    /// <summary>Ten friends behind one address would soon have tried too many.</summary>
    [Fact]
    public void The_lobby_hears_a_team_code_when_it_is_whole()
    {
        lua.Run(LobbyServer);
        // Wraps the ask of LobbyServer, so replies still work, and notes the team code of each
        // heartbeat that carries one.
        lua.Run("""
            codes = ""
            local ask = Online.ask
            function Online.ask(name, message, options)
                if name == "Heartbeat" and options.TeamCode ~= "" then codes = codes .. options.TeamCode .. " " end
                return ask(name, message, options)
            end
            """);
        At("LobbyView/content/team/code").Get<InputField>()!.Focus();
        // Each letter comes 0.7 seconds after the one before, without Enter. Four of them take 2.8
        // seconds, time enough for a heartbeat to fall in between.
        foreach (var letter in "owls")
        {
            Input.FeedText($"{letter}");
            GameWorld.Run(seconds: 0.7);
        }
        GameWorld.Run(seconds: 1.5);
        // One entry only: neither a part such as "ow" nor the whole code a second time.
        Assert.Equal("owls ", lua.Run<string>("return codes"));
    }

    [Fact]
    public void Who_loses_his_line_for_a_moment_is_back_in_the_search_of_his_friends()
    {
        lua.Run(LobbyServer);
        lua.Run("""
            replies.GetBattleDataInfo = { {} }
            replies.DoMatch = { { MatchRequestId = "1" } }
            replies.QueryMatch = { { MatchRequestId = "1" }, { Awaited = "Ann" } }
            """);
        Use("LobbyView/content/modes/Survival", "play");
        GameWorld.Run(seconds: 0.3);
        // The link drops and QueryMatch has no answer any more, while the view stays open and says
        // that it is connecting.
        lua.Run("Online.is_connected, replies.QueryMatch = false, nil");
        GameWorld.Run(seconds: 2);
        Assert.Equal("Connecting...", TextAt("MatchView/box/state"));
        // The lobby has taken him out of the queue, and takes him in again.
        lua.Run("""
            local ask = Online.ask
            function Online.ask(name, message, ...)
                if name == "QueryMatch" and message.MatchRequestId == "1" then return { Status = "MATCH_CANCELED" } end
                return ask(name, message, ...)
            end
            Online.is_connected = true
            replies.DoMatch = { { MatchRequestId = "2" } }
            replies.QueryMatch = { { MatchRequestId = "2" }, { Awaited = "Bob" } }
            """);
        // Request 1 is now answered as cancelled, so the name Bob can only come from request 2.
        // Seeing it proves that the search was made anew without a click.
        GameWorld.Run(seconds: 1);
        Assert.Equal("Waiting for Bob to press Play...", TextAt("MatchView/box/state"));
        Use("MatchView/box", "cancel");
    }

    [Fact]
    public void Whose_line_stays_away_reads_it_and_is_asked_again_by_the_friend_who_waits()
    {
        // Ann waits in a search of her own. Firing TEAM_CHANGE makes the screens look at the team
        // and put her question.
        const string Invite = "Team.mates = { { Name = 'Ann', Match = '1001-10', Search = 1 } } LuaEventCenter.fire 'TEAM_CHANGE'", Box = "MessageView/box/";
        lua.Run(LobbyServer);
        // With two dollar signs only doubled braces insert a value, so the single ones remain Lua
        // tables.
        lua.Run($$"""
            replies.GetBattleDataInfo = { {} }
            replies.DoMatch = { { MatchRequestId = "1" } }
            replies.QueryMatch = { { MatchRequestId = "1" } }
            {{Invite}}
            """);
        Use(Box + "buttons", "confirm");
        GameWorld.Run(seconds: 0.5);
        Assert.NotNull(Scenes.FindObject("Canvas/MatchView"));
        // With comes_back returning nothing, the search does not go on waiting for the link but
        // ends with a message.
        lua.Run("function Online.comes_back() end Online.is_connected, replies.QueryMatch = false, nil");
        GameWorld.Run(seconds: 1);
        Assert.StartsWith("The lobby can’t be reached", TextAt(Box + "text"));
        Use(Box + "buttons", "confirm");
        // The invitation is the same as before, down to its search number. Having said yes to it
        // once must not keep the question from being put again.
        lua.Run("Online.is_connected = true " + Invite);
        GameWorld.Run(seconds: 0.5);
        Assert.StartsWith("Ann wants to play", TextAt(Box + "text"));
    }

    [Fact]
    public void Who_presses_Play_on_a_line_that_is_silent_searches_as_soon_as_it_is_back()
    {
        lua.Run(LobbyServer);
        // A request without an entry in replies now marks the link as down. GetBattleDataInfo has
        // none yet, so pressing Play runs into the silent line.
        lua.Run("""
            replies.DoMatch = { { MatchRequestId = "1" } }
            replies.QueryMatch = { { MatchRequestId = "1" }, { Awaited = "Ann" } }
            local ask = Online.ask
            function Online.ask(name, ...)
                if not replies[name] then Online.is_connected = false end
                return ask(name, ...)
            end
            """);
        Use("LobbyView/content/modes/Survival", "play");
        GameWorld.Run(seconds: 1);
        // The link and the missing answer return together. Play is not pressed again, so the
        // search has to go on from the first click.
        lua.Run("Online.is_connected, replies.GetBattleDataInfo = true, { {} }");
        GameWorld.Run(seconds: 1);
        Assert.Equal("Waiting for Ann to press Play...", TextAt("MatchView/box/state"));
        Use("MatchView/box", "cancel");
    }

    [Fact]
    public void The_result_tells_the_story_and_lets_confetti_fall_on_the_winner_alone()
    {
        const string Box = "ResultView/box/";
        Show(rank: 1, friends: "");
        // From 1000 to 1314 are 314 seconds, shown as 5:14. A quantity of 1 is not written out.
        // The killer is handed over here too, but a winner's story leaves him out.
        Assert.Equal(("You won!", "of 12 players  ·  you lasted 5:14", "Your finds: 3 × Wood, Old watch"), (TextAt(Box + "title"), TextAt(Box + "story"), TextAt(Box + "found")));
        var scrap = At("ResultView/confetti").Transform.Children.First(static scrap => scrap.SceneObject.Active);
        // A Vector3 is a value, so this copy keeps the old height while the scrap moves on.
        var before = scrap.Position;
        GameWorld.RunFrames(5);
        Assert.True(scrap.Position.Y < before.Y);
        Use("ResultView/box", "back");

        // The friend's end at 1400 lies after the player's own at 1314, and it is an end: the
        // place is final. An end of 0 means that the friend is still fighting.
        Show(rank: 3, friends: FriendUntil(1400));
        Assert.Equal(("Place 3", "of 12 teams  ·  Crow got you with Skylark  ·  you lasted 5:14"), (TextAt(Box + "title"), TextAt(Box + "story")));
        Assert.Equal((false, "Ann", "So close!"), (At("ResultView/confetti").Active, TextAt(Box + "team/lines/7/name"), TextAt(Box + "remark")));
        // It ends a line of the chat that he has written as the battle ended.
        Input.FeedKey(EKey.Enter, true);
        GameWorld.RunFrames(1);
        Input.FeedKey(EKey.Enter, false);
        GameWorld.RunFrames(1);
        // Comparing with true gives a boolean even while plays_again is still nil. Enter alone
        // must not start the next battle; only the click below does.
        Assert.False(lua.Run<bool>("return plays_again == true"));
        Use("ResultView/box", "again");
        Assert.True(lua.Run<bool>("return plays_again"));

        // He has left before his friend was dead, so the place is not their last.
        Show(rank: 3, friends: FriendUntil(0));
        Assert.Equal("Your team fights on", TextAt(Box + "remark"));

        // The last place of three is close to nothing, though he has fought.
        Show(rank: 3, friends: "", teams: 3, killer: "{ name = 'The poison got you' }");
        // Place 3 of 12 counts as close, place 3 of 3 is the last. A killer without a weapon is
        // shown by his name alone, so a whole sentence can stand there.
        Assert.Equal(("Well fought", "of 3 teams  ·  The poison got you  ·  you lasted 5:14"), (TextAt(Box + "remark"), TextAt(Box + "story")));

        // Begins with a comma, because the text is put behind me in the list of players.
        static string FriendUntil(int end) => $", {{ PlayerId = '7', EndTime = '{end}', BattleData = {{ KillNum = 1, HurtVal = 90, HeadShotCount = 0 }} }}";

        void Show(int rank, string friends, int teams = 12, string killer = "{ name = 'Crow', weapon = 'Skylark' }")
        {
            // The story counts players when there are as many as teams (12 and 12), and teams
            // otherwise (24 in 12, or 12 in 3). The replaced result function returns rank, own
            // record, summary and number of teams.
            lua.Run($$"""
                local me = {
                    PlayerId = "local", BeginTime = "1000", EndTime = "1314", BattleData = { KillNum = 4, HurtVal = 512, HeadShotCount = 2 },
                    SummaryRewards = { { PropsId = 60400001, Quantity = 3 }, { PropsId = 60500002, Quantity = 1 } },
                }
                local summary = {
                    RoundPlayerCount = {{(friends == "" ? 12 : 24)}}, BattleSummary = { Rank = {{rank}}, Players = { me {{friends}} } },
                    PlayerInfo = { { Player = { UID = "7", RoleName = "Ann" } } },
                }
                require("Matching").result = function() return {{rank}}, me, summary, {{teams}} end
                ViewHelper.showView(ViewType.ResultView, Configs.BattleModel[1001], "round", function() plays_again = true end, {{killer}})
                """);
            GameWorld.Run(seconds: 1.2);
        }
    }

    [Fact]
    public void Every_setting_is_shown_as_it_was_left()
    {
        const string Pages = "SettingView/panel/pages", Rows = "SettingView/panel/rows/content";
        Use("LobbyView/content/menu", "settings");
        Type(Rows + "/shown/box", " <Ann> ");
        Assert.Equal("Ann", TextAt("LobbyView/content/player/name"));
        // Reads each page after its rows were changed. After closing and reopening, a second pass
        // that changes nothing has to give the same list.
        var left = ReadPages(change: true);
        Use("SettingView/panel", "close");
        Use("LobbyView/content/menu", "settings");
        Assert.Equal(left, ReadPages(change: false));

        static List<string> ReadPages(bool change)
        {
            var read = new List<string>();
            for (var page = 0; page < Shown(Pages).Count; page++)
            {
                Shown(Pages)[page].Get<Button>()!.Click();
                GameWorld.RunFrames(2);
                // A change may show the rows anew.
                for (var row = 0; change && row < Shown(Rows).Count; row++) Change(Shown(Rows)[row]);
                // Gives the rows time to show their new state before they are read.
                GameWorld.Run(seconds: 0.2);
                read.AddRange(Shown(Rows).Select(Read));
            }
            return read;
        }

        // A row has a switch, a bar or options, and what it lacks is passed over. A bar goes to a
        // quarter of its range, so one from 0 to 100 would stand at 25; among options the last is
        // taken.
        static void Change(SceneObject row)
        {
            if (row.Get<Toggle>() is { } toggle) toggle.IsOn = !toggle.IsOn;
            if (row.Find("bar")?.Get<Slider>() is { } bar) bar.Value = bar.Min + (bar.Max - bar.Min) / 4;
            row.Find("options")?.Transform.Children[^1].Get<Button>()!.Click();
        }

        // The colour belongs to the reading, because it tells a marked text from the others.
        static string Read(SceneObject row) =>
            $"{row.Get<Toggle>()?.IsOn} {string.Join(' ', row.GetAllInChildren<Text>().Select(static text => (text.Value, text.Color == UiLook.Accent)))}";

        // Looks the list up anew at each call, so rows that a change has rebuilt are found again.
        static List<SceneObject> Shown(string list) => [.. At(list).Transform.Children.Select(static child => child.SceneObject).Where(static child => child.Active)];
    }
}
