/*
 * Tests the editor in which the player arranges the HUD, where a mock stands for each control and
 * can be dragged, nudged, scaled and faded. A typical test opens the editor, works on mocks
 * through Drag, OnDown or the tools, closes it and compares pixel positions with the real HUD or
 * with the editor opened anew. In a battle, closing is enough for a change to take hold; in the
 * lobby, a change has to be saved with btnKeep. Layouts outlive a battle in the device's store,
 * which several tests use by leaving and starting again.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Ui;
using JsonNode = System.Text.Json.Nodes.JsonNode;

namespace Tavrin.Battle.Tests;

public sealed class HudEditorTests
{
    const string View = "ViewType.HudEditorView";

    /// <summary>
    /// The view is looked up on every access because tests close and reopen it. Root, Editor, Mock
    /// and Tool therefore work only while it is open.
    /// </summary>
    static SceneObject Root => HudRig.FindView("HudEditorView")!;
    static CustomBaseSetting Editor => Root.Get<CustomBaseSetting>()!;
    static CustomSettingData Data => CustomSettingData.Instance;

    /// <summary>The marker of the sprint zone is no control of the HUD.</summary>
    static IEnumerable<(string Mock, string Node)> Controls =>
        Data.dicRecNames.Where(static pair => pair.Key != "recSprintLeft").Select(static pair => (pair.Key, HudDesign.Nodes[pair.Value]));

    [Fact]
    public void Mocks_stand_on_their_controls_and_what_is_not_moved_keeps_its_anchor_in_every_window()
    {
        var hud = new HudRig();
        HudRig.SwitchTouchControlsOn();
        (int, int)[] windows = [(2560, 1080), (1024, 768), (1280, 720)];
        // ToDictionary runs at once, so the design is measured in each window before the editor is
        // first opened and can store anything.
        var designed = windows.ToDictionary(static window => window, window =>
        {
            Resize(window);
            return Controls.ToDictionary(static control => control.Node, control => hud.PixelOf(control.Node));
        });

        Open();
        foreach (var window in windows)
        {
            Resize(window);
            Assert.All(Controls, control => AssertNear(designed[window][control.Node], PixelOf(Mock(control.Mock))));
        }
        // Sizes and the four middles below are compared in the last window alone, 1280 by 720.
        Assert.All(Controls, control => AssertNear(SizeOf(hud[control.Node]), SizeOf(Mock(control.Mock))));
        foreach (var (shown, node) in new[] { ("recHp", "recBar"), ("recKillInfo", "HTKBox"), ("recAmour", "Amor/clothes"), ("recHelmet", "Amor/helmet") })
            AssertNear(MiddleOf(hud[node]), MiddleOf(Root.GetAllInChildren<Image>().Single(image => image.Name == shown).SceneObject));
        Close();
        // The layout was stored in one window. Controls that nobody moved must still follow their
        // anchors in the others and not stay at stored pixels.
        foreach (var window in windows)
        {
            Resize(window);
            Assert.All(Controls, control => AssertNear(designed[window][control.Node], hud.PixelOf(control.Node)));
        }
    }

    /// <summary>The editor stores where everything was, also what nobody has moved.</summary>
    [Fact]
    public void The_loot_lists_make_room_for_touch_controls_after_the_editor_was_open_without_them()
    {
        var hud = new HudRig();
        // Open is avoided here because it would switch the touch controls on, and the layout has
        // to be stored without them.
        LuaHelper.CallOpenView(View);
        GameWorld.Run(seconds: 0.3);
        Close();
        foreach (var (mock, node) in new[] { ("recPick", "NearBtn"), ("recBox", "BoxBtn") })
        {
            // Measured while touch controls are off; Open then switches them on, which must move
            // the list more than 100 pixels to the left.
            var designed = hud.PixelOf(node);
            Open();
            AssertNear(PixelOf(Mock(mock)), hud.PixelOf(node));
            Close();
            Assert.True(hud.PixelOf(node).X < designed.X - 100);
            // Besides checking the way back, this restores the state in which the next pass
            // measures its design.
            GameSettings.Instance.SwitchSetting.HasTouchControls = false;
            AssertNear(designed, hud.PixelOf(node));
        }
    }

    [Fact]
    public void Every_control_takes_over_what_was_done_to_its_mock_now_and_in_the_next_battle()
    {
        var hud = new HudRig();
        Open();
        foreach (var (mock, _) in Controls)
        {
            // The sliders and arrows act on the control selected last, so each mock has to be
            // pressed before the tools are used.
            Editor.OnDown(Mock(mock));
            Assert.Contains(Mock(mock).Transform.Children, static frame => frame.Name is "imgCircleSelect" or "imgRectangleSelect" && frame.SceneObject.Active);
            Tool<Slider>("slider1").Value = 0.75f;
            Tool<Slider>("slider2").Value = 0.5f;
            Assert.Equal(0.5f, Mock(mock).Get<Image>()!.Color.A);
            for (var i = 0; i < 5; i++) Tool<Button>("Image/btnLeft").Click();
        }
        // The mocks vanish with the editor, so their places are read before it closes.
        var edited = Controls.ToDictionary(static control => control.Node, static control => PixelOf(Mock(control.Mock)));
        Close();
        EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, true);
        AssertEdited();
        hud.Battle.Leave();
        hud = new HudRig();
        AssertEdited();
        Open();
        Assert.All(Controls, static control => Assert.Equal(0.5f, Mock(control.Mock).Get<Image>()!.Color.A));
        Tool<Button>("btnReset").Click();
        Assert.All(Controls, static control => Assert.Equal(1, Mock(control.Mock).Get<Image>()!.Color.A));

        // The local function reads the variable hud when it is called, so after the new assignment
        // it checks the HUD of the second battle.
        void AssertEdited() => Assert.All(edited.Keys, node =>
        {
            AssertNear(edited[node], hud.PixelOf(node));
            Assert.Equal((0.75f, 0.5f), (hud[node].Transform.LocalScale.X, hud[node].Get<CanvasGroup>()!.Alpha));
        });
    }

    [Fact]
    public void The_arenas_map_goes_where_it_was_dragged_after_a_nudge_and_the_end_of_the_battle_keeps_too()
    {
        var battle = TestBattle.Against();
        Open();
        Editor.OnDown(Mock("recMap"));
        // The nudge comes before the drag to prove that it is not added on top: the map must end
        // exactly where it was dropped.
        Editor.adjustPos(eDir.Left);
        Drag("recMap", new Vector2(300, 400));
        Close();
        AssertNear(new(300, 400), PixelOf(Scenes.FindComponent<BattleMap5v5>()!.SceneObject.Find("littleMap")!));

        Open();
        Drag("recMap", new Vector2(400, 400));
        // The battle ends with the editor still open, and the last drag must reach the store all
        // the same.
        battle.Leave();
        AssertNear(new(400, 400), new HudRig().PixelOf("BattleMap/littleMap"));
    }

    [Fact]
    public void A_control_stays_on_the_screen_when_it_is_dragged_or_grows_or_the_window_gets_flatter()
    {
        OpenInLobby();
        // The second point is too near the left edge and the third too near the top. Neither may
        // take the mock from (30, 690), where the first one put it.
        Drag("recBag", new Vector2(30, 690), new(5, 690), new(30, 715));
        AssertNear(new(30, 690), PixelOf(Mock("recBag")));

        Tool<Slider>("slider1").Value = 2;
        AssertInTopLeftCorner();
        Resize((2560, 1080));
        AssertInTopLeftCorner();

        static void AssertInTopLeftCorner()
        {
            // Canvas units are divided by UnitsPerPixel to get pixels. Y counts from the bottom,
            // so a control touching the top has its middle half its height below Screen.Height.
            var half = SizeOf(Mock("recBag")) / 2 / Canvas.UnitsPerPixel;
            AssertNear(half with { Y = Screen.Height - half.Y }, PixelOf(Mock("recBag")));
        }
    }

    /// <summary>
    /// The numbers are the pixels to which the mock is dragged, each close to an edge or a corner
    /// where the designed box would not fit.
    /// </summary>
    [Theory]
    [InlineData("recTalk", "MicrophoneBtn/MicrophoneBox", 40, 40)]
    [InlineData("recVoice", "SoundBtn/SoundBox", 40, 400)]
    [InlineData("recMirrorSelect", "MirrorBtn/MirrorScro", 1230, 700)]
    [InlineData("recPick", "NearBtn/NearScroBox", 300, 40)]
    public void What_a_control_opens_turns_away_from_the_edge_and_back_after_a_reset(string mock, string path, int x, int y)
    {
        var hud = new HudRig();
        HudRig.SwitchTouchControlsOn();
        var box = hud[path].Rect!;
        var designed = ShowBox();
        Open();
        Drag(mock, new Vector2(x, y));
        Close();
        var turned = ShowBox();
        Assert.NotEqual(designed, turned);
        // A zero way means that the box already lies wholly inside. Half the canvas is added
        // because the point is measured from the middle and the rule from a corner.
        AssertNear(Vector2.Zero, LayoutRules.WayInside(turned + Canvas.Size / 2, box.Size / 2, Canvas.Size));

        Open();
        Editor.resetCustomSet();
        Close();
        AssertNear(designed, ShowBox());

        Vector2 ShowBox()
        {
            // The box and its parent are forced open at a fixed height, so the three measurements
            // differ by placement alone and not by content.
            box.Parent!.SceneObject.Active = box.SceneObject.Active = true;
            box.Height = 200;
            GameWorld.RunFrames(2);
            return box.TransformPoint(new(box.Area.Center, 0)).AsVector2();
        }
    }

    [Fact]
    public void It_makes_way_for_the_result_of_a_battle()
    {
        TestBattle.Against();
        Open();
        EventCenter.fire(Events.CLIENT_BATTLE_OVER, EPlayMode.AgainstMode, canIsTriggerLuaBoo: true);
        GameWorld.RunFrames(2);
        Assert.Null(HudRig.FindView("HudEditorView"));
    }

    /// <summary>
    /// Heights are in canvas units above the stick: a drag to 300 stays there, while one to 230
    /// ends at 340.
    /// </summary>
    [Theory, InlineData(230, 340), InlineData(300, 300)]
    public void The_sprint_zone_only_changes_its_height_and_the_stick_takes_it(float draggedTo, float height)
    {
        var hud = new HudRig();
        Open();
        // The 50 pixels sideways must have no effect, as the later check finds the zone straight
        // above the stick.
        Drag("recSprintLeft", PixelOf(Mock("recJoystick")) + new Vector2(50, draggedTo / Canvas.UnitsPerPixel));
        Assert.False(Tool<Slider>("slider1").IsUsable || Tool<Button>("Image/btnLeft").IsUsable);
        // Only the stick is dragged here. The zone has to come along and keep its distance from
        // it.
        Drag("recJoystick", new Vector2(200, 250));
        AssertNear(new(200, 250 + height / Canvas.UnitsPerPixel), PixelOf(Mock("recSprintLeft")));
        Close();
        AssertLockHeight();
        hud.Battle.Leave();
        hud = new HudRig();
        AssertLockHeight();

        // The joystick holds the distance in pixels, so it is turned back into canvas units before
        // the comparison.
        void AssertLockHeight() => Assert.Equal(height, hud["DragArea/MoveArea"].Get<Joystick>()!.verticalDelta.Y * Canvas.UnitsPerPixel, 0.1);
    }

    [Fact]
    public void Another_scheme_drops_what_was_not_kept_and_the_one_shown_last_is_in_use()
    {
        OpenInLobby();
        var designed = PixelOf(Mock("recAttackLeft"));
        Drag("recAttackLeft", new Vector2(100, 300));
        // The drag in scheme 1 was not saved, so going to 2 drops it, and coming back to 1 below
        // finds the design again.
        Tool<Button>("btn2").Click();
        AssertMarked(2);
        AssertNear(designed, PixelOf(Mock("recAttackLeft")));
        Tool<Slider>("slider2").Value = 0.02f;
        Tool<Toggle>("toggle").IsOn = true;
        Tool<Button>("btnKeep").Click();
        Tool<Button>("btn1").Click();
        AssertNear(designed, PixelOf(Mock("recAttackLeft")));
        Assert.False(Tool<Toggle>("toggle").IsOn);
        AssertMarked(1);
        Tool<Button>("btn2").Click();
        Close();

        Open();
        AssertMarked(2);
        // The slider shows the value of the selected control, so the mock is pressed before its
        // text is read.
        Editor.OnDown(Mock("recAttackLeft"));
        Assert.Equal(2, Cache.GetInt("CurSolution"));
        Assert.True(Tool<Toggle>("toggle").IsOn);
        // The slider keeps the 2% that was set, but the mock is drawn at 0.05.
        Assert.Equal(("2%", 0.05f), (Tool<Text>("slider2/txtProgress").Value, Mock("recAttackLeft").Get<Image>()!.Color.A));

        static void AssertMarked(int scheme) =>
            Assert.Equal([scheme], Enumerable.Range(1, 3).Where(static each => Tool<Text>($"btn{each}/label").Color == UiLook.Accent));
    }

    [Fact]
    public void Another_version_that_has_a_control_elsewhere_moves_it_for_whoever_has_not()
    {
        OpenInLobby();
        var designed = PixelOf(Mock("recMap"));
        Drag("recBag", new Vector2(100, 500));
        Tool<Button>("btnKeep").Click();
        Close();
        // As if it had been stored by the other one.
        foreach (var key in new[] { CustomSettingData.CurCustomSetting, CustomSettingData.DefaultCustomSetting })
        {
            var layout = JsonNode.Parse(DeviceStore.GetString(key + 1))!.AsArray();
            layout.Single(static record => record!["Id"]!.GetValue<int>() == (int)eCustomSelectType.Map)!["PosX"] = 300.5;
            DeviceStore.SetString(key + 1, layout.ToJsonString());
        }

        // The second time it is stored by this one.
        for (var i = 0; i < 2; i++)
        {
            Open();
            AssertNear(designed, PixelOf(Mock("recMap")));
            AssertNear(new(100, 500), PixelOf(Mock("recBag")));
            Tool<Button>("btnKeep").Click();
            Close();
        }
        // A reset has to lead to the place in this version's design and not to the 300.5 that was
        // put into the store.
        Open();
        Tool<Button>("btnReset").Click();
        AssertNear(designed, PixelOf(Mock("recMap")));
    }

    [Fact]
    public void Only_the_save_button_keeps_and_Escape_asks_before_it_drops()
    {
        OpenInLobby();
        var designed = PixelOf(Mock("recBag"));
        Drag("recBag", new Vector2(100, 500));
        HudRig.Tap(EKey.Escape);
        Assert.NotNull(HudRig.FindView("MessageView"));
        // Enter confirms the question, which closes the editor and drops the drag.
        HudRig.Tap(EKey.Enter);
        Assert.Null(HudRig.FindView("HudEditorView"));

        Open();
        AssertNear(designed, PixelOf(Mock("recBag")));
        Drag("recBag", new Vector2(100, 500));
        Tool<Button>("btnKeep").Click();
        // Nothing is left unsaved after btnKeep, so Escape closes the editor without asking.
        HudRig.Tap(EKey.Escape);
        Assert.True(HudRig.FindView("MessageView") == null && HudRig.FindView("HudEditorView") == null);
        Open();
        AssertNear(new(100, 500), PixelOf(Mock("recBag")));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Another_window_is_no_change_of_the_layout_and_hides_none(bool inBattle)
    {
        if (inBattle) _ = new HudRig();
        else TestBattle.OpenLobby();
        Open();
        Resize((1024, 768));
        // A new window moves the mocks about in pixels, which must not count as the player's
        // doing. The second resize, after a real drag, must not wipe out the change either.
        Assert.False(Editor.HasChanges);
        Drag("recBag", new Vector2(100, 500));
        Resize((1280, 720));
        Assert.True(Editor.HasChanges);
    }

    [Fact]
    public void What_is_off_the_page_is_neither_dragged_nor_reset()
    {
        OpenInLobby();
        var designed = PixelOf(Mock("recAttackRight"));
        Drag("recAttackRight", new Vector2(100, 300));
        Drag("recBag", new Vector2(100, 500));
        // The bag is not on this page. Dragging it does nothing, and the reset brings back
        // recAttackRight alone, so the bag keeps the place from before the page was changed.
        Tool<Dropdown>("dropdown").Value = (int)ePage.Battle;
        Assert.False(Tool<Slider>("slider1").IsUsable);
        Drag("recBag", new Vector2(200, 500));
        Tool<Button>("btnReset").Click();
        AssertNear(designed, PixelOf(Mock("recAttackRight")));
        AssertNear(new(100, 500), PixelOf(Mock("recBag")));
    }

    static void OpenInLobby()
    {
        TestBattle.OpenLobby();
        Open();
    }

    static void Open()
    {
        HudRig.SwitchTouchControlsOn();
        LuaHelper.CallOpenView(View);
        GameWorld.Run(seconds: 0.3);
    }

    static void Close()
    {
        LuaHelper.CallCloseView(View);
        GameWorld.RunFrames(2);
    }

    static void Resize((int Width, int Height) window)
    {
        Screen.Resize(window.Width, window.Height);
        GameWorld.RunFrames(3);
    }

    /// <summary>
    /// Single makes a missing or doubled name fail here instead of letting a test work on the wrong
    /// mock.
    /// </summary>
    static SceneObject Mock(string name) => Root.GetAllInChildren<UIEventListener>().Single(listener => listener.Name == name).SceneObject;

    static T Tool<T>(string path) where T : class => Root.Find("Panel/recUpMid/" + path)!.Get<T>()!;

    /// <summary>
    /// This gives the place of the pivot, while MiddleOf gives the middle of the rectangle. Use
    /// MiddleOf where two widgets may have different pivots.
    /// </summary>
    static Vector2 PixelOf(SceneObject widget) => Canvas.WorldToScreen(widget.Transform.Position);

    static Vector2 MiddleOf(SceneObject widget) => Canvas.WorldToScreen(widget.Rect!.TransformPoint(new(widget.Rect.Area.Center, 0)));

    /// <summary>
    /// The X scale is applied to both sides, so this holds for evenly scaled widgets, and the scale
    /// of a parent is left out.
    /// </summary>
    static Vector2 SizeOf(SceneObject widget) => widget.Rect!.Size * widget.Transform.LocalScale.X;

    /// <summary>
    /// The pointer goes down on the mock, passes through the points and is released at the last
    /// one. At least one point is needed, since way[^1] fails on an empty list.
    /// </summary>
    static void Drag(string mock, params Vector2[] way)
    {
        HudRig.Touch(Pointer.Mouse, PixelOf(Mock(mock)));
        foreach (var pixel in way) HudRig.Touch(Pointer.Mouse, pixel);
        HudRig.Touch(Pointer.Mouse, way[^1], isDown: false);
    }

    static void AssertNear(Vector2 expected, Vector2 found) => Assert.True(Vector2.Distance(expected, found) < 0.1f, $"{found} is not {expected}");
}
