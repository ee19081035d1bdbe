/*
 * Checks where the pieces of the battle HUD lie by turning their rectangles into canvas units from
 * the middle of the window and looking for overlaps between pairs. A test builds a HudRig, resizes
 * the screen where it asks for a window shape, runs frames so that the layout settles, and then
 * reads boxes through BoxOf and compares them with Overlap. Boxes are plain values, so they have
 * to be read after the frames that move a panel. The world, the screen, the bag and the events are
 * reached through static members, while the list of panel paths is shared by several tests.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Social;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class HudLayoutTests
{
    /// <summary>What can be on the screen at the same time while the mouse is captured.</summary>
    static readonly string[] panels =
    [
        "BatteryInfoBox", "HTKBox", "DragonHealthBar", "PeopleInfoBox", "MicrophoneBtn", "SoundBtn", "BattleEffectBox", "ContinuousKill", "KeyLegend",
        "BattleMap/bgCompass", "BattleMap/littleMap", "BattleMap/littleMap/bgPoisonHint", "chatBgBtn", "TalkShowView",
        "BagBtn", "Amor/helmet", "Amor/clothes", "recBar", "BoxBuffer", "TimeBox", "CancelBtn", "DrawBtn", "RescueBtn",
        "NearBtn", "NearBtn/NearScroBox", "DragArea/SwitchFireMode", "ActionGroup/ReloadBtn", "MirrorBtn",
        "WeaponBG/Weapon1", "WeaponBG/Weapon2", "WeaponBG/WeaponAssist", "RecGrenade", "RecConsume",
    ];

    /// <summary>
    /// The on-screen check takes the larger of the half canvas and the box's reach on both sides.
    /// With a half of (640, 360), a box from x = -650 yields 650 instead of 640 and fails. A box
    /// that just touches the border still passes.
    /// </summary>
    [Theory, InlineData(1280, 720), InlineData(2560, 1080), InlineData(1024, 768)]
    public void Panels_stay_on_the_screen_and_clear_of_each_other_and_of_its_middle(int width, int height)
    {
        var hud = new HudRig();
        Screen.Resize(width, height);
        GameWorld.RunFrames(3);
        var half = Canvas.Size / 2;
        var boxes = panels.Select(path => (Name: path, Box: BoxOf(hud[path].Rect!))).ToList();
        Assert.All(boxes, panel => Assert.Equal(half, Vector2.Max(half, Vector2.Max(-panel.Box.Min, panel.Box.Max))));

        // The middle joins the list after the check for the screen's edges, as a region of 540 by
        // 380 units centred on y = 70. Skip(i + 1) then tests a pair once and keeps a box from
        // being compared with itself. Names travel along so that a failure lists the colliding
        // pairs.
        boxes.Add(("the middle", (new Vector2(-270, -120), new Vector2(270, 260))));
        Assert.Empty(boxes.SelectMany((first, i) => boxes.Skip(i + 1).Where(second => Overlap(first.Box, second.Box)).Select(second => $"{first.Name}, {second.Name}")));

        // The message exists once it has been called for, so its view is looked up after the two
        // seconds and not before. Its box is compared with the announcements that can stand at the
        // same time.
        LuaHelper.CallShowFlowMsg("You got a sword");
        GameWorld.Run(seconds: 2);
        var message = BoxOf(HudRig.FindView("FlowMsgView")!.Rect!);
        Assert.All(["BattleMap/bgAnnounce", "BattleReady/txtRemainReadyTime", "BattleReady/txtRemainReadyTime/Label"], news => Assert.False(Overlap(message, BoxOf(hud[news].Rect!)), news));

        // Who reads his killer's name sees no end of the news behind it, and the whole score above it.
        HomeRig.Script("ViewHelper.showGazeKillerView(nil, nil, nil, 1, 0)");
        // Both name panels are measured against the news they hide. The union of two boxes equals
        // the first just when the second lies wholly inside it, so one end of the news sticking
        // out by a fraction makes the union larger and the assertion fail.
        GameWorld.RunFrames(3);
        foreach (var panel in new[] { "killer", "nobody" })
        {
            var name = BoxOf(HudRig.FindView("GazeKillerView/" + panel)!.Rect!);
            Assert.False(Overlap(name, BoxOf(hud["AgainstBattleInfo/AgainstScore"].Rect!)));
            foreach (var news in new[] { "BattleMap/bgAnnounce", "AgainstBattleInfo/boxAgainstSlider" })
            {
                var hidden = BoxOf(hud[news].Rect!);
                Assert.Equal(name, (Vector2.Min(name.Min, hidden.Min), Vector2.Max(name.Max, hidden.Max)));
            }
        }
    }

    /// <summary>
    /// SwitchTouchControlsOn runs three frames itself, which is why no other wait follows the
    /// resize. The finger buttons have to be switched on first, or their places would not be those
    /// of a player who uses them.
    /// </summary>
    [Theory, InlineData(1280, 720), InlineData(2560, 1080), InlineData(1024, 768)]
    public void Lists_cover_no_button_for_fingers(int width, int height)
    {
        var hud = new HudRig();
        Screen.Resize(width, height);
        HudRig.SwitchTouchControlsOn();
        string[] buttons = ["ActionGroup/FireBtn", "ActionGroup/AimBtn", "ActionGroup/JumpBtn", "ActionGroup/SquatBtn", "ActionGroup/SkillBtn", "BuffSkillBtn", "FreeSeeBtn", "DragArea/SprintBtn", .. panels];
        // A mate who can be helped up hides the lists, and the other prompt lies over the edge of an open box's.
        string[] prompts = ["RescueBtn", "DrawBtn"];
        // The near list is also among the panels, so it must be taken out of the buttons, or it
        // would be found to overlap itself. This also leaves the lists uncompared with one
        // another.
        string[] lists = ["NearBtn", "NearBtn/NearScroBox", "BoxBtn", "BoxBtn/BoxScroBox", "MirrorBtn/MirrorScro"];
        Assert.Empty(from list in lists from other in buttons.Except([.. lists, .. prompts]) where Overlap(BoxOf(hud[list].Rect!), BoxOf(hud[other].Rect!)) select $"{list}, {other}");
    }

    /// <summary>It takes the place of the list of loose things, and may reach towards the middle.</summary>
    [Theory, InlineData(1280, 720), InlineData(2340, 1080), InlineData(2560, 1080), InlineData(1024, 768)]
    public void The_open_box_list_covers_no_other_panel(int width, int height)
    {
        // Panels whose path starts with NearBtn are passed over, which leaves out both the near
        // list and its scroll box. The remaining panels are tested against the button of the box
        // list and its open part separately.
        var hud = new HudRig();
        Screen.Resize(width, height);
        GameWorld.RunFrames(3);
        foreach (var part in new[] { "BoxBtn", "BoxBtn/BoxScroBox" })
            Assert.DoesNotContain(panels, panel => !panel.StartsWith("NearBtn") && Overlap(BoxOf(hud[part].Rect!), BoxOf(hud[panel].Rect!)));
    }

    /// <summary>There is no room for that in the widest windows.</summary>
    [Theory, InlineData(1280, 720), InlineData(1024, 768)]
    public void Lists_keep_off_the_arrows_above_throwables_and_medicine(int width, int height)
    {
        // A selection arrow opens the list of throwables or medicine, so a loot list lying over it
        // would take its taps. The message names both paths of the failing pair.
        var hud = new HudRig();
        Screen.Resize(width, height);
        GameWorld.RunFrames(3);
        foreach (var list in new[] { "NearBtn/NearScroBox", "BoxBtn/BoxScroBox" })
            Assert.All(["RecGrenade/GrenadeBox/SelectBtn", "RecConsume/ConsumeBox/SelectBtn"], arrow => Assert.False(Overlap(BoxOf(hud[list].Rect!), BoxOf(hud[arrow].Rect!)), $"{list}, {arrow}"));
    }

    [Fact]
    public void The_words_of_a_boxs_row_keep_off_its_edges()
    {
        // The box is written straight into the bag's two dictionaries under the same key, 1, and
        // the event then makes the HUD build its rows. Single demands exactly one group with one
        // row in it. The last check wants more than 6 units free at the right, more than 4 at the
        // lower Y edge, and wrapped words no taller than their rectangle.
        var hud = new HudRig();
        var bag = BagModel.Instance;
        bag._PlayerBoxNameDic[1] = "Wren";
        bag._PlayerBoxBagDic[1] = [new() { itemID = HudRig.Skylark, netID = 9001, itemNum = 1, itemType = ItemType.Weapon }];
        EventCenter.fire(Events.AIR_LIST_PLAYER_DIC_UPDATE);
        GameWorld.RunFrames(3);
        var row = hud.ShownChildren("BoxBtn/BoxScroBox/BoxScro/Viewport/content").Single().Find("ItemBox")!.Transform.Children.Single().SceneObject;
        var words = row.Find("Name/Desc")!.Get<Text>()!;
        var (cell, text) = (BoxOf(row.Rect!), BoxOf(words.Rect));
        Assert.True(text.Max.X < cell.Max.X - 6 && text.Min.Y > cell.Min.Y + 4 && words.PreferredHeight <= words.Rect.Height);
    }

    /// <summary>Two guns get a part each, and so show their cards together.</summary>
    [Fact]
    public void What_a_part_does_is_told_beside_the_rounds_and_below_the_keys()
    {
        // The parts are handed out after the guns so that there is something to fit them to.
        // Waiting for a count of two matters, since with one card up the overlap check would say
        // nothing about the other. Cards are compared with the other controls and not with each
        // other.
        var hud = new HudRig();
        foreach (var id in new[] { HudRig.Skylark, 10101002, 20101001, 20101001 }) hud.Battle.Give(hud.Player, id, 1);
        TestBattle.RunUntil(() => Cards().Count == 2, "both cards", seconds: 5);
        var cards = Cards().ConvertAll(card => BoxOf(card.Find("kuang2")!.Rect!));
        string[] others = ["ActionGroup/SkillBtn", "BuffSkillBtn", "MirrorBtn", "ActionGroup/ReloadBtn", "DragArea/SwitchFireMode", "WeaponBG/Weapon1/Text", "WeaponBG/Weapon2/Text"];
        Assert.Empty(cards.SelectMany(card => others.Where(other => Overlap(card, BoxOf(hud[other].Rect!)))));

        List<SceneObject> Cards() => hud.ShownChildren("WeaponBG").FindAll(static child => child.Name == "fx_ui_06");
    }

    [Fact]
    public void The_corner_maps_key_covers_none_of_the_buttons_for_the_freed_pointer()
    {
        // The key's cap is measured alone, not the whole map, against buttons that are used with a
        // freed pointer.
        var hud = new HudRig();
        GameWorld.RunFrames(3);
        var key = BoxOf(hud["BattleMap/littleMap/btnLittleMap/Cap"].Rect!);
        string[] buttons = ["MicrophoneBtn", "SoundBtn", "MotionShowBtn", "btnBugReport", "SettingBtn"];
        Assert.DoesNotContain(buttons, button => Overlap(key, BoxOf(hud[button].Rect!)));
    }

    [Fact]
    public void A_mark_keeps_clear_of_the_panels_wherever_it_lies()
    {
        // Marks are set 20 units away in 24 directions, once 10 units below the player and once 30
        // above, which makes 48 places. Being armed fills the weapon tiles that the pin has to
        // avoid.
        var hud = new HudRig().Armed();
        string[] tiles = ["KeyLegend", "BagBtn", "recBar", "WeaponBG/Weapon1", "WeaponBG/WeaponAssist", "BattleMap/littleMap", "BattleMap/bgCompass"];
        foreach (var height in new[] { -10, 30 })
            for (var degrees = 0; degrees < 360; degrees += 15)
            {
                var way = Vector3.Transform(new Vector3(0, height, 20), Maths.Euler(0, degrees, 0));
                // The same sender number is used for all marks, and Single below expects one shown
                // pin, so a new mark has to replace the last one instead of adding to it.
                EventCenter.fire(Events.Transfer_Quick_Mark, uint.MaxValue, QuickTags.Place, hud.Player.Transform.Position + way, false);
                GameWorld.RunFrames(2);
                var pin = BoxOf(hud.ShownChildren("recMarkPool").Single().Find("Panel/imgBg")!.Rect!);
                Assert.DoesNotContain(tiles, tile => Overlap(pin, BoxOf(hud[tile].Rect!)));
            }
    }

    [Theory, InlineData(1280, 720), InlineData(2560, 1080), InlineData(1024, 768)]
    public void A_mates_mark_and_name_leave_what_is_to_be_read_free(int width, int height)
    {
        // The player is put down and the early result view opened, so that the tiles for both
        // situations are there together. The mate is then carried around the camera through 6
        // heights and 60 directions, 360 places in all.
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("A mate with a name", team: TestBattle.PlayerId);
        var hud = new HudRig(battle.Begin());
        Screen.Resize(width, height);
        hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        HomeRig.Script("ViewHelper.showView(ViewType.EarlyResultView)");
        GameWorld.RunFrames(3);
        string[] paths = ["NearBtn", "NearBtn/NearScroBox", "DownedBox", "TimeBox", "HTKBox/Line1"];
        SceneObject[] tiles = [HudRig.FindView("EarlyResultView")!, .. paths.Select(path => hud[path])];
        var eye = hud.Actor.playerController!.m_FpCamera!.Transform;
        var seen = 0;
        foreach (var up in new[] { -9, -6, -3, 0, 4, 8 })
            for (var degrees = -180; degrees < 180; degrees += 6)
            {
                // The offset is turned by the eye's own rotation, so 0 degrees is straight ahead
                // of the camera wherever it looks, and the angles beyond 90 put the mate behind
                // it.
                mate.Transform.Position = eye.Position + Vector3.Transform(new Vector3(0, up, 20), eye.Rotation * Maths.Euler(0, degrees, 0));
                // Tiles are switched on before the frame and must still be active after it. A tile
                // that got hidden would otherwise pass the overlap check without having been
                // tested.
                foreach (var tile in tiles) tile.Active = true;
                GameWorld.RunFrames(1);
                var mark = hud.ShownChildren("BattleTeam/Panel/kuang").Single();
                var name = mark.Node<Text>("txtName");
                // The name's rectangle is cut to the width of its words, so that empty space
                // beside them does not count as an overlap.
                name.Rect.Width = name.PreferredWidth;
                var parts = new[] { name.Rect, mark.Node("imgMark").Rect! }.Where(static part => part.SceneObject.Active).Select(BoxOf).ToList();
                // Two visible parts add 1, a lone one adds 0, and none takes 1 away. The final
                // check for more than 20 keeps the test from passing when names and marks hardly
                // ever appear.
                seen += parts.Count - 1;
                Assert.All(parts, static part => Assert.True(part.Min.X >= -Canvas.Size.X / 2 && part.Max.X <= Canvas.Size.X / 2));
                Assert.All(tiles, tile => Assert.True(tile.ActiveInScene && !parts.Exists(part => Overlap(part, BoxOf(tile.Rect!))), $"{tile.Name}: {degrees}°, {up} m up"));
            }
        Assert.True(seen > 20);
    }

    /// <summary>In canvas units from the middle of the window.</summary>
    static (Vector2 Min, Vector2 Max) BoxOf(UiRect rect)
    {
        // Corners go from the rectangle's own space to the world, to pixels and then to canvas
        // units. At 1.5 units per pixel, pixel (640, 360) becomes (960, 540), which is (0, 0) on a
        // canvas of 1920 by 1080. Taking two corners suffices as long as the panel is not rotated
        // or mirrored.
        return (FromMiddle(rect.Area.Min), FromMiddle(rect.Area.Max));

        Vector2 FromMiddle(Vector2 corner) => Canvas.WorldToScreen(rect.TransformPoint(new(corner, 0))) * Canvas.UnitsPerPixel - Canvas.Size / 2;
    }

    /// <summary>
    /// The shared area must be wider and taller than half a unit, so touching edges and rounding do
    /// not count. Spans 0 to 10 and 9.8 to 20 share 0.2 and pass as separate, whereas 9 to 20 would
    /// share 1.
    /// </summary>
    static bool Overlap((Vector2 Min, Vector2 Max) first, (Vector2 Min, Vector2 Max) second) =>
        Vector2.Min(first.Max, second.Max) - Vector2.Max(first.Min, second.Min) is { X: > 0.5f, Y: > 0.5f };
}
