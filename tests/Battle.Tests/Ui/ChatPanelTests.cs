using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Social;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class ChatPanelTests
{
    const string Panel = "TalkSubView", Rows = Panel + "/MsgScrollView/Viewport/content", Strip = "TalkShowView/ShowBox";

    readonly HudRig hud = new();

    List<string> Texts(string list) =>
        [.. hud.ShownChildren(list).OrderByDescending(static row => row.Transform.Position.Y).Select(static row => row.Node<Text>("Text").Value)];

    List<string> Lines(string list) => Texts(list).ConvertAll(ChatText.WithoutTags);

    void Click(string path) => Click(hud[path]);

    void ClickRow(string text) => Click(hud.ShownChildren(Rows).First(row => row.Node<Text>("Text").Value.Contains(text)));

    static void Click(SceneObject control)
    {
        Assert.True(new KeyPointer(0).Tap(control));
        GameWorld.RunFrames(3);
    }

    void Receive(string text)
    {
        EventCenter.fire(Events.CLIENT_RECEIVE_TEAM_MSG, new BattleTalkInfo { m_Type = TalkInfoType.TeamNormal, m_PlayerNetId = hud.Player.NetId, m_Content = text });
        GameWorld.RunFrames(2);
    }

    [Fact]
    public void A_typed_line_moves_nobody_is_sent_filtered_and_lets_the_next_wait_for_two_seconds()
    {
        HudRig.Tap(EKey.Enter);
        HudRig.Hold(EKey.W);
        Assert.InRange(hud.MetresIn(0.5), 0, 0.01f);
        HudRig.Hold(EKey.W, isDown: false);

        Input.FeedText("oh sh<b>it 你好");
        HudRig.Tap(EKey.Enter);
        Assert.Equal(["Me：oh **** 你好"], Lines(Strip));
        Assert.True(Input.IsMouseCaptured);

        HudRig.Tap(EKey.Enter, thenSeconds: 1);
        Assert.Equal((true, "1s"), (hud.Shows(Panel), hud.Text("chatBgBtn/Mask/Text")));
        Assert.Equal(0.5f, hud["chatBgBtn/Mask"].Get<Image>()!.Fill, 0.1f);
        Input.FeedText("coming");
        HudRig.Tap(EKey.Enter);
        Assert.Equal((false, 1), (hud.Shows(Panel), Lines(Strip).Count));
        GameWorld.Run(seconds: 1);
        Assert.Equal(["Me：oh **** 你好", "Me：coming"], Lines(Strip));
        GameWorld.Run(seconds: 2);
        Assert.False(hud.Shows("chatBgBtn/Mask"));
    }

    [Theory, InlineData(1, "Me"), InlineData(2, "Team")]
    public void It_says_who_reads_the_line(int teamSize, string reader)
    {
        hud.Battle.Leave();
        var battle = new HudRig(TestBattle.Survival(teamSize));
        HudRig.Tap(EKey.Enter);
        Assert.All(["SendMsg/BackBtn/TeamTxt", "Tab/HistoryTalk/Label"], path => Assert.Equal(reader, battle.Text($"{Panel}/{path}")));
    }

    [Fact]
    public void Letters_that_follow_Enter_within_one_frame_go_into_the_line()
    {
        Input.FeedKey(EKey.Enter, isDown: true);
        foreach (var key in (EKey[])[EKey.C, EKey.M])
        {
            Input.FeedKey(key, isDown: true);
            Input.FeedText($"{key}");
        }
        GameWorld.RunFrames(3);
        foreach (var key in (EKey[])[EKey.C, EKey.M, EKey.Enter]) Input.FeedKey(key, isDown: false);
        HudRig.Tap(EKey.Enter, thenSeconds: 0.5);
        Assert.Equal(eActorState.Stand, hud.Actor.PoseState);
        Assert.Equal(["Me：CM"], Lines(Strip));
    }

    [Fact]
    public void Enter_leaves_the_gestures_for_the_chat()
    {
        foreach (var isOpen in new[] { true, false, true })
        {
            HudRig.Tap(EKey.J);
            Assert.Equal((isOpen, isOpen ? "Image2" : "Image1"), (HudRig.FindView("BattleMotionShowView") != null, Look()));
        }
        HudRig.Tap(EKey.Enter);
        Input.FeedText("hi");
        HudRig.Tap(EKey.Enter);
        Assert.Equal(["Me：hi"], Lines(Strip));
        Assert.Equal((null, "Image1"), (HudRig.FindView("BattleMotionShowView"), Look()));

        string Look() => Assert.Single(hud.ShownChildren("MotionShowBtn"), static look => look.Name.StartsWith("Image", StringComparison.Ordinal)).Name;
    }

    [Fact]
    public void The_open_panel_lies_over_a_hint()
    {
        var layers = hud[Panel].Parent!.Transform.Children.Select(static child => child.SceneObject.Name).ToList();
        Assert.True(layers.IndexOf(Panel) > layers.IndexOf("recGuide"));
    }

    [Fact]
    public void An_empty_line_Escape_and_death_close_it_and_one_press_opens_it_again()
    {
        Action[] ways =
        [
            static () => HudRig.Tap(EKey.Enter),
            static () => HudRig.Tap(EKey.Escape),
            static () =>
            {
                InputField.Focused!.Unfocus();
                GameWorld.RunFrames(2);
                HudRig.Tap(EKey.Escape);
            },
            () =>
            {
                // Whoever is writing may end his line.
                hud.Panel<CtrlUI_BattleTalkSubView>().onLocalPlayerDied();
                Assert.True(hud.Shows(Panel));
                InputField.Focused!.Unfocus();
                hud.Panel<CtrlUI_BattleTalkSubView>().onLocalPlayerDied();
            },
        ];
        foreach (var close in ways)
        {
            HudRig.Tap(EKey.Enter);
            Assert.Equal((true, 0), (hud.Shows(Panel), hud["KeyLegend"].Transform.LocalScale.X));
            close();
            GameWorld.RunFrames(3);
            Assert.Equal((false, false, 1, true), (hud.Shows(Panel), hud.Shows("chatBgBtn/Close"), hud["KeyLegend"].Transform.LocalScale.X, Input.IsMouseCaptured));
        }
        Assert.Empty(Lines(Strip));
    }

    [Fact]
    public void A_phrase_is_said_with_one_click_and_its_line_in_the_history_marks_the_place_again()
    {
        var marks = 0;
        EventCenter.register(Events.Transfer_Quick_Mark, (_, _, _, _) => marks++);
        Input.FeedLook(new(0, -400));
        GameWorld.Run(seconds: 0.3);
        HudRig.Tap(EKey.Enter);
        var phrase = Lines(Rows)[0];
        ClickRow(phrase);
        Assert.Equal([$"Me：{phrase}"], Lines(Strip));
        Assert.Equal((false, 0), (hud.Shows(Panel), marks));
        Assert.Single(hud.ShownChildren("recMarkPool"));

        GameWorld.Run(seconds: 2.1);
        HudRig.Tap(EKey.Enter);
        Assert.Equal(phrase, Lines(Rows)[0]);
        Click(Panel + "/Tab/HistoryTalk");
        Assert.Equal("HistoryTalk", Assert.Single(hud.ShownChildren(Panel + "/Tab"), static tab => tab.Find("Hight") is { Active: true }).Name);
        ClickRow(phrase);
        Assert.Equal(1, marks);
    }

    [Fact]
    public void A_click_on_a_mates_line_marks_again_what_he_has_found()
    {
        var find = new BattleTalkInfo { m_Type = TalkInfoType.TeamMark, m_PlayerNetId = 9000, m_ItemId = HudRig.Skylark, Position = hud.Player.Transform.Position + hud.Player.Transform.Forward * 30 };
        QuickTags.Translate(find);
        EventCenter.fire(Events.CLIENT_RECEIVE_TEAM_MSG, find);
        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/HistoryTalk");
        Assert.Equal(Lines(Strip), Lines(Rows));
        Assert.Empty(hud.ShownChildren("recMarkPool"));
        ClickRow("Skylark");
        Assert.Equal("skylark", Assert.Single(hud.ShownChildren("recMarkPool")).Node<Image>("Panel/imgBg/imgMark").Sprite!.Name);
    }

    [Fact]
    public void The_phrases_follow_a_change_of_language()
    {
        LanguageUtil.SetCurLanguage("简体中文");
        HudRig.Tap(EKey.Enter);
        Assert.DoesNotContain(Lines(Rows), static phrase => phrase.Any(char.IsAsciiLetter));
    }

    [Fact]
    public void The_history_follows_a_change_of_language_but_for_what_was_typed()
    {
        Receive("hello");
        var phrase = new BattleTalkInfo { m_Type = TalkInfoType.TeamNormal, m_PlayerNetId = hud.Player.NetId, m_MarkId = QuickTags.Item, m_ItemId = HudRig.Skylark };
        QuickTags.Translate(phrase);
        EventCenter.fire(Events.CLIENT_RECEIVE_TEAM_MSG, phrase);
        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/HistoryTalk");
        var english = Lines(Rows);
        LanguageUtil.SetCurLanguage("简体中文");
        GameWorld.RunFrames(2);
        Assert.Equal("我：hello", Lines(Rows)[0]);
        Assert.DoesNotContain(Lines(Rows)[1], char.IsAsciiLetter);
        LanguageUtil.SetCurLanguage("English");
        GameWorld.RunFrames(2);
        Assert.Equal(english, Lines(Rows));
    }

    [Fact]
    public void The_strip_keeps_four_lines_and_the_history_opens_at_its_end_and_stays_where_it_is()
    {
        for (var again = 0; again < 2; again++)
        {
            GameWorld.Run(seconds: 5);
            Assert.Empty(Lines(Strip));
            for (var i = 1; i <= 20; i++) Receive($"{i}");
            Assert.Equal(["Me：17", "Me：18", "Me：19", "Me：20"], Lines(Strip));
        }

        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/HistoryTalk");
        var shown = Lines(Rows);
        Assert.Equal("Me：20", shown[^1]);
        Receive("21");
        Assert.Equal(shown[0], Lines(Rows)[0]);
    }

    [Fact]
    public void A_hostile_line_stays_within_its_row()
    {
        Receive("<SIZE=900>a" + new string('\n', 50) + new string('毒', 10_000));
        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/HistoryTalk");
        var row = hud.ShownChildren(Rows).Single();
        Assert.InRange(row.Rect!.Height, row.Node<Text>("Text").PreferredHeight, hud[Panel + "/MsgScrollView"].Rect!.Height);
        Assert.InRange(hud.ShownChildren(Strip).Single().Rect!.Height, 0, hud[Strip].Rect!.Height / 4);
    }

    [Fact]
    public void A_friends_message_is_unread_until_its_tab_is_seen_and_can_be_answered()
    {
        var sent = new List<(string, string)>();
        EventCenter.register(Events.BATTLE_SEND_FRIEND_MSG, (uid, text) => sent.Add((uid, text)));
        EventCenter.fire(Events.BATTLE_RECEIVE_FRIEND_MSG, "7", "Pike", "hi");
        EventCenter.fire(Events.BATTLE_RECEIVE_FRIEND_MSG, LuaHelper.CallGetPlayerNetId(), "", "mine");
        Assert.Equal("2", hud.Text("chatBgBtn/redPointNode/imgBg/labNum"));

        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/FriendTalk");
        ClickRow("mine");
        Assert.Equal((false, false), (hud.Shows("chatBgBtn/redPointNode/imgBg"), hud.Shows(Panel + "/SendMsg")));
        ClickRow("Pike");
        Click(Panel + "/SendMsg/BackBtn");
        Assert.Equal((false, true), (hud.Shows(Panel + "/SendMsg"), hud.Shows(Panel + "/FriendToggle")));
        ClickRow("Pike");
        Input.FeedText("hello");
        HudRig.Tap(EKey.Enter);
        Assert.Equal([("7", "hello")], sent);
        Assert.True(hud.Shows(Panel));

        HudRig.Tap(EKey.Escape);
        HudRig.Tap(EKey.Enter);
        Input.FeedText("to the team");
        HudRig.Tap(EKey.Enter);
        Assert.Equal(["Me：to the team"], Lines(Strip));
    }

    [Fact]
    public void A_friends_message_between_battles_waits_for_the_next_and_one_against_the_switch_is_dropped()
    {
        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/FriendTalk");
        Click(Panel + "/FriendToggle/FriendMsgBtn");
        FromLobby("unwanted");
        Assert.Empty(Lines(Rows));

        hud.Battle.Leave();
        FromLobby("are you there?");
        _ = new HudRig();
        HudRig.Tap(EKey.Enter);
        Click(Panel + "/Tab/FriendTalk");
        Assert.Equal(["Pike:are you there?"], Lines(Rows));

        static void FromLobby(string text) =>
            LuaManager.instance!.lua!.Run($"LuaEventCenter.fire('LOBBY_CHAT_MESSAGE', {{ FromUserId = '7', MsgBody = '{text}' }}, 'Pike')");
    }

    [Fact]
    public void A_message_that_the_lobby_does_not_take_is_not_shown_as_sent()
    {
        EventCenter.fire(Events.BATTLE_SEND_FRIEND_MSG, "7", "hello", canIsTriggerLuaBoo: true);
        GameWorld.Run(seconds: 0.2);
        Assert.Equal("Your friend is not online", HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
        Assert.Empty(BattleTalkModel.Instance.GetFriendInfoList());
    }
}
