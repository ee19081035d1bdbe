/*
 * Checks quick marks and chat phrases by driving the HUD as a player would, with keys, fingers and
 * mouse looks, while GameWorld.Run moves game time on. Tests of what the player himself sends
 * begin with LookingDown, whose listener on Events.Quick_Mark writes the ids into the sent list.
 * Tests of other players' marks fire Events.Transfer_Quick_Mark and read the marks from
 * recMarkPool. A few cases call the wheel and screen geometry directly, without a HUD.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Social;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class QuickMarkTests
{
    /// <summary>
    /// The net id under which marks of another player are relayed. Mate + 1 serves as a second
    /// sender, and no character is added for either of them.
    /// </summary>
    const uint Mate = 9000;

    /// <summary>
    /// Ids in the order in which they were sent. The listener in LookingDown fills the list, so it
    /// stays empty in a test that makes its own HudRig. xUnit makes a new instance for each case,
    /// so nothing carries over.
    /// </summary>
    readonly List<int> sent = [];

    /// <summary>
    /// The expected -1 means that no sector is chosen. On the mark wheel (40, 10) is 41.2 from the
    /// middle and too near, while (45, 5) at 45.3 gives sector 0 and (45, -5) gives 7, so the
    /// numbering wraps round at the positive X axis. Distance alone is not enough: (0, 90) still
    /// gives -1. The phrase wheel has a smaller middle, as 26.5 is too near and 28.4 chooses.
    /// </summary>
    [Theory]
    [InlineData(true, 40, 10, -1), InlineData(true, 45, 5, 0), InlineData(true, 45, -5, 7), InlineData(true, -5, 60, 2), InlineData(true, 0, 90, -1)]
    [InlineData(false, 26, 5, -1), InlineData(false, 28, -5, 0), InlineData(false, 30, 30, 1)]
    public void A_drag_chooses_a_sector_once_it_has_left_the_middle(bool isMarkWheel, float x, float y, int sector) =>
        Assert.Equal(sector, (isMarkWheel ? WheelShape.Marks : WheelShape.Phrases).SectorAt(new(x, y)));

    /// <summary>
    /// Straight behind, at 180 degrees, the mark is at 1170. At 135 degrees it lies 585 to either
    /// side, which is 13 pixels a degree. By that rule 91 degrees would give 1170 + 89 * 13 = 2327,
    /// but 2250 is expected, because the mark stops short of the screen's edge.
    /// </summary>
    [Theory, InlineData(180, true, 1170), InlineData(135, true, 1755), InlineData(135, false, 585), InlineData(91, true, 2250)]
    public void What_lies_behind_is_on_the_bottom_edge(float angle, bool isRight, float x) =>
        Assert.Equal(new(x, 0), ScreenMark.Behind(angle, isRight, Canvas.DesignSize).Pixel);

    [Theory, InlineData(1280, 720), InlineData(1920, 1080), InlineData(3840, 2160)]
    public void A_mark_at_the_edge_is_whole_on_every_screen(int width, int height)
    {
        Screen.Resize(width, height);
        var camera = new SceneObject("camera").Add<Camera>();
        // The spot is far to the left and high up, so the bounds that matter are the lowest X and
        // the highest Y. A mark is placed by the middle of its bottom side: it needs half its
        // width to the left and its whole height above.
        var place = HudTile.PlaceMark(ScreenMark.Of(new(-90, 90, 10), new(-90, 90, 10), camera).Pixel);
        Assert.InRange(place.X, HudTile.MarkHalfWidth, Canvas.Size.X);
        Assert.InRange(place.Y, 0, Canvas.Size.Y - HudTile.MarkHeight);
    }

    [Fact]
    public void A_mate_behind_the_player_whom_his_camera_sees_has_his_mark_above_him()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        // The camera stands at the origin, four metres behind the player. A mate at Z = 3 is
        // behind the player but before the camera, so his mark is over him. At Z = -1 he is behind
        // both, and the mark goes to the edge.
        var player = Vector3.UnitZ * 4;
        bool IsAtEdge(Vector3 mate) => ScreenMark.Of(mate, mate - player, camera).IsAtEdge;
        Assert.False(IsAtEdge(new(1, 0, 3)));
        Assert.True(IsAtEdge(new(1, 0, -1)));
    }

    [Fact]
    public void A_tap_marks_after_half_a_second_two_mark_an_enemy_and_a_long_press_nothing()
    {
        var hud = LookingDown();
        var finger = new KeyPointer(20);
        finger.Tap(hud["markBgBtn"]);
        // A single tap has to wait, since a second one would turn it into an enemy mark. After 0.4
        // seconds nothing is sent yet, and after 0.6 the plain mark is.
        GameWorld.Run(seconds: 0.4);
        Assert.Empty(sent);
        GameWorld.Run(seconds: 0.2);

        finger.Tap(hud["markBgBtn"]);
        GameWorld.Run(seconds: 0.1);
        finger.Tap(hud["markBgBtn"]);
        GameWorld.Run(seconds: 1);

        // A press of 0.6 seconds opens the wheel. The finger lifts without having moved, so no
        // sector is chosen, and the press does not count as a tap either.
        finger.Press(hud["markBgBtn"]);
        GameWorld.Run(seconds: 0.6);
        Assert.True(hud.Shows("chainWheel/recMarkBg"));
        finger.Release();
        GameWorld.Run(seconds: 1);
        Assert.Equal([QuickTags.Place, QuickTags.Enemy], sent);
        // The enemy's mark has ended the plain one on its spot.
        Assert.Single(hud.ShownChildren("recMarkPool"));
    }

    /// <summary>The mouse may have moved on since.</summary>
    [Fact]
    public void Two_clicks_say_that_an_enemy_is_there_and_nothing_else_and_one_marks_what_it_pointed_at()
    {
        var hud = LookingDown();
        // The clicks come 0.1 seconds apart and count as one double click. The second that follows
        // would bring out a plain mark if the first click were still waiting.
        for (var i = 0; i < 2; i++) HudRig.Tap(EKey.MouseMiddle, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Equal([QuickTags.Enemy], sent);
        HudRig.Tap(EKey.MouseMiddle, thenSeconds: 0.05);
        // The view swings up to the sky while the click still waits for a second one. The sky
        // takes no mark, so Place can only be sent if the spot was taken at the click and not at
        // the end of the wait.
        Input.FeedLook(new(0, 1200));
        GameWorld.Run(seconds: 0.5);
        Assert.Equal([QuickTags.Enemy, QuickTags.Place], sent);
    }

    [Fact]
    public void The_sky_takes_no_mark_but_hears_a_phrase()
    {
        var hud = LookingDown();
        Input.FeedLook(new(0, 1200));
        GameWorld.Run(seconds: 0.3);
        // The panel is called directly, so neither keys nor waiting play a part. The double click
        // and GoToMark need a place and are dropped, while NeedAmmo goes out without one.
        var panel = hud.Panel<CtrlUI_QuickMarkInfo>();
        panel.rayCastChcek(isDoubleClick: true, markId: -1);
        panel.rayCastChcek(isDoubleClick: false, QuickTags.GoToMark);
        panel.rayCastChcek(isDoubleClick: false, QuickTags.NeedAmmo);
        Assert.Equal([QuickTags.NeedAmmo], sent);
        Assert.Empty(hud.ShownChildren("recMarkPool"));
    }

    [Fact]
    public void A_place_too_far_away_is_refused_and_says_so()
    {
        var hud = LookingDown();
        // The ceiling gives the look upwards something to hit, 900 metres above. Without it this
        // would be the case of the open sky, and not that of a place out of range.
        var ceiling = new SceneObject("ceiling").Add<BoxCollider>();
        ceiling.Size = new(9000, 1, 9000);
        ceiling.Transform.Position = Vector3.UnitY * 900;
        Input.FeedLook(new(0, 1200));
        GameWorld.Run(seconds: 0.3);
        HudRig.Tap(EKey.MouseMiddle, thenSeconds: 1);
        // The refusal is compared by its language key, so the test holds whatever the wording of
        // that text is.
        Assert.Equal(LanguageUtil.GetDescTextByKey(311), HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
        Assert.Empty(hud.ShownChildren("recMarkPool"));
    }

    [Fact]
    public void An_item_under_the_crosshair_is_marked_as_itself()
    {
        var hud = LookingDown();
        // With automatic pick-up on, the item could go into the bag before it is marked.
        BagModel.Instance.SetAutoPickBoo(false);
        hud.Player.SyncNetComp.TestCreateItem(HudRig.Skylark);
        GameWorld.RunFrames(3);
        // The created item is not returned, so it is looked up among the net ids 1 to 1000. Last
        // takes the one with the highest id, which relies on new objects getting higher ids than
        // older ones and on none going beyond 1000.
        var item = Enumerable.Range(1, 1000).Select(static id => BattleHelper.GetNetWorkIdentityComp<Item>((uint)id)).OfType<Item>().Last();
        // The item is moved to the point that the crosshair meets on the ground. That point is
        // null when nothing is hit, so this needs the downward view from LookingDown.
        item.Transform.Position = BattleTalkModel.Instance.GetHidPos()!.Value;
        GameWorld.Run(seconds: 1);
        HudRig.Tap(EKey.MouseMiddle, thenSeconds: 0.4);
        // The id that goes out is the item's own and not QuickTags.Place, which a click on bare
        // ground sends.
        Assert.Equal([HudRig.Skylark], sent);
        Assert.Single(hud.ShownChildren("BattleMap/littleMap/recLittleMap/map/recQuickMark"));
        // His mates' clients show a mark of this kind, and a click on its line in the chat shows it again.
        var line = Assert.Single(BattleTalkModel.Instance.GetHistoryInfoList());
        Assert.Equal((TalkInfoType.TeamMark, HudRig.Skylark), (line.m_Type, line.m_ItemId));

        // The chat offers to say where it is.
        HudRig.Tap(EKey.Enter, thenSeconds: 1);
        Assert.Contains("Here is Skylark!", hud.ShownChildren("TalkSubView/MsgScrollView/Viewport/content").Select(static row => ChatText.WithoutTags(row.Node<Text>("Text").Value)));
    }

    /// <summary>At the window's side the picture would be lost, and a pin stands for it.</summary>
    [Theory]
    [InlineData(60400001, "wood"), InlineData(50001001, "straw_hat")]
    [InlineData(QuickTags.Airdrop, "drop"), InlineData(QuickTags.DeathBox, "hezi")]
    public void A_mates_mark_shows_the_thing_itself_while_one_looks_at_it(int thing, string picture)
    {
        var hud = new HudRig();
        // The mark is relayed as if a mate had set it, 30 metres straight ahead, so it starts in
        // the middle of the view.
        EventCenter.fire(Events.Transfer_Quick_Mark, Mate, thing, hud.Player.Transform.Position + hud.Player.Transform.Forward * 30, true);
        // The turns add up: the mark is first ahead, then out of view at the side, then ahead
        // again. The last step shows that the pin gives way to the picture once more.
        foreach (var (turn, shown) in new[] { (0, picture), (450, "hezi on wuping"), (-450, picture) })
        {
            Input.FeedLook(new(turn, 0));
            GameWorld.Run(seconds: 0.5);
            var (frame, icon) = (Read("Panel/imgBg"), Read("Panel/imgBg/imgMark"));
            // The frame toumingquan goes with the picture itself, so only the icon's name is
            // compared then. Any other frame is named too. That tells the pin from a death box,
            // whose own picture is also hezi.
            Assert.Equal(shown, frame == "toumingquan" ? icon : $"{icon} on {frame}");
            var (room, size) = (Part("Panel/imgBg").Rect.Size, Part("Panel/imgBg/imgMark").Rect.Size);
            // The picture must fit into its frame in both directions and still fill more than half
            // of its width, so neither an overflowing nor a tiny one passes.
            Assert.True(size.X <= room.X && size.Y <= room.Y && size.X > room.X / 2, $"{size} in {room}");
        }

        // Each reading also checks that there is just one mark in the pool.
        Image Part(string path) => Assert.Single(hud.ShownChildren("recMarkPool")).Node<Image>(path);
        string Read(string path) => Part(path).Sprite!.Name;
    }

    [Fact]
    public void Each_player_has_so_many_marks_within_800_metres_until_their_time_is_up()
    {
        var hud = new HudRig();
        // A player may have three marks. The fourth, at 800.9 metres, replaces the first at 10.5
        // and appears in its place in the list, while the one at 801.1 is too far and changes
        // nothing.
        foreach (var metres in new[] { 10.5f, 20.5f, 30.5f, 800.9f, 801.1f }) Relay(Mate, metres);
        Relay(Mate + 1, 50.5f);
        // A relayed mark that carries the player's own id is not shown, so 60m is missing below.
        Relay(hud.Player.NetId, 60.5f);
        // Distances lose their fraction: 800.9 reads 800m and 20.5 reads 20m. The limit of three
        // counts for each sender, so the second mate's 50m stands beside the first one's three.
        Assert.Equal(["800m", "20m", "30m", "50m"], hud.ShownChildren("recMarkPool").Select(static mark => mark.GetInChildren<Text>()!.Value));
        // A mark of somebody else that is too far away is dropped without a message, unlike the
        // player's own.
        Assert.Null(HudRig.FindView("FlowMsgView"));
        GameWorld.Run(seconds: Configs.QuickTag[QuickTags.Enemy].Time);
        Assert.Empty(hud.ShownChildren("recMarkPool"));

        void Relay(uint player, float metres)
        {
            EventCenter.fire(Events.Transfer_Quick_Mark, player, QuickTags.Enemy, hud.Player.Transform.Position + Vector3.UnitZ * metres, false);
            // Each mark is given its frames before the next arrives, so that they are taken up one
            // by one.
            GameWorld.RunFrames(2);
        }
    }

    [Fact]
    public void What_was_marked_before_the_battle_is_gone_when_it_begins()
    {
        var hud = LookingDown();
        // A double click with no id from the wheel marks an enemy, which has the picture gantanhao
        // on the little map.
        hud.Panel<CtrlUI_QuickMarkInfo>().rayCastChcek(isDoubleClick: true, markId: -1);
        GameWorld.RunFrames(2);
        Assert.Single(hud.ShownChildren("recMarkPool"));
        Assert.Equal("gantanhao", Assert.Single(hud.ShownChildren("BattleMap/littleMap/recLittleMap/map/recQuickMark")).Node<Image>("Panel/imgBg/imgMark").Sprite!.Name);
        // Only the event is fired, with the old state before the new one. The marks must go from
        // the pool and from the little map, which are checked separately.
        EventCenter.fire(Events.ROOM_STATE_CHANGE, eGameState.GameStatePreBattle, eGameState.GameStateBattle);
        GameWorld.RunFrames(2);
        Assert.Empty(hud.ShownChildren("recMarkPool"));
        Assert.Empty(hud.ShownChildren("BattleMap/littleMap/recLittleMap/map/recQuickMark"));
    }

    [Fact]
    public void Death_takes_the_buttons_and_rebirth_brings_them_back()
    {
        var hud = new HudRig();
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        // Neither button may be left: one that still shows is enough to fail.
        Assert.False(hud.Shows("markBgBtn") || hud.Shows("chatBgBtn"));
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_REBORN);
        Assert.True(hud.Shows("markBgBtn") && hud.Shows("chatBgBtn"));
    }

    [Fact]
    public void A_held_key_opens_a_wheel_and_what_the_mouse_chose_is_said_at_the_release()
    {
        var hud = LookingDown();
        // Each key is held three times: with the mouse moved one way, the opposite way, and not at
        // all. The last adds no id, so two keys with three ways each send only four.
        foreach (var (key, wheel) in new[] { (EKey.MouseMiddle, "recMarkBg"), (EKey.T, "recChatBg") })
            foreach (var way in new Vector2[] { new(60, -25), new(-60, 25), default })
            {
                HudRig.Hold(key);
                GameWorld.Run(seconds: 0.3);
                Input.FeedLook(way);
                GameWorld.Run(seconds: 0.2);
                Assert.Equal(wheel, Assert.Single(hud.ShownChildren("chainWheel")).Name);
                // The choice is made at the release. Until then the wheel stays open, and 0.2
                // seconds later it is closed.
                HudRig.Hold(key, isDown: false);
                GameWorld.Run(seconds: 0.2);
                Assert.Empty(hud.ShownChildren("chainWheel"));
            }
        // The first two ids come from the wheel of the middle mouse button, the last two from that
        // of T, each in the order of the moves (60, -25) and (-60, 25).
        Assert.Equal([80601010, 80601006, 80602001, 80602005], sent);
        // Two of them mark a place, and a click on their lines in the chat shows it again.
        Assert.Equal(
            [TalkInfoType.TeamNormal, TalkInfoType.TeamMark, TalkInfoType.TeamMark, TalkInfoType.TeamNormal],
            BattleTalkModel.Instance.GetHistoryInfoList().Select(static line => line.m_Type));
    }

    [Theory, InlineData("markBgBtn", "mark", "recMarkBg/img"), InlineData("chatBgBtn", "chat2", "recChatBg/text")]
    public void The_knob_of_a_wheel_follows_the_finger_and_one_choice_stands_out(string button, string knob, string choices)
    {
        var hud = LookingDown();
        HudRig.SwitchTouchControlsOn();
        var from = hud.PixelOf(button);
        // The place and size of the knob at rest are taken before the first touch, for comparison
        // during the drag and after the release.
        var (home, size) = (hud.PixelOf($"{button}/{knob}"), SizeOfKnob());
        // The second round shows that the first has left the knob and the wheel ready for use
        // again.
        for (var time = 0; time < 2; time++)
        {
            HudRig.Touch(0, from);
            List<string> chosen = [];
            foreach (var way in new Vector2[] { new(60, -25), new(-60, 25) })
            {
                HudRig.Touch(0, from + way);
                Assert.True(hud.Shows($"{button}/{knob}"));
                // The product of two unit vectors is 1 when they point the same way. The tolerance
                // of 0.05 allows about 18 degrees between the finger's way and the knob's.
                Assert.Equal(1, Vector2.Dot(Vector2.Normalize(way), Vector2.Normalize(hud.PixelOf($"{button}/{knob}") - home)), 0.05f);
                Assert.Equal(size, SizeOfKnob(), 0.01f);
                var large = Assert.Single(hud.ShownChildren("chainWheel/" + choices), static choice => choice.Transform.LocalScale.X > 1);
                // The enlarged choice and the one in the accent colour must be the same object,
                // and there may be only one of each.
                Assert.Same(large, Assert.Single(hud.ShownChildren("chainWheel/" + choices), static choice => choice.GetInChildren<Text>()!.Color == UiLook.Accent));
                chosen.Add(large.Name);
            }
            Assert.Equal(2, chosen.Distinct().Count());
            // The finger goes back to the middle before it lifts, so the knob is released with no
            // sector chosen.
            HudRig.Touch(0, from);
            HudRig.Touch(0, from, isDown: false);
            Assert.Equal(home, hud.PixelOf($"{button}/{knob}"));
        }

        // The knob is a child of the button, so its size on the screen is the product of both
        // scales. It must stay the same even if the button itself is scaled.
        float SizeOfKnob() => hud[button].Transform.LocalScale.X * hud[$"{button}/{knob}"].Transform.LocalScale.X;
    }

    [Fact]
    public void A_wheel_that_Escape_closes_says_nothing_and_the_next_one_opens()
    {
        var hud = LookingDown();
        // T comes twice in a row, which shows that a wheel closed by Escape can be opened again
        // with the same key.
        foreach (var key in new[] { EKey.MouseMiddle, EKey.T, EKey.T })
        {
            HudRig.Hold(key);
            GameWorld.Run(seconds: 0.3);
            Input.FeedLook(new(60, -25));
            GameWorld.Run(seconds: 0.2);
            Assert.Single(hud.ShownChildren("chainWheel"));
            HudRig.Tap(EKey.Escape);
            Assert.Empty(hud.ShownChildren("chainWheel"));
            // The key is released only after Escape has closed the wheel. That release must
            // neither say the chosen sector nor count as a tap, and 0.6 seconds are enough for a
            // waiting tap to be sent.
            HudRig.Hold(key, isDown: false);
            GameWorld.Run(seconds: 0.6);
        }
        Assert.Empty(sent);
    }

    /// <summary>
    /// Sets the player on a fixed spot with the crosshair on the ground near him, so that a click
    /// has a place to mark. The second of game time lets the placing and the look take effect
    /// before a test acts.
    /// </summary>
    HudRig LookingDown()
    {
        var hud = new HudRig();
        // Only the id is kept of the event's four arguments. The listener has to be there before
        // the test marks anything, or that mark would be missing from the list.
        EventCenter.register(Events.Quick_Mark, (_, id, _, _) => sent.Add(id));
        hud.Battle.Place(hud.Player, new(96, 0, 34));
        Input.FeedLook(new(0, -250));
        GameWorld.Run(seconds: 1);
        return hud;
    }
}
