using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Home;
using Tavrin.Net;
using Tavrin.Ui;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public sealed class GuidanceTests
{
    const int Heron = 10101002;

    static GuideType? Hint(TestBattle battle) => battle.Player.Actor.m_GuidanceManager?.Current?.GuideType;

    static void Await(TestBattle battle, GuideType type) => TestBattle.RunUntil(() => Hint(battle) == type, $"the hint {type}");

    /// <summary>In a battle whose first hints have passed.</summary>
    static TestBattle Quiet(TestBattle battle)
    {
        battle.Begin().Run(seconds: 22);
        Assert.Null(Hint(battle));
        return battle;
    }

    static Vector3 Ahead(TestBattle battle, float metres) => battle.Player.Transform.Position + battle.Player.Transform.Forward * metres;

    static void AssertMarker(Vector3 place, float metresAbove) =>
        Assert.InRange(Vector3.Distance(Scenes.FindObject("fx_ui_18")!.Transform.Position, place + Vector3.UnitY * metresAbove), 0, 0.5f);

    /// <summary>Shows a hint whatever the player is doing.</summary>
    static void Show(TestBattle battle, GuideView view, GuideType type)
    {
        battle.Player.Actor.m_GuidanceManager?.Dispose();
        view.SetData(new((int)type));
    }

    static (Vector2 Min, Vector2 Max) WordsOf(HudRig hud) =>
        AreaOf(hud.ShownChildren("recGuide").Single(static node => node.Name.StartsWith("GuideCommon")).Find("Bubble")!);

    /// <summary>In pixels.</summary>
    static (Vector2 Min, Vector2 Max) AreaOf(SceneObject node)
    {
        var rect = node.Rect!;
        return (Canvas.WorldToScreen(rect.TransformPoint(new(rect.Area.Min, 0))), Canvas.WorldToScreen(rect.TransformPoint(new(rect.Area.Max, 0))));
    }

    static bool Overlap((Vector2 Min, Vector2 Max) a, (Vector2 Min, Vector2 Max) b) =>
        a.Min.X < b.Max.X && b.Min.X < a.Max.X && a.Min.Y < b.Max.Y && b.Min.Y < a.Max.Y;

    static void Walk()
    {
        HudRig.Hold(EKey.W);
        HudRig.Hold(EKey.W, isDown: false);
    }

    [Fact]
    public void Walking_is_taught_until_it_is_done_and_what_was_missed_comes_again()
    {
        var battle = TestBattle.Survival();
        var hud = new HudRig(battle);
        Assert.True(hud.Shows("WarmUp/KeyLegend"));
        Assert.Contains("W A S D", hud.Text("recGuide/GuideCommon/Bubble/Text"));
        Walk();
        Assert.Equal(GuideType.Rotate, Hint(battle));
        battle.Run(seconds: 11);
        Walk();
        Assert.False(hud.Shows("recGuide/GuideCommon"));

        battle.Leave();
        battle = TestBattle.Survival();
        hud = new HudRig(battle);
        Assert.Null(Hint(battle));
        Walk();
        Assert.Equal(GuideType.Rotate, Hint(battle));
        battle.Begin();
        Assert.False(hud.Shows("WarmUp/KeyLegend"));
    }

    [Fact]
    public void Who_uses_his_fingers_is_told_of_no_keys()
    {
        var hud = new HudRig(TestBattle.Survival());
        HudRig.SwitchTouchControlsOn();
        Assert.Contains("Walk with the stick", hud.Text("recGuide/GuideCommon/Bubble/Text"));
    }

    [Fact]
    public void Whoever_has_looked_around_is_not_told_how()
    {
        var battle = TestBattle.Survival();
        var hud = new HudRig(battle);
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(40, 0));
        Walk();
        Assert.NotEqual(GuideType.Rotate, Hint(battle));
    }

    [Fact]
    public void Whoever_walks_only_when_the_hint_has_gone_is_not_taught_again_in_the_next_battle()
    {
        var battle = TestBattle.Survival();
        battle.Run(seconds: 11);
        Walk();
        battle.Leave();
        Assert.Null(Hint(TestBattle.Survival()));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_follows_a_mate_is_told_neither_to_jump_nor_to_steer(bool followsAtOnce)
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        if (followsAtOnce) EventCenter.fire(Events.PARACHUTING_FOLLOW, mate.NetId);
        battle.FlyUntil(ParachutingState.CanJumpPoint);
        Assert.Equal(followsAtOnce ? null : GuideType.Parachuting, Hint(battle));
        EventCenter.fire(Events.PARACHUTING_FOLLOW, mate.NetId);
        battle.Run(seconds: 0.5);
        Assert.Null(Hint(battle));
        TestBattle.Command(mate.Get<ParachutingTeamInteraction>()!, "CmdFollowsJump", new[] { battle.Player.NetId });
        battle.Run(seconds: 1);
        Assert.True(battle.Player.Get<AirshipInteraction>()!.IsFlying);
        Assert.NotEqual(GuideType.ParachutingOp, Hint(battle));
    }

    /// <summary>The deck's hints make way, even for one who never walked there. A dedicated server's client is never told of the landing's own sub-state.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_hints_follow_him_from_the_airship_to_the_ground(bool seesTheLanding)
    {
        ConfigOverrides.Add("BattleModel.1001.PreBattleTime=4");
        var battle = TestBattle.SurvivalByAirship();
        Assert.Equal(GuideType.Move, Hint(battle));
        Await(battle, GuideType.Parachuting);
        HudRig.Tap(EKey.F, thenSeconds: 0.5);
        Assert.Equal(GuideType.ParachutingOp, Hint(battle));
        Await(battle, GuideType.AirshipAllow);
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurSubState(ESubStateType.AirshipOpen), "the wings");
        GameWorld.RunFrames(3);
        Assert.Null(Hint(battle));
        if (seesTheLanding) TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurState(EStateType.Alive), "the landing");
        else battle.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        GameWorld.RunFrames(3);
        Assert.Equal(GuideType.Explore, Hint(battle));
    }

    [Theory]
    [InlineData(GuideType.OilDrum, 7, 0)]
    [InlineData(GuideType.OilDrum, 20, 4)]
    [InlineData(GuideType.OilDrum, 45, 0)]
    [InlineData(GuideType.OilDrum, -20, 0)]
    [InlineData(GuideType.OilDrum, 20, 0, false)]
    [InlineData(GuideType.BananaTree, 7, 0)]
    [InlineData(GuideType.BananaTree, 45, 13)]
    [InlineData(GuideType.BananaTree, 62, 0)]
    public void A_drum_or_tree_in_sight_is_marked_until_he_has_looked_at_it(GuideType type, float metresAhead, float markerMetres, bool hasGun = true)
    {
        var battle = TestBattle.Survival().Begin();
        if (hasGun) battle.Give(battle.Player, Heron);
        Quiet(battle);
        var (place, yaw) = (Ahead(battle, metresAhead), battle.Player.Transform.Euler.Y);
        battle.Place(battle.Player, battle.Player.Transform.Position, yaw + 15);
        PropSpawner spawner = type == GuideType.OilDrum ? BattleHelper.GetNetManager<BombDrumManager>()! : BattleHelper.GetNetManager<BananaTreeManager>()!;
        spawner.Spawn(place, Quaternion.Identity);
        battle.Run(seconds: 0.5);
        Assert.Equal(markerMetres > 0 ? type : null, Hint(battle));
        if (markerMetres == 0) return;
        battle.Run(seconds: 2.5);
        AssertMarker(place, markerMetres);
        battle.Place(battle.Player, battle.Player.Transform.Position, yaw);
        battle.Run(seconds: 2.1);
        Assert.Null(Hint(battle));
        Assert.Null(Scenes.FindObject("fx_ui_18"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_first_death_box_in_sight_is_marked_until_he_stands_at_it_and_then_wants_to_be_opened(bool walksOn)
    {
        var battle = TestBattle.Survival();
        var victims = Enumerable.Range(0, 3).Select(i => battle.AddPlayer($"victim{i}")).ToList();
        var place = Ahead(Quiet(battle), 12);
        Fall(victims[2], Ahead(battle, 60));
        Assert.Null(Hint(battle));
        Fall(victims[0], place);
        Assert.Equal(GuideType.KilledBox, Hint(battle));
        var box = Scenes.FindComponents<ExpressBox>().MinBy(box => Vector3.Distance(box.Transform.Position, place))!;
        AssertMarker(box.Transform.Position, 2);
        EventCenter.fire(Events.MSG_GUIDE_KILLEDBOXBTN_SHOW, box.NetId + 1);
        Assert.Equal(GuideType.KilledBox, Hint(battle));

        battle.Place(battle.Player, box.Transform.Position);
        Await(battle, GuideType.PickupBox);
        EventCenter.fire(Events.MSG_GUIDE_KILLEDBOXBTN_CLICK, box.NetId + 1);
        Assert.Equal(GuideType.PickupBox, Hint(battle));
        if (walksOn) battle.Place(battle.Player, box.Transform.Position + Vector3.UnitX * 20);
        else HudRig.Tap(EKey.F);
        battle.Run(seconds: 0.5);
        Assert.NotEqual(GuideType.PickupBox, Hint(battle));

        battle.Run(seconds: 22);
        Fall(victims[1], Ahead(battle, 12));
        Assert.Null(Hint(battle));

        void Fall(CharacterNetCore victim, Vector3 at)
        {
            battle.Place(victim, at);
            battle.Give(victim, HudRig.Bandage, 1);
            victim.CharDataOwner.Suicide();
            battle.Run(seconds: 2);
        }
    }

    [Theory, InlineData("he helps"), InlineData("he helps", true), InlineData("another helps"), InlineData("he leaves")]
    public void A_mate_who_goes_down_in_sight_is_marked_until_he_is_in_reach_and_then_wants_to_be_helped(string then, bool hasOtherHint = false)
    {
        var battle = TestBattle.Survival(teamSize: 4);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var another = battle.AddPlayer("another", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        battle.Place(mate, Ahead(Quiet(battle), 12));
        battle.Run(seconds: 0.5);
        if (hasOtherHint) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Shrink);
        Arena.Fell(mate, by: enemy);
        battle.Run(seconds: 0.5);
        Assert.Equal(hasOtherHint ? GuideType.Shrink : GuideType.Rescue, Hint(battle));
        if (!hasOtherHint) AssertMarker(mate.Transform.Position, 4);

        battle.Place(battle.Player, mate.Transform.Position + Vector3.UnitX);
        if (hasOtherHint) battle.Run(seconds: 0.5);
        else Await(battle, GuideType.RescueOp);
        if (then == "he helps") HudRig.Tap(EKey.F, thenSeconds: 0.5);
        if (then == "he leaves") battle.Place(battle.Player, mate.Transform.Position + Vector3.UnitX * 9);
        if (then == "another helps")
        {
            battle.Place(another, mate.Transform.Position - Vector3.UnitX);
            Arena.Send(another, "Cmd_Rescue", mate.NetId);
        }
        battle.Player.Actor.m_GuidanceManager!.Withdraw(GuideType.Shrink);
        battle.Run(seconds: 0.5);
        Assert.Null(Hint(battle));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_is_down_is_not_told_to_use_his_medicine(bool wasHurtBefore)
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        Quiet(battle).Give(battle.Player, HudRig.Bandage, 1);
        if (wasHurtBefore)
        {
            battle.Player.CharDataOwner.SetCurrentHealth(50);
            Await(battle, GuideType.UseItem);
        }
        Arena.Fell(battle.Player, by: enemy);
        battle.Run(seconds: 3);
        Assert.True(battle.Player.StateComp.CheckCurState(EStateType.FallDown));
        Assert.Null(Hint(battle));
    }

    [Fact]
    public void The_hint_to_use_his_medicine_comes_when_he_has_swum_ashore_and_goes_as_he_uses_it()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("enemy");
        _ = new Playground(Quiet(battle));
        var water = Playground.Flood(3);
        battle.Run(seconds: 2);
        var bandage = battle.Give(battle.Player, HudRig.Bandage, 1);
        battle.Player.CharDataOwner.SetCurrentHealth(50);
        battle.Run(seconds: 2);
        Assert.Null(Hint(battle));
        water.Destroy();
        Await(battle, GuideType.UseItem);
        TestBattle.Command(battle.Player.SyncNetComp, "Cmd_UseItem", bandage.NetId);
        battle.Run(seconds: 0.5);
        Assert.Null(Hint(battle));
    }

    [Theory, InlineData(HudRig.Skylark, GuideType.Fire), InlineData(Const.EnergySwordId, GuideType.EnergyCharge)]
    public void The_weapon_that_he_was_told_to_pick_up_has_its_hint_until_he_uses_it(int weapon, GuideType hint)
    {
        var battle = Quiet(TestBattle.Survival());
        battle.Give(battle.Player, HudRig.RifleAmmo, 30);
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Pickup);
        battle.Give(battle.Player, weapon);
        battle.Run(seconds: 4);
        battle.Player.TellPlayer(Events.MSG_GUIDE_PICKUP_ITEM);
        Assert.Equal(hint, Hint(battle));

        HudRig.Hold(EKey.MouseLeft);
        battle.Run(seconds: 1.5);
        HudRig.Hold(EKey.MouseLeft, isDown: false);
        battle.Run(seconds: 0.3);
        Assert.NotEqual(hint, Hint(battle));
    }

    [Fact]
    public void He_is_told_to_press_F_only_while_it_stands_on_a_row()
    {
        const int BeltBag = 30300001;
        var battle = Quiet(TestBattle.Survival());
        battle.Give(battle.Player, BeltBag);
        Items.Goods.Lay(BeltBag, battle.Player.Transform.Position);
        battle.Run(seconds: 1);
        Assert.Null(Hint(battle));
        Items.Goods.Lay(HudRig.RifleAmmo, battle.Player.Transform.Position);
        Await(battle, GuideType.Pickup);
        HudRig.Tap(EKey.F, thenSeconds: 1);
        Assert.Null(Hint(battle));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_has_pressed_F_already_is_not_told_to(bool hasOtherHint)
    {
        var battle = Quiet(TestBattle.Survival());
        if (hasOtherHint) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Shrink);
        Items.Goods.Lay(HudRig.RifleAmmo, battle.Player.Transform.Position);
        TestBattle.RunUntil(() => BagModel.Instance.GetNearInfoList().Count == 1, "the list");
        if (hasOtherHint) battle.Run(seconds: 2);
        HudRig.Tap(EKey.F, thenSeconds: 1.5);
        battle.Player.Actor.m_GuidanceManager!.Withdraw(GuideType.Shrink);
        battle.Run(seconds: 0.5);
        Assert.Null(Hint(battle));
    }

    /// <summary>The sword's hint takes any other's place. A gun's waits for its turn, unless he was told to look for one.</summary>
    [Theory]
    [InlineData(GuideType.Shrink, Const.EnergySwordId, GuideType.EnergyCharge, null)]
    [InlineData(GuideType.Shrink, HudRig.Skylark, GuideType.Shrink, GuideType.Fire)]
    [InlineData(GuideType.Explore, HudRig.Skylark, GuideType.Fire, null)]
    public void A_found_weapons_hint_comes_once_there_is_room_for_it(GuideType standing, int weapon, GuideType then, GuideType? atLast)
    {
        var battle = Quiet(TestBattle.Survival());
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX, standing);
        Assert.Equal(standing, Hint(battle));
        battle.Give(battle.Player, weapon);
        battle.Run(seconds: 2);
        Assert.Equal(then, Hint(battle));
        battle.Run(seconds: 9);
        Assert.Equal(atLast, Hint(battle));
        battle.Run(seconds: 11);
        Assert.Null(Hint(battle));
    }

    [Fact]
    public void In_Team_battle_he_is_told_how_to_fire_and_not_to_put_his_gun_away()
    {
        var battle = TestBattle.Against();
        var hud = new HudRig(battle);
        CharacterDataManager.instance!.IsGreenHand = true;
        battle.Begin();
        Assert.True(hud.Shows("WarmUp/KeyLegend"));
        Await(battle, GuideType.Fire);
        HudRig.Hold(EKey.MouseLeft);
        battle.Run(seconds: 0.5);
        HudRig.Hold(EKey.MouseLeft, isDown: false);
        Walk();
        battle.Run(seconds: 1);
        Assert.NotEqual(GuideType.GetOffWeapon, Hint(battle));
        EventCenter.fire(Events.SEND_KILL_INFO, new EventKillMsg());
        Assert.False(hud.Shows("WarmUp/KeyLegend"));
    }

    [Fact]
    public void In_Team_battle_hints_come_in_his_next_life_too()
    {
        var battle = TestBattle.Against().Begin();
        AgainstScoreTests.Kill(battle.Player, by: TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(seconds: 1);
        Assert.Null(Hint(battle));
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurState(EStateType.Alive), "his next life");
        Await(battle, GuideType.Fire);
    }

    [Fact]
    public void To_put_his_gun_away_comes_when_he_has_fired_and_the_fight_is_over()
    {
        var battle = Quiet(TestBattle.Survival());
        battle.Give(battle.Player, HudRig.RifleAmmo, 30);
        battle.Give(battle.Player, HudRig.Skylark);
        battle.Run(seconds: 12);
        Walk();
        Assert.NotEqual(GuideType.GetOffWeapon, Hint(battle));
        HudRig.Tap(EKey.R, thenSeconds: 4);
        HudRig.Tap(EKey.MouseLeft, thenSeconds: 1);
        Walk();
        Walk();
        Assert.NotEqual(GuideType.GetOffWeapon, Hint(battle));
        TestBattle.RunUntil(() => { Walk(); return Hint(battle) == GuideType.GetOffWeapon; }, "the hint");
    }

    [Fact]
    public void Who_finds_a_bat_first_is_told_how_to_fire_once_he_has_a_gun()
    {
        var battle = Quiet(TestBattle.Survival());
        battle.Give(battle.Player, Items.Goods.Bat);
        battle.Run(seconds: 2);
        Assert.Null(Hint(battle));
        battle.Give(battle.Player, HudRig.Skylark);
        battle.Run(seconds: 2);
        Assert.Equal(GuideType.Fire, Hint(battle));
    }

    [Fact]
    public void His_death_takes_the_hint_away_without_completing_it()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("enemy");
        battle.AddPlayer("another");
        var hud = new HudRig(Quiet(battle));
        EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Shrink);
        var panel = hud["recGuide/GuideCommonUp"];
        Assert.True(hud["BattleMap/littleMap/bgPoisonHint"].Transform.FindBelow("fx_ui_15") != null, "no arrow points to the poison's bar");
        EventCenter.register(Events.MSG_GUIDE_COMPLETE_RESULT, static (type, _) => Assert.Fail($"{type} has ended"));
        battle.Player.CharDataOwner.Suicide();
        battle.Run(seconds: 7);
        Assert.False(panel.IsAlive());
    }

    [Fact]
    public void He_comes_onto_the_deck_where_nobody_stands()
    {
        var battle = TestBattle.Survival();
        var others = Enumerable.Range(0, 4).Select(i => battle.AddBot($"bot{i}")).ToList();
        for (var i = 0; i < others.Count; i++) battle.Place(others[i], new(846 + 2 * i, 0, 760));
        var map = BattleHelper.GetNetManager<MapManager>()!;
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal(854, map.ClientGetReadyPosition()!.Position.X));
        // Friends who come at the same moment do not see each other yet, so each stays where the server has put him.
        battle.Place(others[2], new(900, 0, 760));
        foreach (var x in (int[])[850, 854])
        {
            battle.Place(battle.Player, new(x, 0, 760));
            Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal(x, map.ClientGetReadyPosition()!.Position.X));
        }
    }

    [Theory, InlineData(1280, 720, false), InlineData(1280, 720, true), InlineData(2560, 1080, true), InlineData(1024, 768, true), InlineData(1280, 720, false, true), InlineData(2560, 1080, true, true)]
    public void Every_hint_stands_where_the_screen_shows_nothing_else(int width, int height, bool hasLoot, bool hasTouchControls = false)
    {
        var battle = TestBattle.Survival().Begin();
        var hud = new HudRig(battle).Armed();
        battle.Give(battle.Player, Heron);
        battle.Run(seconds: 1.5);
        Screen.Resize(width, height);
        if (hasTouchControls) HudRig.SwitchTouchControlsOn();
        GameWorld.RunFrames(3);
        hud["NearBtn"].Active = hud["NearBtn/NearScroBox"].Active = hasLoot;
        SceneObject[] taken = [hud["MidArea"], hud["TalkShowView"], hud["HTKBox"], .. hud.Root.GetAllInChildren<HudTile>().Where(static tile => tile.Enabled && tile.Get<GuideBubble>() == null).Select(static tile => tile.SceneObject)];
        var view = new GuideView();
        foreach (var type in Enum.GetValues<GuideType>().Except([GuideType.KilledBox, GuideType.Rescue]))
        {
            Show(battle, view, type);
            battle.Run(seconds: 0.3);
            var words = WordsOf(hud);
            Assert.True(words.Min is { X: > 0, Y: > 0 } && words.Max.X < width && words.Max.Y < height, $"{type} leaves the screen");
            Assert.All(taken, node => Assert.False(Overlap(words, AreaOf(node)), $"{type} lies on {node.Name}"));
        }
        foreach (var isAiming in new[] { true, false })
        {
            EventCenter.fire(Events.UpdateAimState, isAiming);
            GameWorld.RunFrames(1);
            Assert.Equal(!isAiming, hud.Shows("recGuide"));
        }
    }

    [Theory, InlineData(EKey.M), InlineData(EKey.Tab), InlineData(EKey.Escape)]
    public void No_screen_covers_half_of_a_hint(EKey key)
    {
        var hud = new HudRig(TestBattle.Survival());
        foreach (var isShown in new[] { true, false, true })
        {
            Assert.Equal(isShown, hud.Shows("recGuide/GuideCommon"));
            HudRig.Tap(key, thenSeconds: 0.3);
        }
    }

    [Fact]
    public void A_hint_leaves_a_mates_question_readable()
    {
        var battle = TestBattle.SurvivalByAirship(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        var hud = new HudRig(battle);
        EventCenter.fire(Events.PARACHUTING_RECEIVE_INVITE, mate.NetId);
        battle.Run(seconds: 0.3);
        Assert.Equal((GuideType.Move, true), (Hint(battle), hud.Shows("BattleTeam/Panel/recInviteHint")));
        Assert.False(Overlap(WordsOf(hud), AreaOf(hud["BattleTeam/Panel/recInviteHint"])));
    }

    [Theory]
    [InlineData(GuideType.Parachuting, "Parachute/btnJump")]
    [InlineData(GuideType.ChangeWeapon, "WeaponBG/Weapon2")]
    [InlineData(GuideType.PickupBox, "BoxBtn/Bar")]
    [InlineData(GuideType.UseItem, "RecConsume")]
    [InlineData(GuideType.RescueOp, "RescueBtn")]
    [InlineData(GuideType.Pickup, "NearBtn")]
    [InlineData(GuideType.ActiveSkill, "ActionGroup/SkillBtn")]
    public void A_hint_stands_beside_the_control_that_it_is_about(GuideType type, string path)
    {
        const float NearPixels = 60;
        var battle = TestBattle.Survival().Begin();
        var hud = new HudRig(battle).Armed();
        battle.Give(battle.Player, Heron);
        battle.Run(seconds: 1.5);
        for (var node = hud[path]; node != hud.Root; node = node.Parent!) node.Active = true;
        Show(battle, new GuideView(), type);
        battle.Run(seconds: 0.3);
        var (words, control) = (WordsOf(hud), AreaOf(hud[path]));
        var gap = Vector2.Max(words.Min - control.Max, control.Min - words.Max);
        Assert.InRange(MathF.Max(gap.X, gap.Y), 0, NearPixels);
    }

    [Fact]
    public void Training_gives_no_hints() => Assert.Null(TestBattle.Training().Player.Actor.m_GuidanceManager);
}
