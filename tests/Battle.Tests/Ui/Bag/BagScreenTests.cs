/*
 * Drives the bag screen of a running battle through simulated keys and pointers and compares what
 * it shows with what the player really owns. A test builds a HudRig, gives items, runs the world
 * until they have arrived, opens the bag with Tab and then reads widgets by their path below the
 * view. Most gestures end in Drag, which presses, moves, releases and runs the world for a quarter
 * of a second, so a check may follow at once. The path helpers need the bag to have been opened in
 * the current battle. Input and BagModel.Instance are static, so a test must set up the state it
 * relies on.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class BagScreenTests
{
    const int Helmet = 30200002, Armour = 30100002, BigPack = 30300003, Shells = 40100004, StrawHat = 50001001, RoosterSuit = 50100001, Bush = 30400001, SummonedBush = 30400002;
    /// <summary>
    /// Paths are relative to the bag view. Main and Reserve also serve as prefixes, to which tests
    /// add endings such as "/Box", "/Empty" or "/Light".
    /// </summary>
    const string Rows = "Columns/Bag/List/Viewport/content", Main = "Columns/Weapons/Main", Reserve = "Columns/Weapons/Reserve";

    /// <summary>
    /// Looked up anew at every use, because leaving a battle removes the view and the next battle
    /// brings another.
    /// </summary>
    static SceneObject View => FindView("BagView")!;

    [Fact]
    public void Tab_frees_the_mouse_and_Escape_goes_back_step_by_step_to_a_bag_that_forgot_nothing()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.Tab);
        Assert.Equal((false, "30/60"), (Input.IsMouseCaptured, Text("Columns/Weapons/Main/Box/Rounds")));
        // The weapon panel of the HUD is made transparent while the bag is open, so its alpha has
        // to be read here and not whether it is active.
        Assert.Contains(hud["WeaponBG"].Components.OfType<CanvasGroup>(), static group => group.Alpha == 0);

        // With tips open, the first Escape closes only them. The second closes the bag and
        // captures the mouse again.
        Click(FirstRow());
        Tap(EKey.Escape);
        Assert.Equal((false, true), (Shows("Tips"), View.Active));
        Tap(EKey.Escape);
        Assert.True(Input.IsMouseCaptured);
        Assert.DoesNotContain(hud["WeaponBG"].Components.OfType<CanvasGroup>(), static group => group.Alpha == 0);

        // One shot between closing and reopening takes 30 to 29, so the reopened bag has to read
        // the count afresh while the reserve stays at 60.
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Assert.Equal(29, hud.Rounds);
        Tap(EKey.Tab);
        Assert.Equal("29/60", Text("Columns/Weapons/Main/Box/Rounds"));

        // Tab differs from Escape: it closes the bag in one step even while tips are open.
        Click(FirstRow());
        Tap(EKey.Tab);
        Assert.False(View.Active);
    }

    [Fact]
    public void The_rest_of_a_burst_is_counted_while_the_bag_is_open()
    {
        const int Kestrel = 10101003;
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Kestrel);
        GameWorld.Run(seconds: 1.5);
        var full = hud.Rounds;
        // No time may pass after the tap, or the burst could be over before the bag opens.
        Tap(EKey.MouseLeft, thenSeconds: 0);
        TestBattle.RunUntil(() => hud.Rounds == full - 1, "the first shot");
        // Only 0.03 seconds pass, so one round is gone when the label is first read. Half a second
        // later three are gone, and the open bag must have followed.
        Tap(EKey.Tab, thenSeconds: 0.03);
        Assert.StartsWith($"{full - 1}/", Text("Columns/Weapons/Main/Box/Rounds"));
        GameWorld.Run(seconds: 0.5);
        Assert.StartsWith($"{full - 3}/", Text("Columns/Weapons/Main/Box/Rounds"));
    }

    [Fact]
    public void A_right_click_on_ammunition_offers_to_drop_it()
    {
        _ = new HudRig().Armed();
        Tap(EKey.Tab);
        // Moves the mouse over the row without pressing, which gives the right button something to
        // act on.
        Touch(Pointer.Mouse, Middle(RowOf(RifleAmmo)), isDown: false);
        Tap(EKey.MouseRight);
        Assert.True(Shows("Tips/DropAll"));
    }

    [Fact]
    public void Slots_show_what_is_left_and_a_pack_that_is_needed_cannot_be_dropped()
    {
        var hud = new HudRig();
        foreach (var gear in new[] { Helmet, Armour, BigPack }) hud.Battle.Give(hud.Player, gear);
        // The shells are the load that makes the pack needed, which the refused drop further down
        // depends on.
        hud.Battle.Give(hud.Player, Shells, 150);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.Tab);
        Assert.All(["Head", "Body", "Pack"], static slot => Assert.True(Shows($"Columns/{slot}/Filled"), slot));
        Assert.True(FirstRow().Find("Ban")!.Active);

        // Durability is cut off and not rounded, so 37.9 reads "37" while the bar keeps 0.379. A
        // negative durability reads as endless with a full bar.
        foreach (var (durability, text, fill) in new[] { (37.9f, "37", 0.379f), (-1f, "∞", 1f) })
        {
            // No frame runs between this change and the checks, so the view has to follow the
            // model at once.
            BagModel.Instance.UpdateHeadWeaponInfo(new() { weaponID = Helmet, durability = durability });
            Assert.Equal(text, Text("Columns/Head/Value"));
            Assert.Equal(fill, At("Columns/Head/Filled").Get<Image>()!.Fill, 0.001f);
        }

        // The tips of the head slot hang below it with right edges in line. Those of a row stand
        // to its left with top edges in line. Y grows upwards here.
        foreach (var (thing, isBelow) in new[] { (At("Columns/Head"), true), (FirstRow(), false) })
        {
            Click(thing);
            var (tips, about) = (Bounds(At("Tips")), Bounds(thing));
            Assert.True(isBelow ? tips.Max.Y < about.Min.Y : tips.Max.X < about.Min.X, "the tips touch what they are about");
            Assert.Equal(0, isBelow ? tips.Max.X - about.Max.X : tips.Max.Y - about.Max.Y, 0.01f);
        }
        // Nothing is worn in this slot, so the click has no tips of its own to open and must still
        // close those of the row.
        Click(At("Columns/Special"));
        Assert.False(Shows("Tips"), "the tips of something else stay beside an empty slot");

        var asked = 0;
        // Counts the requests to drop. A count of zero shows that the screen itself refuses the
        // pack, before anything is asked of the battle.
        EventCenter.register(Events.BAG_DROP_EQUIPMENT, (_, _) => asked++);
        Drag(At("Columns/Pack"), At("Columns/Abandon"));
        Assert.Equal((0, LanguageUtil.GetDescTextByKey(82)), (asked, Message()));
        hud.Battle.Run(seconds: 0.5);
        // Kept for comparison: the message stands above the columns while the bag is open and has
        // to move lower once Tab has closed it.
        var aboveBag = Bounds(FindView("FlowMsgView")!);
        Assert.True(aboveBag.Min.Y > Bounds(At("Columns")).Max.Y, "the message hides the bag");
        Tap(EKey.Tab);
        Assert.True(Bounds(FindView("FlowMsgView")!).Max.Y < aboveBag.Min.Y, "the message hides the compass");
    }

    [Fact]
    public void A_special_item_goes_between_its_slot_and_the_bag_and_a_drag_onto_the_guns_doubles_nothing()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Bush);
        hud.Battle.Give(hud.Player, RifleAmmo, 20);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.Tab);
        // The ammunition is already the player's, so dropping it on a gun must leave 20 and not
        // add the stack a second time.
        Drag(RowOf(RifleAmmo), At("Columns/Weapons/Main"));
        Assert.Equal(20, hud.Player.ItemNetComp.GetAmmo(Skylark));
        // The bush went into its slot by itself when it was given, so the test begins by taking it
        // off.
        Drag(At("Columns/Special"), At("Columns/Bag"));
        Assert.Equal((null, false), (Worn(), Shows("Columns/Special/Filled")));
        Drag(RowOf(Bush), At("Columns/Special"));
        Assert.Equal((Bush, true), (Worn(), Shows("Columns/Special/Filled")));
        var whole = Leaves();
        // A hit on the body wears the bush down. The count must fall but stay above zero, as a
        // bush that was shot away would leave no number to read.
        hud.Player.SyncNetComp.TakeDamage(hud.Player.Transform.Position, DamagePart.Body, hud.Player.NetId, Skylark, finalDamageRate: 1);
        GameWorld.RunFrames(3);
        Assert.InRange(Leaves(), 1, whole - 1);

        // What a skill has put on cannot be taken off.
        BagModel.Instance.GetSpecialWeaponInfo().weaponID = SummonedBush;
        // Presses and moves without releasing. Had a drag begun, its icon would be showing now.
        Touch(Pointer.Mouse, Middle(At("Columns/Special")));
        Touch(Pointer.Mouse, Middle(At("Columns/Bag")));
        Assert.False(Shows("DragIcon"));

        // Gives null when nothing is worn, which lets one comparison cover both the data and the
        // slot.
        int? Worn() => hud.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special)?.ItemID;

        static int Leaves() => int.Parse(At("Columns/Special/Value").Get<Text>()!.Value);
    }

    [Fact]
    public void A_bag_that_was_left_open_is_gone_and_empty_in_the_next_battle()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.Tab);
        // Leaves with the bag still open. The view has to be gone altogether, not merely hidden.
        hud.Battle.Leave();
        Assert.Null(FindView("BagView"));

        // The second battle starts with nothing given, so a filled slot or a free mouse could only
        // be left over from the first.
        _ = new HudRig();
        Assert.True(Input.IsMouseCaptured);
        Tap(EKey.Tab);
        Assert.Equal((true, true), (Shows("Columns/Bag/Empty"), Shows("Columns/Weapons/Main/Empty")));
    }

    [Fact]
    public void A_stack_is_split_by_field_buttons_and_slider_without_losing_one()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, RifleAmmo, 23);
        GameWorld.Run(seconds: 0.5);
        // Otherwise the rounds that are dropped below could be picked up again before they are
        // counted.
        BagModel.Instance.SetAutoPickBoo(false);
        Tap(EKey.Tab);
        // The load has to lie strictly between empty and full, because a gauge at its end could
        // not show the changes checked later.
        var load = Gauge();
        Assert.InRange(load, 0.01f, 0.99f);
        Click(FirstRow());
        Click(At("Tips/DropSome"));
        var field = At("Split/Panel/Count").Get<InputField>()!;
        // The split starts at half the stack, rounded down: 23 / 2 gives 11.
        Assert.Equal("11", field.Text);

        // The order matters, as the field keeps its state: 50 is cut to the 23 there are, "x" is
        // no number and leaves 23 standing, -3 is raised to 0, and 7 is taken as it is.
        foreach (var (typed, shown) in new[] { ("50", "23"), ("x", "23"), ("-3", "0"), ("7", "7") })
        {
            field.Ended.Invoke(typed);
            Assert.Equal(shown, field.Text);
        }
        // Slider and button together have to come to seven rounds, since 23 - 7 = 16 stay with the
        // player.
        At("Split/Panel/Slider").Get<Slider>()!.Value = 0.2f;
        Click(At("Split/Panel/More"));
        Tap(EKey.Enter, thenSeconds: 0.5);
        Assert.Equal(16, hud.Player.ItemNetComp.GetAmmo(Skylark));
        Assert.True(Gauge() < load);
        // Brings the dropped rounds back. The total and the gauge must return to exactly their
        // first values, so none was lost or doubled on the way.
        Drag(FirstNear(), At("Columns/Bag"));
        Assert.Equal((23, load), (hud.Player.ItemNetComp.GetAmmo(Skylark), Gauge()));

        // Reads the gauge and checks in passing that the bar agrees with the weight label, so each
        // call is a test of its own.
        static float Gauge()
        {
            // The carried weight stands between tags and the limit follows the last slash:
            // ">12</color>/50" would give 12 and 50. The greedy middle part skips the slash of the
            // closing tag.
            var weights = Regex.Match(Text("Columns/Bag/Weight"), @">(\d+)<.*/(\d+)$").Groups;
            var fill = At("Columns/Pack/Gauge").Get<Image>()!.Fill;
            Assert.Equal(float.Parse(weights[1].Value) / int.Parse(weights[2].Value), fill, 0.001f);
            return fill;
        }
    }

    [Fact]
    public void A_drag_from_below_the_rows_or_one_that_is_broken_off_drops_nothing()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.Tab);
        // The middle of the bag column lies below its few rows, so this drag picks up nothing.
        Drag(At("Columns/Bag"), At("Columns/Abandon"));

        string[] areas = ["Columns/Near", "Columns/Bag", "Columns/Abandon"];
        // The button stays down from here until the release after the bag has been closed and
        // reopened.
        Touch(Pointer.Mouse, Middle(FirstRow()));
        foreach (var area in areas)
        {
            Touch(Pointer.Mouse, Middle(At(area)));
            // Compares the whole set of lit areas, so an area that stays lit after the pointer has
            // left it fails as well.
            Assert.Equal([area], areas.Where(static each => Shows(each + "/Light")));
        }
        Assert.True(Shows("DragIcon"));
        // Closing the bag must break the drag off. The release over the drop area then finds
        // nothing to drop, and the rounds are still 30/60.
        Tap(EKey.Tab);
        Tap(EKey.Tab);
        Touch(Pointer.Mouse, Middle(At("Columns/Abandon")), isDown: false);
        Assert.Equal((false, "30/60"), (Shows("DragIcon"), Text("Columns/Weapons/Main/Box/Rounds")));

        // Of two fingers, the later one drags.
        Touch(0, Middle(FirstRow()));
        Touch(0, Middle(At("Columns/Head")));
        // From here the second finger owns the drag. The first one moves on to another area, but
        // the icon must stay with the second.
        Touch(1, Middle(At(Main)));
        Touch(1, Middle(At("Columns/Abandon")));
        Touch(0, Middle(At("Columns/Near")));
        Assert.Equal(0, Vector2.Distance(Middle(At("Columns/Abandon")), Middle(At("DragIcon"))), 0.1f);
        // Lifting the first finger must neither end the second one's drag nor drop the row it had
        // taken up.
        Touch(0, Middle(At("Columns/Near")), isDown: false);
        Assert.True(Shows("DragIcon"));
        // Only this release drops the gun. Its 30 rounds join the 60 in the bag, which makes 90.
        Touch(1, Middle(At("Columns/Abandon")), isDown: false);
        GameWorld.Run(seconds: 0.25);
        Assert.True(Shows(Main + "/Empty"));
        // The gun's own are back with them.
        Assert.Equal(90, hud.Player.ItemNetComp.GetAmmo(Skylark));
    }

    [Fact]
    public void Outfits_change_in_the_warm_up_once_in_three_seconds_and_not_in_the_fight()
    {
        const string HelmetModel = "avatar_405";
        // Prepares the saved outfits by index: the first gets a suit, the second and fourth a
        // straw hat, and the fourth is made unusable through its status. The tabs "first" to
        // "fourth" stand for indices 0 to 3.
        var backend = new TestBackend
        {
            Player = static data =>
            {
                data.AvatarSetting!.SettingData![0].EquipID!.Add(RoosterSuit);
                data.AvatarSetting.SettingData[1].EquipID!.Add(StrawHat);
                data.AvatarSetting.SettingData[3].EquipID!.Add(StrawHat);
                data.AvatarSetting.SettingData[3].Status = 0;
                return data;
            },
        };
        // The battle is not begun yet, so everything up to Begin happens in the warm-up, when
        // outfits may still be changed.
        var hud = new HudRig(TestBattle.Survival(bots: 1, backend: backend));
        Tap(EKey.Tab);
        var tabs = Tabs();
        Click(tabs[1]);
        Assert.Equal([false, true], tabs.Select(static tab => tab.Find("Hight")!.Active));
        // The figure stands on a stage of its own outside the bag view, so it is looked up in the
        // scenes and not by a bag path.
        var stage = Scenes.FindObject("FigureStage")!;
        Assert.NotNull(stage.Find("turntable/figure"));
        Click(At("Columns/Outfit/Right/slot_suit"));
        Assert.Equal((LanguageUtil.GetDescTextByKey(92), false), (Message(), Shows("Tips")));
        // The fourth outfit is refused, so index 0 stays in use and the head slot stays empty, as
        // the first outfit has no hat.
        Wear("fourth");
        Assert.Equal((0, LanguageUtil.GetDescTextByKey(97)), (hud.Player.CharData.curUseIndex, Message()));
        Assert.False(Shows("Columns/Outfit/Left/slot_headWear/imgIcon"));

        Click(At("Columns/Clothes/Tabs/second"));
        Click(At("Columns/Outfit/Left/slot_headWear"));
        Assert.Equal(LanguageUtil.GetDescTextByKey(93), Message());
        // The helmet model must be missing first, or finding it later would not prove that the
        // open screen followed the gift.
        Assert.Null(stage.Transform.FindBelow(HelmetModel));
        hud.Battle.Give(hud.Player, Helmet);
        GameWorld.Run(seconds: 0.5);
        Assert.NotNull(stage.Transform.FindBelow(HelmetModel));
        var figure = Middle(At("Columns/Outfit/Figure"));
        Touch(Pointer.Mouse, figure);
        // Dragging 100 pixels to the right turns the figure to face the camera's right. A dot
        // product of at least 0.9 allows about 26 degrees of error.
        Touch(Pointer.Mouse, figure + Vector2.UnitX * 100);
        Touch(Pointer.Mouse, figure + Vector2.UnitX * 100, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.InRange(Vector3.Dot(stage.GetInChildren<Camera>()!.Transform.Right, stage.Find("turntable")!.Transform.Forward), 0.9f, 1);

        Wear("second");
        Assert.True(Shows("Columns/Outfit/Left/slot_headWear/imgIcon"));
        // Follows the last change at once and so falls within the three seconds: the message tells
        // of the wait and index 1 stays.
        Wear("third");
        Assert.Equal((1, LanguageUtil.GetDescTextByKey(81)), (hud.Player.CharData.curUseIndex, Message()));

        // Goes back to the outfit that is worn, because the refused try left the third tab chosen.
        Click(At("Columns/Clothes/Tabs/second"));
        Drag(At("Columns/Outfit/Left/slot_headWear"), At("Columns/Abandon"));
        // Serves two ends: the hat has to stay off during this time, and the wait has to be over
        // before the first outfit is put on.
        GameWorld.Run(seconds: 3);
        Assert.False(Shows("Columns/Outfit/Left/slot_headWear/imgIcon"));
        Click(FirstNear());
        Assert.True(Shows("Columns/Outfit/Left/slot_headWear/imgIcon"));
        Wear("first");
        Assert.Equal(0, hud.Player.CharData.curUseIndex);

        hud.Battle.Begin();
        // The wait since the last change is over by now, so the label on the button can only come
        // from the fight.
        GameWorld.Run(seconds: 3);
        Assert.Equal(LanguageUtil.GetDescTextByKey(95), Text("Columns/Clothes/Change/Label"));

        // Choosing a tab only selects an outfit. The second click is the one that asks for the
        // change.
        static void Wear(string outfit)
        {
            Click(At($"Columns/Clothes/Tabs/{outfit}"));
            Click(At("Columns/Clothes/Change"));
        }
    }

    [Fact]
    public void Guns_and_their_parts_are_changed_by_hand_and_each_slot_tells_what_is_in_it()
    {
        const int Heron = 10101002, Scope2x = 20102003, Scope4x = 20102004;
        const int Revolver = 10201001, Pistol = 10201002, RedDot = 20102001, GoldenEagle = 10103001, Magazine = 20104001, Scope8x = 20102005;
        // These begin with a slash because they are added to the path of a weapon card, as in Main
        // + Scope.
        const string Scope = "/Box/Parts/Mirror", Clip = "/Box/Parts/Clip", Gun = "/Box/Name", Sidearm = "Columns/Weapons/Assistant";
        var hud = new HudRig().Armed();
        // The scopes attach themselves as they arrive: the 2x goes to the Skylark, the 4x to the
        // Heron.
        foreach (var item in new[] { Heron, Scope2x, Scope4x, Frag }) hud.Battle.Give(hud.Player, item);
        GameWorld.Run(seconds: 1.5);
        BagModel.Instance.SetAutoPickBoo(false);
        Tap(EKey.Tab);
        Assert.Equal(("Skylark scope2x", "Heron scope4x"), Guns());
        // A scope dropped on a gun that has one changes places with it, so neither ends up in the
        // bag.
        Drag(At(Main + Scope), At(Reserve + "/Box"));
        Assert.Equal(("Skylark scope4x", "Heron scope2x"), Guns());
        Drag(At(Reserve + Scope), At("Columns/Bag"));
        // The 2x replaces the 4x, which moves into the bag, where the next steps look for its row.
        Drag(RowOf(Scope2x), At(Main + "/Box"));
        Assert.Equal(("Skylark scope2x", "Heron none"), Guns());

        // Opens the tips on purpose, so that the check in the loop can show that a drag hides
        // them.
        Click(RowOf(Scope4x));
        Touch(Pointer.Mouse, Middle(RowOf(Scope4x)));
        foreach (var card in new[] { Main, Reserve })
        {
            Touch(Pointer.Mouse, Middle(At(card + "/Box")));
            Assert.Equal(0, Vector2.Distance(Middle(At(card + "/Box")), Middle(At("DragIcon"))), 0.1f);
            Assert.Equal((false, card == Main, card == Reserve), (Shows("Tips"), Shows(Main + "/Light"), Shows(Reserve + "/Light")));
            // A scope in the hand lights the place for scopes on the card below it, but not the
            // one for magazines.
            Assert.Equal((true, false), (Shows(card + Scope + "/Hight"), Shows(card + Clip + "/Hight")));
        }
        // Lets go over the bag, where the scope came from, which ends the drag without a change.
        Touch(Pointer.Mouse, Middle(At("Columns/Bag")));
        Touch(Pointer.Mouse, Middle(At("Columns/Bag")), isDown: false);
        Assert.False(Shows(Reserve + Scope + "/Hight"));

        // The row of the 4x comes last because its tips must still be open for the next step.
        foreach (var (widget, name) in new[] { (At(Main + Scope), "2x scope"), (At(Main + Gun), "Skylark"), (RowOf(Frag), "Frag grenade"), (RowOf(Scope4x), "4x scope") })
        {
            Click(widget);
            Assert.Equal(name, Text("Tips/Name"));
        }
        // Equip chooses the gun by itself. It fills the free place on the Heron and leaves the
        // Skylark's 2x alone.
        Click(At("Tips/Equip"));
        Assert.Equal(("Skylark scope2x", "Heron scope4x"), Guns());

        hud.Battle.Give(hud.Player, Scope8x);
        GameWorld.Run(seconds: 0.5);
        Click(RowOf(Scope8x));
        // The button stays visible when it cannot be used, so both states are checked separately.
        Assert.Equal((true, false), (Shows("Tips/Equip"), At("Tips/Equip").Get<Button>()!.Interactable));

        Drag(At(Main + Gun), At(Reserve + "/Box"));
        Assert.Equal(("Heron scope4x", "Skylark scope2x"), Guns());
        Drag(At(Main + Gun), At("Columns/Near"));
        Assert.True(Shows(Main + "/Empty"));
        // With the clothes in front, the gun slots are hidden but can still be found by path, so
        // the drag aims at the place behind them.
        Click(Tabs()[1]);
        Drag(FirstNear(), At(Main));
        Click(Tabs()[0]);
        Assert.True(Shows(Main + "/Empty"), "a gun was dropped on a slot behind the clothes");
        Drag(FirstNear(), At(Main));
        Assert.Equal(("Heron scope4x", "Skylark scope2x"), Guns());

        foreach (var item in new[] { Pistol, RedDot }) hud.Battle.Give(hud.Player, item);
        GameWorld.Run(seconds: 0.5);
        // The pistol may have taken the red dot by itself. It comes off first, so that only the
        // drag can put it on.
        if (Shows(Sidearm + Scope + "/Icon")) Drag(At(Sidearm + Scope), At("Columns/Bag"));
        Assert.False(Shows(Sidearm + Scope + "/Icon"));
        Drag(RowOf(RedDot), At(Sidearm + "/Box"));
        Assert.True(Shows(Sidearm + Scope + "/Icon"));

        // Lies on the ground and is dropped on a slot for long guns. It has to end in the sidearm
        // slot and leave both long guns as they were.
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Revolver, hud.Player.Transform.Position, Vector3.Zero, 0);
        GameWorld.Run(seconds: 1.5);
        Drag(FirstNear(), At(Main));
        GameWorld.Run(seconds: 1);
        Assert.Equal((("Heron scope4x", "Skylark scope2x"), ItemConfigUtils.GetItemConfigDisplayName(Revolver)), (Guns(), Text(Sidearm + Gun)));

        // It takes no grip, and its magazine moves up into that place.
        Drag(At(Main + Gun), At("Columns/Near"));
        foreach (var item in new[] { GoldenEagle, Magazine }) hud.Battle.Give(hud.Player, item);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(("Golden Eagle", Configs.Weapon[GoldenEagle].ShowIcon), (Text(Main + Gun), At(Main + "/Box/Model/Image").Get<Image>()!.Sprite!.Name));
        // The name of an empty place and the icon of a part exclude each other. Putting the
        // magazine on and taking it off has to flip both.
        Drag(At(Reserve + Clip), At(Main + "/Box"));
        Assert.Equal((true, false), (Shows(Main + Clip + "/Icon"), Shows(Main + Clip + "/Text")));
        Drag(At(Main + Clip), At("Columns/Bag"));
        Assert.Equal((false, true), (Shows(Main + Clip + "/Icon"), Shows(Main + Clip + "/Text")));

        static (string, string) Guns() => (Read(Main), Read(Reserve));
        // Joins the gun's name and the sprite of its scope, as in "Skylark scope2x", or ends in
        // "none" when no scope icon shows.
        static string Read(string card) => $"{Text(card + Gun)} {(Shows(card + Scope + "/Icon") ? At(card + Scope + "/Icon").Get<Image>()!.Sprite!.Name : "none")}";
    }

    [Fact]
    public void A_melee_weapon_is_exchanged_laid_down_and_taken_up_by_hand()
    {
        const int Bat = 10301002, Rake = 10301003;
        const string Card = "Columns/Weapons/Melee";
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Bat);
        // One weapon in the hand and one on the ground, so each drag has a partner to exchange
        // with.
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Rake, hud.Player.Transform.Position, Vector3.Zero, 0);
        GameWorld.Run(seconds: 1.5);
        BagModel.Instance.SetAutoPickBoo(false);
        Tap(EKey.Tab);
        string[] names = [NameOf(Bat), NameOf(Rake)];
        // Starts with the bat in hand, then takes rake, bat and rake in turn. After each exchange
        // the other name has to lie nearby, so nothing is lost or doubled.
        foreach (var name in new[] { names[1], names[0], names[1] })
        {
            Drag(FirstNear(), At(Card));
            GameWorld.Run(seconds: 1);
            Assert.Equal((name, names.Single(other => other != name)), (Text(Card + "/Box/Name"), FirstNear().Find("Name")!.Get<Text>()!.Value));
        }
        Click(At(Card + "/Box"));
        Assert.Equal((names[1], true, false), (Text("Tips/Name"), Shows("Tips/DropAll"), Shows("Tips/Use")));
        Drag(At(Card + "/Box"), At("Columns/Abandon"));
        Assert.True(Shows(Card + "/Empty"));

        static string NameOf(int item) => ItemConfigUtils.GetItemConfigDisplayName(item)!;
    }

    [Fact]
    public void A_souvenir_tells_what_it_is_and_is_laid_down_in_part()
    {
        const int Wood = 60400001, Marble = 60500001;
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Wood, 8);
        hud.Battle.Give(hud.Player, Marble);
        GameWorld.Run(seconds: 0.5);
        BagModel.Instance.SetAutoPickBoo(false);
        Tap(EKey.Tab);
        Assert.Equal((true, false), (Shows("Columns/Near/Empty"), Shows("Columns/Bag/Empty")));
        Click(RowOf(Marble));
        Assert.Equal("Keepsake", Text("Tips/Type"));
        // Removes the single marble, so that exactly one active row is left to click on.
        Drag(RowOf(Marble), At("Columns/Abandon"));
        Click(Assert.Single(At(Rows).Transform.Children, static row => row.SceneObject.Active).SceneObject);
        Assert.Equal(("Wood", "Material", "A log of island pine. A souvenir."), (Text("Tips/Name"), Text("Tips/Type"), Text("Tips/Desc")));
        Assert.Equal((false, false, true), (Shows("Tips/Use"), Shows("Tips/Equip"), Shows("Tips/DropAll")));
        Click(At("Tips/DropSome"));
        Tap(EKey.Enter, thenSeconds: 0.5);
        // The split offers half of the eight, so four stay in the bag and four lie nearby. The
        // marble lies there too, hence the search by item.
        Assert.Equal((4, 4), (hud.Player.CharDataOwner.bagItemData.Single().Count, BagModel.Instance.GetNearInfoList().Single(static row => row.itemID == Wood).itemNum));
        Assert.False(Shows("Columns/Near/Empty"));
    }

    [Fact]
    public void Medicine_is_refused_to_the_healthy_and_taken_by_the_wounded()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Frag);
        hud.Battle.Give(hud.Player, Bandage, 2);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.Tab);
        // The bandages were given after the grenade and still come first, so the rows do not
        // follow the order of arrival.
        Assert.Same(RowOf(Bandage), FirstRow());
        Click(RowOf(Bandage));
        Click(At("Tips/Use"));
        Assert.Equal((LanguageUtil.GetDescTextByKey(89), false), (Message(), Shows("Tips")));
        // Leaves 40 points of health, the value that the last check compares with.
        hud.Hurt(60);
        Click(RowOf(Bandage));
        Click(At("Tips/Use"));
        Assert.True(hud.Shows("TimeBox"));
        GameWorld.Run(seconds: 5);
        Assert.True(hud.Player.CharData.currentHealth > 40);
    }

    /// <summary>
    /// Throws with the path in the message, so a renamed widget shows up as a missing path and not
    /// as a null reference.
    /// </summary>
    static SceneObject At(string path) => View.Find(path) ?? throw new ArgumentException(path);

    static bool Shows(string path) => At(path).ActiveInScene;

    static string Text(string path) => At(path).Get<Text>()!.Value;

    static string Message() => FindView("FlowMsgView")!.GetInChildren<Text>()!.Value;

    /// <summary>
    /// Hidden tabs are left out, so an index counts only those the player can see.
    /// </summary>
    static List<SceneObject> Tabs() => [.. At("Columns/Tabs/Viewport/content").Transform.Children.Select(static tab => tab.SceneObject).Where(static tab => tab.Active)];

    /// <summary>
    /// Takes the first visible row in list order and throws when there is none.
    /// </summary>
    static SceneObject FirstRow() => At(Rows).Transform.Children.First(static row => row.SceneObject.Active).SceneObject;

    static SceneObject FirstNear() => At("Columns/Near/List/Viewport/content").Transform.Children.First(static row => row.SceneObject.Active).SceneObject;

    /// <summary>
    /// Finds a row by the name it displays, as rows are not looked up by item number. Hidden rows
    /// are passed over, because their text does not count.
    /// </summary>
    static SceneObject RowOf(int item) => At(Rows).Transform.Children.Select(static row => row.SceneObject)
        .First(row => row.Active && row.Find("Name")!.Get<Text>()!.Value == ItemConfigUtils.GetItemConfigDisplayName(item));

    /// <summary>
    /// Goes from the widget's own coordinates through the world to screen pixels, the unit in which
    /// Touch takes its points.
    /// </summary>
    static Vector2 Middle(SceneObject widget) => Canvas.WorldToScreen(widget.Transform.TransformPoint(new(widget.Rect!.Area.Center, 0)));

    /// <summary>
    /// Gives a rectangle in the space of the canvas, not in pixels. It is meant for comparing
    /// widgets with each other and must not be passed to Touch.
    /// </summary>
    static Rect Bounds(SceneObject widget)
    {
        var (min, max) = (OnCanvas(widget.Rect!.Area.Min), OnCanvas(widget.Rect.Area.Max));
        return new(min, max - min);

        Vector2 OnCanvas(Vector2 point) => widget.Transform.TransformPoint(new(point, 0)).AsVector2();
    }

    static void Click(SceneObject widget) => Drag(widget, widget);

    /// <summary>
    /// The goal is worked out before the press, because the press or the drag may hide or shift
    /// widgets. The closing quarter of a second lets the battle carry out the action.
    /// </summary>
    static void Drag(SceneObject from, SceneObject to)
    {
        var goal = Middle(to);
        Touch(Pointer.Mouse, Middle(from));
        Touch(Pointer.Mouse, goal);
        Touch(Pointer.Mouse, goal, isDown: false);
        GameWorld.Run(seconds: 0.25);
    }
}
