/*
 * Plays through the HUD's item panels: weapon slots, attachment cards, the scope, grenade and
 * medicine lists, the lists of loose and boxed loot, and the armour and bag gauges. Most tests
 * build a HudRig, give items or spawn goods near the player, feed keys, wheel or taps, let the
 * world run, and then read what the HUD, BagModel or the player's own data holds. Some drive a
 * LootCursor or LootRow directly, without the list around it. Input and events take effect as the
 * world runs, so the waits between steps are part of what is tested. BagModel.Instance is the
 * state that the panels and the cursor share, so a battle has to be set up before either is asked.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class ItemPanelTests
{
    /// <summary>
    /// Item ids for the tests to give and spawn; further ones come from HudRig through the static
    /// using. ChoiceSound is no item but the number looked up among the sounds in use after a
    /// choice.
    /// </summary>
    const int PistolAmmo = 40100002, Scope2x = 20102003, Scope4x = 20102004, Scope8x = 20102005, RedDot = 20102001, ExtendedMagazine = 20104001, Helmet2 = 30200002, FirstAid = 40300002, Cluster = 10401002, ChoiceSound = 31;

    /// <summary>
    /// The same -1 is read in two ways: as loaded rounds it is shown as a red 0, while as a reserve
    /// it means endless and gives the yellow sign. A reserve of 0 is red like an empty gun.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, "<color=#FF8A7A>0</color>", "<color=#FF8A7A>/0</color>")]
    [InlineData(24, -1, "<color=#FFFFFF>24</color>", "<color=#FFFF00>/<size=28>∞</size></color>")]
    public void Rounds_are_red_at_zero_and_endless_below_it(int loaded, int reserve, string loadedText, string reserveText) =>
        Assert.Equal((loadedText, reserveText), (AmmoTexts.Loaded(loaded), AmmoTexts.Reserve(reserve)));

    /// <summary>
    /// Two guns of one kind are told apart by their rounds. One shot leaves the first at 29 while
    /// the second, given later, keeps its 30, so a slot that showed the other's gun would be
    /// noticed.
    /// </summary>
    [Fact]
    public void The_slots_show_each_gun_its_rounds_and_which_is_in_hand()
    {
        var hud = new HudRig().Armed();
        // A full magazine leaves nothing to reload, so the button is dead until the shot below has
        // used up a round.
        Assert.False(hud["ActionGroup/ReloadBtn"].Get<Button>()!.Interactable);
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Assert.True(hud["ActionGroup/ReloadBtn"].Get<Button>()!.Interactable);
        hud.Battle.Give(hud.Player, Const.R1895Id);
        hud.Battle.Give(hud.Player, Skylark);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal("Sparrow", hud.Text("WeaponBG/WeaponAssist/Name"));
        // The middle of the three flags is slot 2, which the key has just chosen. The switch needs
        // its second and a half before the slots tell the new state.
        Tap(EKey.D2, thenSeconds: 1.5);
        Assert.Equal([false, true, false], hud.Panel<CtrlUI_WeaponInfo>().Slots.Select(static slot => slot.isOn));
        Assert.Equal(("Skylark", AmmoTexts.Loaded(29), AmmoTexts.Loaded(30)), (hud.Text("WeaponBG/Weapon1/Name"), hud.Text("WeaponBG/Weapon1/Text"), hud.Text("WeaponBG/Weapon2/Text")));
        Assert.Equal(AmmoTexts.Reserve(hud.Player.ItemNetComp.GetAmmo(Skylark)), hud.Text("WeaponBG/Weapon2/Text/Text"));
        // The picture's own scale has to be counted in, because it changes what is seen without
        // changing the rectangle's width. It must fill at least half of the slot and not stick
        // out.
        var (picture, slot) = (hud["WeaponBG/Weapon1/Image"].Rect!, hud["WeaponBG/Weapon1"].Rect!);
        Assert.InRange(picture.Width * picture.LocalScale.X / slot.Width, 0.5f, 1);

        Assert.True(hud.Shows("DragArea/SwitchFireMode"));
        Tap(EKey.D3, thenSeconds: 1.5);
        Assert.False(hud.Shows("DragArea/SwitchFireMode"));
        Tap(EKey.D2, thenSeconds: 1.5);
        // The turns build on each other. From index 1 a turn of -1 goes on to index 2, and the
        // turn of 1 then comes back to index 1.
        foreach (var (turn, next) in new[] { (-1, 2), (1, 1) })
        {
            Input.FeedScroll(turn);
            GameWorld.Run(seconds: 1.5);
            Assert.True(hud.Panel<CtrlUI_WeaponInfo>().Slots[next].isOn);
        }

        // After the death event the key for slot 1 must do nothing, so index 1, chosen by the
        // wheel before, is still lit.
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        Tap(EKey.D1, thenSeconds: 1.5);
        Assert.True(hud.Panel<CtrlUI_WeaponInfo>().Slots[1].isOn);
    }

    /// <summary>
    /// The player's own rifle is in the slots until the watching starts, after which the watched
    /// player's gun alone is named. A second rifle given to the own player must leave the list as
    /// it is, whereas one given to the watched player has to appear.
    /// </summary>
    [Fact]
    public void The_slots_follow_a_watched_player_and_no_longer_the_own_weapons()
    {
        var battle = TestBattle.Survival();
        var watched = battle.AddPlayer("watched");
        var hud = new HudRig(battle.Begin()).Armed();
        battle.Place(watched, hud.Player.Transform.Position + Vector3.UnitX * 3);
        battle.Give(watched, Const.R1895Id);
        GameWorld.Run(seconds: 1.5);

        EventCenter.fire(Events.CLIENT_ON_WATCHED_PLAYER_CREATE, watched.NetId);
        Assert.Equal(["Sparrow"], Names());
        battle.Give(hud.Player, Skylark);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(["Sparrow"], Names());
        battle.Give(watched, Skylark);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(["Skylark", "Sparrow"], Names());

        // Takes the names in the order of the slots and leaves out a slot whose name is switched
        // off, as an empty one's is.
        IEnumerable<string> Names() => hud.ShownChildren("WeaponBG").Select(static slot => slot.Find("Name")!).Where(static name => name.Active).Select(static name => name.Get<Text>()!.Value);
    }

    /// <summary>
    /// Both parts are given at once, yet one value is on show at a time: first +8, then 2x, then
    /// none. The waits follow the first card through its fading to the second one.
    /// </summary>
    [Fact]
    public void Cards_of_attachments_wait_for_each_other_and_a_magazine_tells_what_it_adds()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, ExtendedMagazine);
        hud.Battle.Give(hud.Player, Scope2x);
        GameWorld.Run(seconds: 1);
        Assert.Equal(["+8"], CardValues());

        // Its words fade where they stood.
        var card = hud.ShownChildren("WeaponBG").Single(static child => child.Find("Text (1)") != null).Transform;
        // The two names differ in case alone and belong to two texts of the card. Their places are
        // kept before the fading starts, because the comparison needs where the words stood while
        // the card was whole.
        var places = new[] { "text (1)", "Text (1)" }.Select(name => Bounds(card.Find(name)!.SceneObject)).ToList();
        TestBattle.RunUntil(() => Fading().Count > 0, "the card to go");
        Assert.Equal(places, Fading().ConvertAll(Bounds));
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(["2x"], CardValues());
        GameWorld.Run(seconds: 2);
        Assert.Empty(CardValues());

        // The fading words are further children of the same card, found by the start of their
        // name. They are compared in child order, so that order has to match the two places kept
        // above.
        List<SceneObject> Fading() => [.. card.Children.Select(static child => child.SceneObject).Where(static child => child.Active && child.Name.StartsWith("fx_ui_08", StringComparison.Ordinal))];
        // Position and scaled size together describe what is seen. A text with another size but a
        // matching scale would still count as equal.
        static (Vector3, Vector2) Bounds(SceneObject text) => (text.Transform.LocalPosition, text.Rect!.Size * text.Transform.LocalScale.X);
        // A child without that text gives null, which OfType drops, so the result holds the values
        // of the cards and nothing for the weapon slots.
        IEnumerable<string> CardValues() => hud.ShownChildren("WeaponBG").Select(static child => child.Find("Text (1)")?.Get<Text>()!.Value).OfType<string>();
    }

    /// <summary>Also while a reload keeps the sights down.</summary>
    [Theory, InlineData(false), InlineData(true), InlineData(false, true)]
    public void The_wheel_changes_the_scope_while_aiming_and_the_aim_comes_back(bool pressesAgain, bool reloads = false)
    {
        // The three cases are holding the button throughout, letting go and pressing again during
        // the change, and starting a reload first. In all of them the sights have to be up at the
        // end.
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Scope2x);
        hud.Battle.Give(hud.Player, Scope4x);
        GameWorld.Run(seconds: 1);
        var before = hud.Text("MirrorBtn/Text");
        Hold(EKey.MouseRight);
        // The shot comes first because a full magazine would leave nothing to reload. The right
        // button stays down meanwhile.
        if (reloads)
            foreach (var key in (EKey[])[EKey.MouseLeft, EKey.R]) Tap(key, thenSeconds: 0.3);
        Input.FeedScroll(1);
        GameWorld.Run(seconds: 0.1);
        // With pressesAgain this lets the button go, and the next line presses it anew. Otherwise
        // both lines report it as still held.
        Hold(EKey.MouseRight, !pressesAgain);
        Hold(EKey.MouseRight);
        GameWorld.Run(reloads ? 4 : 0.7);
        // Sorting makes it unimportant which scope was fitted first. Both texts have to turn up,
        // so an unchanged scope, which would give the same text twice, fails.
        Assert.Equal(["x2", "x4"], new[] { before, hud.Text("MirrorBtn/Text") }.Order());
        Assert.True(hud.Actor.IsAim);
    }

    /// <summary>The second click comes while the sights are still down for the first one, or before the server has answered that.</summary>
    [Theory, InlineData(1), InlineData(10)]
    public void Two_quick_clicks_of_the_wheel_while_aiming_go_on_by_two_scopes_and_change_no_gun(int framesBetween)
    {
        // The array holds the scopes in the order in which the wheel is expected to go round, and
        // the target is two places on, wrapping at the end. Starting from Scope2x at index 1, (1 +
        // 2) % 3 gives 0, which is RedDot.
        int[] scopes = [RedDot, Scope2x, Scope4x];
        var hud = new HudRig().Armed();
        // The second gun is there to make a wrong reaction possible: if a click changed guns
        // instead of scopes, the weapon id compared at the end would differ.
        foreach (var thing in scopes.Append(Items.Goods.Heron)) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 1);
        var gun = BagModel.Instance.GetActiveWeaponInfo()!;
        var (id, before) = (gun.weaponID, Array.IndexOf(scopes, gun.mirrorID));
        Hold(EKey.MouseRight);
        for (var i = 0; i < 2; i++)
        {
            Input.FeedScroll(1);
            GameWorld.RunFrames(framesBetween);
        }
        GameWorld.Run(seconds: 1);
        // The active gun is asked for again, so that the comparison rests on the state after both
        // clicks.
        gun = BagModel.Instance.GetActiveWeaponInfo()!;
        Assert.Equal((id, scopes[(before + 2) % scopes.Length], true), (gun.weaponID, gun.mirrorID, hud.Actor.IsAim));
    }

    /// <summary>
    /// The touch controls are switched on before any button is touched, since these tests find a
    /// button by its place on the screen. The field of view is kept while aiming through the first
    /// scope, so a different value at the end shows that another scope is in use and not just that
    /// the aim returned.
    /// </summary>
    [Fact]
    public void Fingers_change_the_scope_while_aiming_and_the_aim_comes_back()
    {
        var hud = new HudRig().Armed();
        foreach (var scope in new[] { Scope2x, Scope4x }) hud.Battle.Give(hud.Player, scope);
        SwitchTouchControlsOn();
        GameWorld.Run(seconds: 1);
        Touched("ActionGroup/AimBtn");
        var zoom = hud.Actor.playerController!.m_FpCamera!.FieldOfView;
        Touched("MirrorBtn");
        new KeyPointer(20).Tap(hud.ShownChildren("MirrorBtn/MirrorScro/Viewport/content")[0]);
        GameWorld.Run(seconds: 1);
        Assert.True(hud.Actor.IsAim);
        Assert.NotEqual(zoom, hud.Actor.playerController.m_FpCamera.FieldOfView);

        // Presses and lifts one finger on a button and then insists on the aim. Called for the
        // scope button, it thus also checks that opening the list does not lower the sights.
        void Touched(string button)
        {
            Touch(0, hud.PixelOf(button));
            Touch(0, hud.PixelOf(button), isDown: false);
            GameWorld.Run(seconds: 0.5);
            Assert.True(hud.Actor.IsAim);
        }
    }

    /// <summary>
    /// The cursor begins on row 0, and a turn of -1 moves it down to row 1. That row's number is
    /// noted before the key is pressed, because the list shrinks once the thing is taken.
    /// </summary>
    [Fact]
    public void The_wheel_moves_the_cursor_of_the_near_list_and_F_takes_its_row()
    {
        var hud = new HudRig();
        foreach (var id in new[] { 20101001, 20101005, 20103001 }) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(id, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 3, "the list");
        var second = BagModel.Instance._NearInfoList[1].netID;
        Input.FeedScroll(-1);
        Tap(EKey.F, thenSeconds: 1);
        Assert.Equal([second], hud.Player.CharDataOwner.bagItemData.Select(static item => item.NetID));
        Assert.Equal(2, hud.ShownChildren("NearBtn/NearScroBox/NearScro/Viewport/content").Count);
    }

    /// <summary>The key draws that.</summary>
    /// <summary>He presses it twice, which does not break off what he has begun.</summary>
    [Theory, InlineData(AgentActionFactory.AgentState.Draw), InlineData(AgentActionFactory.AgentState.Rescue)]
    public void No_row_has_the_key_that_draws_a_sword_or_helps_a_mate_up(AgentActionFactory.AgentState action)
    {
        // The two rows stay visible while another prompt owns the key, but none of them is offered
        // or marked. The three values compared in the loop are the offered rows, the mark, and the
        // shown rows.
        const string Rows = "NearBtn/NearScroBox/NearScro/Viewport/content";
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        var near = hud.Panel<CtrlUI_NearItemInfo>();
        var place = hud.Player.Transform.Position;
        foreach (var id in new[] { 20101001, 20103001 }) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(id, place, Vector3.Zero, 0);
        TestBattle.RunUntil(() => near.OfferedRows == 2 && HasKey(), "the list");
        // For drawing, a sword is laid at the player's feet. For helping, the mate is set down one
        // unit away and made to fall, so that the rescue button comes up.
        if (action == AgentActionFactory.AgentState.Draw) GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, place, Vector3.Zero, 0);
        else
        {
            battle.Place(mate, place + Vector3.UnitX);
            mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        }
        TestBattle.RunUntil(() => hud.Shows(action == AgentActionFactory.AgentState.Draw ? "DrawBtn" : "RescueBtn"), "its button");
        // The button may show before the list has reacted in its turn, so one more frame is given
        // before the list is read.
        GameWorld.RunFrames(1);
        // The second round presses the key while the action is already going on. The state read
        // after the loop shows that this neither cancelled it nor took anything.
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal((0, false, 2), (near.OfferedRows, HasKey(), hud.ShownChildren(Rows).Count));
            Tap(EKey.F, thenSeconds: 0.3);
        }
        Assert.Equal(action, hud.Actor.AgentState);
        // The action has to run to its end before the list gets the key back, hence the longer
        // limit of 12 seconds.
        TestBattle.RunUntil(() => near.OfferedRows == 2 && HasKey(), "the key on a row again", seconds: 12);

        bool HasKey() => hud.ShownChildren(Rows).Exists(static row => row.Node("Cursor").Active);
    }

    /// <summary>He means to help his mate up, who has just gone out of reach.</summary>
    [Fact]
    public void F_exchanges_no_gun_in_the_moment_in_which_the_key_comes_back_to_the_list()
    {
        // With both gun places full, taking the Swift would cost a gun. The first press comes
        // right after the key has returned to the list and must be ignored, while the second,
        // after twice the slip time, is meant for the row and exchanges.
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        var hud = WithTwoGuns(battle.Begin());
        battle.Place(mate, hud.Player.Transform.Position + Vector3.UnitX);
        mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        TestBattle.RunUntil(() => hud.Shows("RescueBtn"), "its button");
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Items.Goods.Swift, hud.Player.Transform.Position, Vector3.Zero, 0);
        var near = hud.Panel<CtrlUI_NearItemInfo>();
        TestBattle.RunUntil(() => near.IsKeyTaken, "the list without the key");
        // The list has been standing for longer than the slip time when the mate leaves. What
        // holds the first press back is then the return of the key and not the recent appearance
        // of the row.
        GameWorld.Run(2 * LootCursor.SlipSeconds);
        battle.Place(mate, hud.Player.Transform.Position + Vector3.UnitX * 20);
        TestBattle.RunUntil(() => near.OfferedRows == 1, "the key on the list");
        // Each pair holds how long to wait after the press and whether the Swift should be in hand
        // by then: false after the first press, true after the second.
        foreach (var (wait, taken) in ((double, bool)[])[(2 * LootCursor.SlipSeconds, false), (1.5, true)])
        {
            Tap(EKey.F, wait);
            Assert.Equal(taken, hud.Actor.m_WeaponsManger!.HasTwinOf(Items.Goods.Swift));
        }
    }

    /// <summary>He has left another one behind.</summary>
    [Fact]
    public void F_takes_a_gun_as_soon_as_it_is_within_reach()
    {
        // He passes one gun, crosses a stretch with nothing in reach, and comes to the next, so
        // the offered rows go 1, 0, 1. No wait follows the last stop, and the single press there
        // must exchange at once, unlike a press on a row that slid under the key.
        var hud = WithTwoGuns(new Playground().Battle);
        var near = hud.Panel<CtrlUI_NearItemInfo>();
        var place = hud.Player.Transform.Position;
        foreach (var (gun, away) in ((int, float)[])[(Items.Goods.Swift, 0), (Items.Goods.EagleOwl, 20)]) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(gun, place + Vector3.UnitX * away, Vector3.Zero, 0);
        foreach (var away in (float[])[0, 10, 20])
        {
            hud.Battle.Place(hud.Player, place + Vector3.UnitX * away);
            TestBattle.RunUntil(() => near.OfferedRows == (away == 10 ? 0 : 1), "the list");
            if (away < 20) GameWorld.Run(2 * LootCursor.SlipSeconds);
        }
        Tap(EKey.F, thenSeconds: 1.5);
        Assert.True(hud.Actor.m_WeaponsManger!.HasTwinOf(Items.Goods.EagleOwl));
    }

    /// <summary>
    /// Returns once the reserve slot holds a gun, where an id of 0 stands for none. From then on a
    /// further gun can be taken only in exchange, which is what the callers rely on.
    /// </summary>
    static HudRig WithTwoGuns(TestBattle battle)
    {
        var hud = new HudRig(battle);
        foreach (var id in new[] { 10101001, 10101002 }) battle.Give(hud.Player, id);
        TestBattle.RunUntil(static () => BagModel.Instance._ReserveWeaponInfo.weaponID != 0, "both guns", seconds: 5);
        return hud;
    }

    /// <summary>
    /// The enemy is first put straight ahead, where the list does not cover him and stays at full
    /// strength. Then he stands behind the list as the camera sees it, and its alpha must fall to
    /// between 0.1 and 0.3. The key is tried in that faint state.
    /// </summary>
    [Fact]
    public void The_near_list_grows_faint_before_an_enemy_in_sight_and_still_gives()
    {
        const string List = "NearBtn/NearScroBox";
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(ExtendedMagazine, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 1, "the list");
        var camera = hud.Actor.playerController!.m_FpCamera!;
        // This sends the middle of the list 12 units out from the camera and brings the point to
        // the player's height, so that an enemy placed there stands on the ground.
        var behind = camera.ScreenToWorld(new Vector3(HudTile.PixelsOf(hud[List].Rect!).Center, 12)) with { Y = hud.Player.Transform.Position.Y };
        Assert.Equal(1, AlphaWithEnemyAt(hud.Player.Transform.Position + camera.Transform.Forward * 12));
        Assert.InRange(AlphaWithEnemyAt(behind), 0.1f, 0.3f);
        Tap(EKey.F, thenSeconds: 1);
        Assert.Single(hud.Player.CharDataOwner.bagItemData);

        // Gives the list a second to change its strength before the value is read, since a reading
        // right after the move could catch it halfway.
        float AlphaWithEnemyAt(Vector3 place)
        {
            battle.Place(enemy, place);
            GameWorld.Run(seconds: 1);
            return hud[List].Get<CanvasGroup>()!.Alpha;
        }
    }

    /// <summary>
    /// One of two things must be gone in the end although the key was pressed in the middle of a
    /// gun change, so the press has to be kept until his hands are free. The wheel hint goes with
    /// the second row, as one row leaves nothing to choose.
    /// </summary>
    [Fact]
    public void F_while_he_changes_guns_takes_the_thing_afterwards_and_one_row_offers_no_wheel()
    {
        const string WheelHint = "NearBtn/CloseImg/Hint";
        var hud = new HudRig().Armed();
        foreach (var id in new[] { 20101001, 20103001 }) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(id, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 2, "the list");
        Assert.True(hud.Shows(WheelHint));
        Tap(EKey.X);
        // Makes sure that the change is still going on; without this the next press might come
        // after it and prove nothing.
        Assert.True(hud.Actor.ChangeWeapon);
        Tap(EKey.F, thenSeconds: 2);
        Assert.Equal((1, false), (hud.Panel<CtrlUI_NearItemInfo>().OfferedRows, hud.Shows(WheelHint)));
    }

    /// <summary>
    /// Three taps fold, open and fold the list. The picture for opening is shown just when the list
    /// is not, and the flag for picking up by himself follows the list. The key then opens the
    /// folded list again.
    /// </summary>
    [Fact]
    public void A_click_beside_the_near_list_folds_it_and_takes_nothing_by_itself_until_the_next()
    {
        var hud = new HudRig();
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(20101001, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 1, "the list");
        foreach (var isOpen in new[] { false, true, false })
        {
            new KeyPointer(20).Tap(hud["NearBtn"]);
            GameWorld.Run(seconds: 0.1);
            Assert.Equal((isOpen, !isOpen, isOpen), (hud.Shows("NearBtn/NearScroBox"), hud.Shows("NearBtn/OpenImg"), BagModel.Instance.isAutoPickBoo));
        }
        Tap(EKey.F);
        Assert.True(hud.Shows("NearBtn/NearScroBox"));
    }

    /// <summary>
    /// Both settings are on, so the folding of the list decides whether he helps himself. The
    /// bandage lies at his feet for two seconds without being taken, and goes into the bag after
    /// the list is opened, with no key pressed.
    /// </summary>
    [Fact]
    public void With_the_list_folded_he_takes_nothing_by_himself_if_he_wants_it_so_and_all_at_his_feet_when_it_opens()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        var pickup = GameSettings.Instance.PickupSetting;
        pickup.AutoPickupOn = pickup.CloseListAutoPickupOff = true;
        // Without a gun, he leaves its parts lying.
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(20101001, hud.Player.Transform.Position, Vector3.Zero, 0);
        // The part is there to bring up a list that can be folded. It has to be something that he
        // does not pick up by himself, or the list would be gone again before the tap.
        TestBattle.RunUntil(() => hud.Shows("NearBtn/NearScroBox"), "the list");
        new KeyPointer(20).Tap(hud["NearBtn"]);
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Bandage, hud.Player.Transform.Position, Vector3.Zero, 0);
        GameWorld.Run(seconds: 2);
        Assert.Equal(0, hud.Player.CharDataOwner.BagCount(Bandage));
        new KeyPointer(20).Tap(hud["NearBtn"]);
        GameWorld.Run(seconds: 2);
        Assert.True(hud.Player.CharDataOwner.BagCount(Bandage) > 0);
    }

    /// <summary>
    /// The better armour is taken into the empty place. The lighter one is offered in its turn, but
    /// the plain press leaves the better one on, and the same press after a turn of the wheel puts
    /// the lighter one on.
    /// </summary>
    [Fact]
    public void F_takes_armour_and_exchanges_it_for_no_worse_unless_that_is_chosen()
    {
        const int Light = 30100001, Better = 30100002;
        var hud = new HudRig();
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Better, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 1, "the list");
        Tap(EKey.F, thenSeconds: 1);
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Light, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 1, "the list");
        Tap(EKey.F, thenSeconds: 1);
        Assert.Equal(Better, BagModel.Instance._BodyWeaponInfo.weaponID);
        Input.FeedScroll(-1);
        Tap(EKey.F, thenSeconds: 1);
        Assert.Equal(Light, BagModel.Instance._BodyWeaponInfo.weaponID);
    }

    /// <summary>
    /// Six presses bring 90 rounds and the one after the wheel brings 30 more. Seven equal heaps
    /// were laid down, so three were taken, the other presses were refused, and there was still
    /// enough left to refuse and to choose from.
    /// </summary>
    [Fact]
    public void F_takes_no_more_ammunition_than_the_settings_ask_for_unless_it_is_chosen()
    {
        var hud = new HudRig();
        for (var i = 0; i < 7; i++) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(PistolAmmo, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 7, "the list");
        for (var i = 0; i < 6; i++) Tap(EKey.F, thenSeconds: 1);
        Assert.Equal(90, Rounds());
        Input.FeedScroll(-1);
        Tap(EKey.F, thenSeconds: 1);
        Assert.Equal(120, Rounds());

        // Adds up the whole bag, which works as a count of rounds because nothing else was given
        // or spawned here.
        int Rounds() => hud.Player.CharDataOwner.bagItemData.Sum(static item => item.Count);
    }

    /// <summary>
    /// Two guns are carried and two lie there. The first two presses have to bring a new gun each,
    /// and the third must change nothing, as what is left on the ground is what he laid down.
    /// </summary>
    [Fact]
    public void F_at_a_heap_takes_back_no_gun_that_he_has_just_laid_down_unless_it_is_chosen()
    {
        var hud = new HudRig();
        foreach (var id in new[] { 10101001, 10101002 }) hud.Battle.Give(hud.Player, id);
        foreach (var id in new[] { 10103001, 10101003 }) GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(id, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == 2, "the list");
        // The list holds the gun in hand before any press and after each of the three. Three
        // different guns among the four entries, with the last two equal, mean two exchanges and a
        // refusal.
        var held = new List<int> { InHand() };
        for (var i = 0; i < 3; i++)
        {
            Tap(EKey.F, thenSeconds: 1.5);
            held.Add(InHand());
        }
        Assert.Equal((3, held[2]), (held.Distinct().Count(), held[3]));
        Assert.DoesNotContain(BagModel.Instance.GetNearInfoList(), BagModel.Instance.CheckBagInfoCouldUse);
        Input.FeedScroll(-1);
        Tap(EKey.F, thenSeconds: 1.5);
        Assert.NotEqual(held[3], InHand());

        // With empty hands this gives 0, so the list above can hold an entry for that state too.
        static int InHand() => BagModel.Instance.GetActiveWeaponInfo()?.weaponID ?? 0;
    }

    /// <summary>
    /// A box row is loaded beside the row of the near list, because the two have description texts
    /// of their own and a sentence that fits one may be too long for the other.
    /// </summary>
    [Fact]
    public void Names_and_tips_follow_the_language_and_neither_loot_list_cuts_a_description_short()
    {
        const string row = "NearBtn/NearScroBox/NearScro/Viewport/content";
        var hud = new HudRig().Armed();
        var grenade = hud.Battle.Give(hud.Player, Shooter.Frag).Grenade!;
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(ExtendedMagazine, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Shows("NearBtn"), "the list");
        var boxRow = ResHelper.LoadGameObject("Assets/GameAssets/UI/Prefab/viewItems/Controlitem.prefab", hud.Root.Transform)!;
        var descriptions = new[] { hud.ShownChildren(row)[0], boxRow }.Select(static shown => shown.Find("Name/Desc")!.Get<Text>()!).ToList();
        // Guns and bag items keep their description keys in separate tables. A key of 0 means no
        // description and is dropped before the words are looked up.
        var keys = Configs.Weapon.Values.Select(static gun => gun.DescribeKey).Concat(Configs.Battle_Bag.Values.Select(static item => item.DescribeKey));
        foreach (var language in new[] { "简体中文", "English" })
        {
            // The texts are gathered before and after the switch, and no single one may appear in
            // both sets. The language in use at the start must therefore differ from the first in
            // the array. The order ends on English.
            var before = Texts();
            LanguageUtil.SetCurLanguage(language);
            Assert.Empty(Texts().Intersect(before));
            Assert.All(descriptions, text => Assert.Empty(keys.Where(static key => key != 0).Select(LanguageUtil.GetLanguageByKey).Where(words => IsCut(text, words)).ToList()));
        }

        // SetShortened puts the words into the text itself, shortened if they do not fit, so a
        // value that differs from what was given has been cut. The text keeps the last words
        // tried.
        static bool IsCut(Text text, string words)
        {
            text.SetShortened(words);
            return text.Value != words;
        }

        // Collects words from the weapon slot, the fire mode button, the near list, the tips and a
        // grenade already in the bag. These were built before the switch, apart from the tips,
        // which are made anew on each call.
        string[] Texts()
        {
            var tips = TipsContent.Of(new BagInfo { itemID = ExtendedMagazine }, isWorn: false, pose: null);
            return [hud.Text("WeaponBG/Weapon1/Name"), hud.Text("DragArea/SwitchFireMode/Text"), hud.ShownChildren(row)[0].Find("Name")!.Get<Text>()!.Value, tips.Type, tips.Description, grenade.Name];
        }
    }

    /// <summary>
    /// A single gun leaves the number empty, while three of a thing show "3". The quality is read
    /// from the name of the one active stripe, so two lit stripes or none fail as well.
    /// </summary>
    [Theory, InlineData(10105005, 1, "Quality1", ""), InlineData(10103001, 1, "Quality3", ""), InlineData(40200001, 3, "Quality1", "3")]
    public void What_lies_near_shows_its_quality_and_how_much_of_it_there_is(int item, uint count, string stripe, string number)
    {
        var hud = new HudRig();
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(item, hud.Player.Transform.Position, Vector3.Zero, count);
        TestBattle.RunUntil(() => hud.Shows("NearBtn"), "the list");
        var row = Assert.Single(hud.ShownChildren("NearBtn/NearScroBox/NearScro/Viewport/content"));
        Assert.Equal((stripe, number), (Assert.Single(row.Find("Quality")!.Transform.Children, static child => child.SceneObject.Active).SceneObject.Name, row.Node<Text>("Num").Value));
    }

    /// <summary>
    /// Falling down hides the list although the ammunition still lies there, and getting up brings
    /// it back without anything being spawned again.
    /// </summary>
    [Fact]
    public void The_near_list_gives_way_while_he_is_down()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(RifleAmmo, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Shows("NearBtn"), "the list");
        hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        TestBattle.RunUntil(() => !hud.Shows("NearBtn"), "no list");
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        TestBattle.RunUntil(() => hud.Shows("NearBtn"), "the list");
    }

    /// <summary>
    /// One loaded row is filled with one item after another, for loot, clothes and things of no use
    /// in a fight. The id is part of the compared pairs so that a failure tells which item it was.
    /// </summary>
    [Fact]
    public void No_loot_row_and_no_tip_says_the_name_again_below_it()
    {
        var hud = new HudRig();
        var shown = ResHelper.LoadGameObject("Assets/GameAssets/UI/Prefab/viewItems/Controlitem.prefab", hud.Root.Transform)!;
        var row = new LootRow(shown);
        // The table of avatars has more in it than the bag treats as clothes, so the ids are
        // filtered by the type that the bag gives them.
        var clothes = Configs.Avatar.Keys.Where(static id => BagItems._GetItemTypeByID(id) == BagItemType.Avatar).ToList();
        foreach (var id in Configs.BattleItemRefresh.Keys.Union(clothes).Union(Configs.NonCombatBag.Keys))
        {
            // Clothes are decided first, then things of no use in a fight, and what is left goes
            // in as a drug, whatever it is.
            var item = new BagInfo { itemID = id, itemNum = 1, itemType = clothes.Contains(id) ? ItemType.Clothes : Configs.NonCombatBag.ContainsKey(id) ? ItemType.UnCombat : ItemType.Drug };
            row.Render(item, countsFood: true);
            var tip = TipsContent.Of(item, isWorn: false, pose: null);
            Assert.NotEqual((id, shown.Node<Text>("Name").Value), (id, shown.Node<Text>("Name/Desc").Value));
            Assert.NotEqual((id, tip.Name), (id, tip.Description));
            // For clothes the row may say less than the tip: without its final full stop, the
            // row's line has to be the beginning of the tip's description.
            if (clothes.Contains(id)) Assert.StartsWith(shown.Node<Text>("Name/Desc").Value.TrimEnd('.'), tip.Description);
            // The picture is checked just for items from this one table. It is read after two
            // frames, since the row has been filled in this very moment.
            if (!Configs.NonCombatBag.TryGetValue(id, out var keepsake)) continue;
            GameWorld.RunFrames(2);
            Assert.Equal(keepsake.Icon, shown.Node<Image>("Icon").Sprite!.Path);
        }
    }

    /// <summary>
    /// The number must stand above the picture and to the right of the end of the name. A count of
    /// 120 is used because three digits take more room than the usual one or two.
    /// </summary>
    [Fact]
    public void In_a_box_the_number_of_a_thing_stands_free_of_its_name_and_picture()
    {
        var shown = ResHelper.LoadGameObject("Assets/GameAssets/UI/Prefab/viewItems/Controlitem.prefab", new HudRig().Root.Transform)!;
        var row = new LootRow(shown);
        var (name, number, icon) = (shown.Node<Text>("Name"), shown.Node<Text>("Num"), shown.Node("Icon").Rect!);
        Assert.True(BottomOf(number.Rect) > BottomOf(icon) + icon.Height);
        var counted = 0;
        foreach (var id in Configs.BattleItemRefresh.Keys.Union(Configs.NonCombatBag.Keys))
        {
            row.Render(new BagInfo { itemID = id, itemNum = 120, itemType = Configs.NonCombatBag.ContainsKey(id) ? ItemType.UnCombat : ItemType.Drug }, countsFood: true);
            // Some items show no number even at 120, and there is nothing to measure for them. The
            // count of measured ones has to pass 10, so that the test cannot succeed by skipping
            // everything.
            if (number.Value == "") continue;
            counted++;
            // The name runs from the left edge and the number ends at the right one. With a left
            // edge at 200, a width of 60 and digits 36 wide, the number begins at 224.
            var (endOfName, start) = (LeftOf(name.Rect) + name.PreferredWidth, LeftOf(number.Rect) + number.Rect.Width - number.PreferredWidth);
            Assert.True(endOfName < start, $"{name.Value} ends at {endOfName}, its number begins at {start}");
        }
        Assert.True(counted > 10);

        // Both helpers measure in the row's own space, so the results do not depend on where the
        // row hangs or how the canvas is scaled.
        float LeftOf(UiRect part) => shown.Transform.InverseTransformPoint(part.TransformPoint(new(part.Area.Min, 0))).X;
        float BottomOf(UiRect part) => shown.Transform.InverseTransformPoint(part.TransformPoint(new(part.Area.Min, 0))).Y;
    }

    /// <summary>
    /// The event puts a new HUD in place of the first. The rig looks its root up on each use, so
    /// the same variable reads the new one afterwards. A bandage laid down then has to reach the
    /// new near list.
    /// </summary>
    [Fact]
    public void A_hud_that_replaces_another_closes_its_gestures_and_still_hears_of_what_lies_near()
    {
        var hud = new HudRig();
        Tap(EKey.J);
        Assert.NotNull(FindView("BattleMotionShowView"));
        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.TrainingMode, canIsTriggerLuaBoo: true);
        GameWorld.RunFrames(2);
        Assert.Null(FindView("BattleMotionShowView"));
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Bandage, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Shows("NearBtn"), "the list", seconds: 3);
    }

    /// <summary>
    /// The bandage is given while he already swims, so the medicine panel has to stay away although
    /// its contents have changed. Then the HUD is replaced and the start of the game announced, and
    /// neither may bring the gun slot back.
    /// </summary>
    [Fact]
    public void A_swimmer_is_offered_neither_guns_nor_medicine_even_if_he_finds_some_or_comes_back()
    {
        const string Gun = "WeaponBG/Weapon1", Medicine = "RecConsume/ConsumeBox";
        var hud = new HudRig().Armed();
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        hud.Battle.Give(hud.Player, Bandage);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((false, false), (hud.Shows(Gun), hud.Shows(Medicine)));

        EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.TrainingMode, canIsTriggerLuaBoo: true);
        GameWorld.RunFrames(2);
        EventCenter.fire(Events.CLIENT_ON_START_GAME, false);
        Assert.False(hud.Shows(Gun));
    }

    /// <summary>
    /// Seven rows at three to a line need three lines, and 333 units for them are 111 a line. The
    /// group is 50 units taller for its heading. The rows are numbered by their counts, 1 to 7, so
    /// that it can be told which are left.
    /// </summary>
    [Fact]
    public void The_box_list_groups_its_rows_three_to_a_line_and_stays_as_the_player_left_it()
    {
        const string content = "BoxBtn/BoxScroBox/BoxScro/Viewport/content";
        var hud = new HudRig();
        var bag = BagModel.Instance;
        bag._PlayerBoxNameDic[1] = "Wren";
        bag._PlayerBoxBagDic[1] = [.. Enumerable.Range(1, 7).Select(static id => new BagInfo { itemID = Bandage, netID = (uint)(9000 + id), itemNum = id, itemType = ItemType.Drug })];
        EventCenter.fire(Events.AIR_LIST_PLAYER_DIC_UPDATE);
        Assert.True(hud.Shows("BoxBtn") && !hud.Shows("BoxBtn/BoxScroBox"));
        var group = Assert.Single(hud.ShownChildren(content));
        Assert.Equal(("Wren’s loot", 383, 333), (group.Find("DescTxt")!.Get<Text>()!.Value, group.Rect!.Height, group.Find("ItemBox")!.Rect!.Height));

        // Taking out the first five leaves the counts 6 and 7. The update must drop the old rows
        // from the group and must not unfold a list that the player has left closed.
        bag._PlayerBoxBagDic[1].RemoveRange(0, 5);
        EventCenter.fire(Events.AIR_LIST_PLAYER_DIC_UPDATE);
        Assert.False(hud.Shows("BoxBtn/BoxScroBox"));
        Assert.Equal(["6", "7"], group.Find("ItemBox")!.Transform.Children.Select(static row => row.Find("Num")!.Get<Text>()!.Value));
    }

    /// <summary>
    /// The wheel goes down one notch at a time to the last row and all the way back to the first.
    /// After each notch exactly one row is marked, and its centre has to lie inside the visible
    /// part of the list, which therefore must scroll along.
    /// </summary>
    [Fact]
    public void The_wheel_keeps_the_marked_row_of_a_full_box_in_sight()
    {
        const string List = "BoxBtn/BoxScroBox/BoxScro";
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        battle.AddPlayer("third");
        var hud = new HudRig(battle.Begin());
        battle.Place(enemy, hud.Player.Transform.Position + Vector3.UnitZ);
        // Fifteen things are more than the list can show at once. Nobody has a gun here, so the
        // parts stay loose and end up in the box.
        for (var i = 0; i < 15; i++) battle.Give(enemy, 20101001);
        enemy.CharDataOwner.Suicide();
        battle.Run(seconds: 1);
        if (!hud.Shows(List)) new KeyPointer(20).Tap(hud["BoxBtn"]);
        GameWorld.Run(seconds: 0.2);
        var rows = Assert.Single(hud.ShownChildren(List + "/Viewport/content")).Find("ItemBox")!.Transform.Children;
        // One notch fewer than there are rows leads from one end to the other. The second pair
        // starts where the first one ended.
        foreach (var (turn, last) in new[] { (-1, rows.Count - 1), (1, 0) })
        {
            for (var notch = 1; notch < rows.Count; notch++)
            {
                Input.FeedScroll(turn);
                GameWorld.RunFrames(2);
                var marked = (UiRect)Assert.Single(rows, static row => row.SceneObject.Find("Cursor")!.Active);
                Assert.True(hud[List].Rect!.ContainsScreenPoint(Canvas.WorldToScreen(marked.TransformPoint(new(marked.Area.Center, 0)))), $"notch {turn * notch} of {rows.Count}");
            }
            Assert.True(rows[last].SceneObject.Find("Cursor")!.Active);
        }
    }

    /// <summary>On the ground he sees the gun before he presses F. A box opens by the same key.</summary>
    [Theory, InlineData(false, 0), InlineData(true, -1)]
    public void The_cursor_of_a_box_starts_on_no_gun_that_would_cost_him_one(bool isBox, int start)
    {
        // What matters here is the bag that this call fills, since the cursor looks there for the
        // guns he carries; the rig itself is not needed. An index of -1 means that no row is
        // marked.
        WithTwoGuns(TestBattle.Training());
        var cursor = new LootCursor(keepsGuns: isBox);
        cursor.Follow([new BagInfo { itemID = 10105001, netID = 9001, itemNum = 1, itemType = ItemType.Weapon }]);
        Assert.Equal(start, cursor.Index);
    }

    /// <summary>
    /// Both gun places are full and the one row is a gun of a kind he carries. The cursor stays at
    /// -1 but still reports a choice, so the row can be reached with the wheel.
    /// </summary>
    [Fact]
    public void The_cursor_starts_on_no_gun_that_he_carries_already()
    {
        var hud = new HudRig();
        foreach (var id in new[] { 10101001, 10101002 }) hud.Battle.Give(hud.Player, id);
        var cursor = new LootCursor();
        cursor.Follow([new BagInfo { itemID = 10101001, netID = 9001, itemNum = 1, itemType = ItemType.Weapon }]);
        Assert.Equal((-1, true), (cursor.Index, cursor.HasChoice));
    }

    /// <summary>A place for another gun is free. Beside one that he has laid down himself, F does not speak of his backpack.</summary>
    [Theory, InlineData(Skylark), InlineData(Items.Goods.ExpeditionPack), InlineData(Items.Goods.HeavyHelmet), InlineData(Items.Goods.HeavyArmour), InlineData(Scope8x), InlineData(Items.Goods.ExpeditionPack, true)]
    [InlineData(Items.Goods.HeavyArmour, false, Items.Goods.LightArmour), InlineData(Items.Goods.Frag, false, Items.Goods.Frag, 2)]
    [InlineData(Skylark, false, PistolAmmo, 1, 6220), InlineData(Skylark, false, Scope8x, 1, 6220)]
    public void What_he_has_enough_of_or_no_gun_for_is_not_lit_and_F_says_why_it_stays(int thing, bool dropsGun = false, int found = 0, int count = 1, int text = 6218)
    {
        // A case gives him count pieces of thing and then lays down found, where 0 stands for the
        // same thing again. The key text tells the two refusals apart: 6218 for what he has enough
        // of, 6220 for what suits none of his guns.
        var battle = TestBattle.Survival();
        battle.AddBot("bot");
        battle.Begin();
        var hud = new HudRig(battle);
        for (var i = 0; i < count; i++) battle.Give(hud.Player, thing);
        // The rifle is given and dropped again, which frees a place for a gun and puts a second
        // row into the list beside the found thing.
        if (dropsGun)
        {
            var gun = hud.Armed().Actor.m_WeaponsManger!.GetActiveWeapon()!;
            hud.Player.SyncNetComp.Cmd_DropEquipment(gun.EqpItemType, gun.NetId);
        }
        if (found == 0) found = thing;
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(found, hud.Player.Transform.Position, Vector3.Zero, 0);
        TestBattle.RunUntil(() => hud.Panel<CtrlUI_NearItemInfo>().OfferedRows == (dropsGun ? 2 : 1), "the list");
        // The found row is picked by its item id, because in the cases with a dropped gun it is
        // not alone in the list.
        Assert.False(BagModel.Instance.CheckBagInfoCouldUse(BagModel.Instance.GetNearInfoList().Find(row => row.itemID == found)!));
        Tap(EKey.F, thenSeconds: 0.2);
        // A message is expected unless he has dropped a gun. No message view at all counts as no
        // message, which is what the comparison with true is for.
        Assert.Equal(!dropsGun, FindView("FlowMsgView")?.GetAllInChildren<Text>().Any(line => line.Value == LanguageUtil.GetDescTextByKey(text)) == true);
    }

    /// <summary>
    /// Without a gun the ammunition in row 0 is good enough to start on. With the rifle in hand,
    /// neither pistol rounds nor this scope fit, so the start moves on to the first aid in row 1.
    /// </summary>
    [Theory]
    [InlineData(PistolAmmo, ItemType.Charger, false, 0)]
    [InlineData(PistolAmmo, ItemType.Charger, true, 1)]
    [InlineData(Scope8x, ItemType.WeaponSlot, true, 1)]
    public void The_cursor_passes_over_what_fits_none_of_his_guns_unless_he_has_none(int item, ItemType type, bool hasGun, int start)
    {
        var hud = new HudRig();
        if (hasGun) hud.Armed();
        var cursor = new LootCursor(keepsGuns: true);
        cursor.Follow([new BagInfo { itemID = item, netID = 9001, itemNum = 1, itemType = type }, new BagInfo { itemID = FirstAid, netID = 9002, itemNum = 1, itemType = ItemType.Drug }]);
        Assert.Equal(start, cursor.Index);
    }

    /// <summary>
    /// The compensator must really sit on the gun before the cursor is asked, hence the wait for a
    /// muzzle id other than 0. Of the two rows the second is then chosen, as the place for a scope
    /// is still open.
    /// </summary>
    [Fact]
    public void The_cursor_starts_on_a_part_for_an_empty_place_rather_than_on_a_second_one()
    {
        const int Compensator = 20101001;
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Compensator, 1);
        TestBattle.RunUntil(static () => BagModel.Instance._MainWeaponInfo.muzzleID != 0, "the compensator on his gun", seconds: 5);
        var cursor = new LootCursor();
        cursor.Follow([.. new[] { Compensator, Scope4x }.Select(static id => new BagInfo { itemID = id, netID = (uint)id, itemNum = 1, itemType = ItemType.WeaponSlot })]);
        Assert.Equal(Scope4x, cursor.Entry?.itemID);
        // With a second compensator as the sole row nothing is marked, yet there is something to
        // choose by hand.
        cursor.Follow([new BagInfo { itemID = Compensator, netID = 9001, itemNum = 1, itemType = ItemType.WeaponSlot }]);
        Assert.Equal((-1, true), (cursor.Index, cursor.HasChoice));
    }

    /// <summary>
    /// The first press takes the medicine, and the gun slides into its row. Whoever goes on
    /// pressing must not swap guns by it; either the wheel or a pause gives the row to the key.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_key_pressed_again_and_again_swaps_no_gun_for_the_next_row_unless_it_is_chosen(bool isChosen)
    {
        WithTwoGuns(TestBattle.Training());
        var cursor = new LootCursor();
        var gun = new BagInfo { itemID = 10105001, netID = 9001, itemNum = 1, itemType = ItemType.Weapon };
        cursor.Follow([new BagInfo { itemID = FirstAid, netID = 9002, itemNum = 1, itemType = ItemType.Drug }, gun]);
        Assert.Equal(9002u, cursor.Take()?.netID);
        cursor.Follow([gun]);
        // The presses come 0.1 seconds before the slip time is over, and all give null. The third
        // falls well after one slip time since the row changed, so each press has to start the
        // wait again.
        for (var press = 0; press < 3; press++)
        {
            Assert.Null(cursor.Take());
            GameWorld.Run(LootCursor.SlipSeconds - 0.1);
        }
        // Choosing by the wheel makes the gun available at once. In the other case the pause lasts
        // longer than the slip time with no press in between.
        if (isChosen) cursor.Move(-1);
        else GameWorld.Run(LootCursor.SlipSeconds + 0.1);
        Assert.Equal(gun, cursor.Take());
    }

    /// <summary>
    /// Counted from the start, the health lost goes 10, 30, 25 and 80. The hand-made choice
    /// survives the first step, then the offer changes to the bandage, to the soda and to first aid
    /// as the bands are crossed.
    /// </summary>
    [Fact]
    public void The_offered_medicine_follows_the_health_and_a_choice_lasts_within_its_band()
    {
        var hud = new HudRig();
        foreach (var id in new[] { Bandage, Soda, FirstAid }) hud.Battle.Give(hud.Player, id, 1);
        Assert.Equal(Soda, Offered());
        Tap(EKey.D5);
        var chosen = Offered();
        Assert.NotEqual(Soda, chosen);
        hud.Hurt(10);
        Assert.Equal(chosen, Offered());
        hud.Hurt(20);
        Assert.Equal(Bandage, Offered());
        // A negative hurt gives health back, here 5 of the 30 lost.
        hud.Hurt(-5); // more than that it does not heal
        Assert.Equal(Soda, Offered());
        hud.Hurt(55);
        Assert.Equal(FirstAid, Offered());

        // Two rows are listed, as one of the three medicines is already on the button. The list is
        // still open 2.3 seconds after the tap and must have closed by itself at 2.8.
        new KeyPointer(20).Tap(hud["RecConsume/ConsumeBox/SelectBtn"]);
        GameWorld.Run(seconds: 2.3);
        Assert.Equal(2, hud.ShownChildren("RecConsume/ConsumeBox/ConsumeScro/Viewport/content").Count(static row => row.ActiveInScene));
        GameWorld.Run(seconds: 0.5);
        Assert.False(hud.Shows("RecConsume/ConsumeBox/ConsumeScro"));

        // The offered medicine is recognised by the file of its picture. Single throws unless
        // exactly one of the three matches.
        int Offered()
        {
            var picture = hud["RecConsume/ConsumeBox/UseBtn/UseIcon"].Get<Image>()!.Sprite!.Path;
            return new[] { Bandage, Soda, FirstAid }.Single(id => picture.EndsWith($"/{Configs.Battle_Bag[id].Icon}.png", StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// An update of the medicine list arrives after the death and must not bring the panel back.
    /// The return to life has to show it without a further update.
    /// </summary>
    [Fact]
    public void The_dead_are_offered_no_medicine_until_they_are_back()
    {
        const string Medicine = "RecConsume/ConsumeBox";
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Bandage, 1);
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        EventCenter.fire(Events.BAG_CONSUME_LIST_UPDATE);
        Assert.False(hud.Shows(Medicine));
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_REBORN);
        Assert.True(hud.Shows(Medicine));
    }

    /// <summary>
    /// The same steps are run on three lists, where a tap on the button opens and a tap on the
    /// first row chooses and closes. As the chosen thing leaves the list for the button, the first
    /// row is another one the second time, which is why two results are expected for each.
    /// </summary>
    [Fact]
    public void A_tap_opens_a_list_and_another_takes_its_first_row_or_closes_it()
    {
        var hud = new HudRig().Armed();
        foreach (var item in new[] { Scope2x, Scope4x, Frag, Cluster, Bandage, FirstAid }) hud.Battle.Give(hud.Player, item, 1);
        GameWorld.Run(seconds: 1);
        var finger = new KeyPointer(20);
        foreach (var (button, list, shown, rows) in new[]
        {
            ("MirrorBtn", "MirrorBtn/MirrorScro", "MirrorBtn/Text", new[] { "Iron sight", "x4" }),
            ("RecGrenade/GrenadeBox/SelectBtn", "RecGrenade/GrenadeBox/GrenadeScro", "RecGrenade/GrenadeBox/UseBtn/UseIcon", ["cluster", "frag"]),
            ("RecConsume/ConsumeBox/SelectBtn", "RecConsume/ConsumeBox/ConsumeScro", "RecConsume/ConsumeBox/UseBtn/UseIcon", ["firstaid", "bandage"]),
        })
            foreach (var row in rows)
            {
                finger.Tap(hud[button]);
                GameWorld.Run(seconds: 0.3);
                finger.Tap(hud.ShownChildren(list + "/Viewport/content")[0]);
                // Sounds are looked up straight after the tap, before the world runs on. The scope
                // list is the one that makes no choice sound.
                Assert.Equal(button != "MirrorBtn", Ears.InUse.Contains(ChoiceSound));
                GameWorld.Run(seconds: 1);
                // The scope button tells its state in words and the other two by a picture, so the
                // sprite's name is used where there is no text.
                Assert.Equal((row, false), (hud[shown].Get<Text>()?.Value ?? hud[shown].Get<Image>()!.Sprite!.Name, hud.Shows(list)));
            }

        // The list of scopes closes by a second tap too, and tells what is fitted.
        Tap(EKey.D1, thenSeconds: 1.5);
        // The 4x scope is fitted at first, and the red dot is given while the list is open. The
        // first row then leads to the irons, and in the second round from the irons to the red
        // dot, whose name is expected at the end.
        foreach (var name in new[] { "4x scope", "Irons" })
        {
            finger.Tap(hud["MirrorBtn"]);
            if (name != "Irons") hud.Battle.Give(hud.Player, RedDot);
            GameWorld.Run(seconds: 0.3);
            // While the list is open the button carries no words; they come back when it closes.
            Assert.Equal(("", true), (hud.Text("MirrorBtn/Text"), hud.Shows("MirrorBtn/MirrorScro")));
            finger.Tap(hud["MirrorBtn"]);
            Assert.Equal((name, false), (hud.Text("MirrorBtn/Text"), hud.Shows("MirrorBtn/MirrorScro")));
            finger.Tap(hud["MirrorBtn"]);
            GameWorld.Run(seconds: 0.3);
            finger.Tap(hud.ShownChildren("MirrorBtn/MirrorScro/Viewport/content")[0]);
            GameWorld.Run(seconds: 1);
        }
        LanguageUtil.SetCurLanguage("简体中文");
        // Opening and closing once makes the button write the name of the scope again, now in the
        // new language.
        for (var tap = 0; tap < 2; tap++) finger.Tap(hud["MirrorBtn"]);
        Assert.Equal("红点瞄准镜", hud.Text("MirrorBtn/Text"));
    }

    /// <summary>
    /// The third player is kept 20 units away so that he can later fire and do harm without being
    /// in reach of the box.
    /// </summary>
    [Fact]
    public void A_dead_players_box_is_looted_with_the_wheel_and_F_and_folds_when_he_fights()
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var third = battle.AddPlayer("third");
        var hud = new HudRig(battle.Begin());
        battle.Place(third, hud.Player.Transform.Position - Vector3.UnitZ * 20);
        battle.Place(enemy, hud.Player.Transform.Position + Vector3.UnitZ);
        // Without a gun, nobody picks up its parts by himself.
        foreach (var part in new[] { 20101001, 20101005, 20103001 }) battle.Give(enemy, part);
        enemy.CharDataOwner.Suicide();
        battle.Run(seconds: 1);
        if (!hud.Shows("BoxBtn/BoxScroBox")) new KeyPointer(20).Tap(hud["BoxBtn"]);
        foreach (var left in new[] { 2, 1 })
        {
            // The number of the second row is taken before the wheel turns, while both the box and
            // the bag are unchanged. After the key it must be found in his bag, and the box must
            // be one row shorter: first 2, then 1.
            var second = BagModel.Instance._PlayerBoxBagDic.Values.Single()[1];
            Input.FeedScroll(-1);
            GameWorld.Run(seconds: 0.2);
            var rows = Assert.Single(hud.ShownChildren("BoxBtn/BoxScroBox/BoxScro/Viewport/content")).Find("ItemBox")!.Transform.Children;
            Assert.Same(rows[1], Assert.Single(rows, static row => row.SceneObject.Find("Cursor")!.Active));
            Tap(EKey.F, thenSeconds: 1);
            Assert.Contains(second.netID, hud.Player.CharDataOwner.bagItemData.Select(static item => item.NetID));
            Assert.Equal(left, Assert.Single(hud.ShownChildren("BoxBtn/BoxScroBox/BoxScro/Viewport/content")).Find("ItemBox")!.Transform.ChildCount);
        }
        // Three kinds of fighting are tried: his own shot, the shot of another, and harm done to
        // him. Any of them has to fold the list and narrow its bar, but leave the button standing.
        foreach (var fight in new Action[]
        {
            static () => Tap(EKey.MouseLeft),
            () => TestBattle.Command(third.SyncNetComp, "Cmd_FireEffect", 1),
            () => hud.Player.SyncNetComp.CallClientPlayBeDamageInfo(hud.Player, third.NetId, 5),
        })
        {
            // The fight before has folded the list, so it is opened again for the next one. The
            // width is measured open, to have something to compare with.
            if (!hud.Shows("BoxBtn/BoxScroBox")) new KeyPointer(20).Tap(hud["BoxBtn"]);
            Assert.True(hud.Shows("BoxBtn/BoxScroBox"));
            var openWidth = hud["BoxBtn/Bar"].Rect!.Width;
            fight();
            GameWorld.Run(seconds: 0.2);
            Assert.Equal((true, false, true), (hud.Shows("BoxBtn"), hud.Shows("BoxBtn/BoxScroBox"), hud["BoxBtn/Bar"].Rect!.Width < openWidth));
        }
        // Aiming hides the button altogether, which goes further than the folding above, and
        // lowering the sights brings it back.
        foreach (var isAiming in new[] { true, false })
        {
            EventCenter.fire(Events.UpdateAimState, isAiming);
            Assert.Equal(!isAiming, hud.Shows("BoxBtn"));
        }
        battle.Place(hud.Player, hud.Player.Transform.Position + Vector3.UnitX * 20);
        battle.Run(seconds: 1);
        Assert.False(hud.Shows("BoxBtn"));
    }

    /// <summary>
    /// The durability is written into the bag's entry and then announced, since the panel redraws
    /// on the event. For quality 2 there are two pips. The wear fills 0.25, the part that 75 of 100
    /// leaves.
    /// </summary>
    [Fact]
    public void Armour_shows_its_quality_and_wear_and_a_full_bag_turns_red()
    {
        var hud = new HudRig();
        var bag = BagModel.Instance;
        Assert.False(hud.Shows("Amor/helmet"));
        hud.Battle.Give(hud.Player, Helmet2);
        bag._HeadWeaponInfo.durability = 75;
        EventCenter.fire(Events.HEAD_WEAPON_INFO_UPDATE);
        Assert.Equal(["Icons", "Wear", "Pip1", "Pip2"], hud.ShownChildren("Amor/helmet").Select(static child => child.Name));
        Assert.Equal(("Quality2", 0.25f), (Assert.Single(hud.ShownChildren("Amor/helmet/Icons")).Name, hud["Amor/helmet/Wear"].Get<Image>()!.Fill));

        hud.Battle.Give(hud.Player, Bandage, 5);
        // The bag view must be open before its gauge can be found, so the key comes before the
        // array is built.
        Tap(EKey.Tab);
        var gauges = new[] { hud["BagBtn/Load"], FindView("BagView")!.Find("Columns/Pack/Gauge")! };
        foreach (var spare in new[] { 1, 0 })
        {
            // Despite its name, _BagTotalWeight acts as the limit here: it is set to the load
            // carried plus what is to spare. With 1 to spare both gauges are white, and with 0 the
            // bag is full and they turn to the foe's colour.
            bag._BagTotalWeight = bag.GetBagBeBear() + spare;
            EventCenter.fire(Events.BAG_BEAR_INFO_UPDATE);
            Assert.All(gauges, gauge => Assert.Equal(spare == 0 ? UiLook.Foe : Color.White, gauge.Get<Image>()!.Color));
        }
    }
}
