using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Skills;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

/// <summary>What a player wants with his hands he gets as soon as it is possible, and no longer than he wants it.</summary>
public sealed class HandsTests
{
    const int MedicalCase = 40300003, Smoke = 10402001, Osprey = 10103002, Helmet = 30200001;

    /// <summary>Armed, and with a mate, so that a deadly hit only downs him.</summary>
    static (HudRig Hud, CharacterNetCore Enemy) InDuo()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        return (new HudRig(battle.Begin()).Armed(), enemy);
    }

    static string Held(HudRig hud) => $"{hud.Actor.m_WeaponsManger!.ActiveGrenade?.ConfigId ?? hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId}";

    [Theory, InlineData(1), InlineData(-1)]
    public void Whoever_has_aimed_at_his_own_feet_or_straight_up_looks_where_he_likes_afterwards(int up)
    {
        var ground = new Playground();
        ground.Arm(Rifle);
        Box(new(0, 4, 0), new(80, 1, 80));
        ground.Aim();
        Input.FeedLook(new(0, 2000 * up));
        ground.Battle.Run(0.3);
        var (steep, yaw) = (ground.Rig.CameraAngle, ground.Yaw);
        Assert.InRange(steep * up, 70, 81);
        ground.Aim(isHeld: false);
        Assert.Equal(steep, ground.Rig.CameraAngle, tolerance: 5);
        Assert.Equal(yaw, ground.Yaw, tolerance: 15);
        Input.FeedLook(new(0, -1000 * up));
        ground.Battle.Run(0.3);
        Assert.InRange(ground.Rig.CameraAngle, -10, 10);
    }

    [Fact]
    public void Whoever_stands_up_from_a_crawl_with_the_gun_up_aims_while_he_walks_and_keeps_his_body_with_a_grenade()
    {
        var ground = new Playground();
        ground.Arm(Rifle, Frag);
        ground.Press(Events.ProneAction, thenSeconds: 1);
        ground.Aim();
        ground.Steer(0, 1);
        ground.Battle.Run(0.2);
        Assert.False(ground.Actor.IsAim);
        Hold(EKey.MouseRight, isDown: false);
        ground.Press(Events.ProneAction, thenSeconds: 1);
        ground.Aim();
        ground.Aim(isHeld: false);
        Tap(EKey.G, thenSeconds: 1.5);
        ground.Stop();
        ground.Battle.Run(0.3);
        Assert.Equal((CurWeaponType.Grenade, false, true), (ground.Actor.m_WeaponsManger!.CurWeaponType, ground.Actor.IsAim, ground.Actor.clientAvatarRenderable));
    }

    /// <summary>A finger's press is a switch: one while the sights are down for a moment says that they are to stay there.</summary>
    [Theory, InlineData("bolt", false), InlineData("bolt", true), InlineData("scope", false), InlineData("scope", true)]
    public void The_sights_stay_down_if_he_wants_them_no_more_while_something_else_keeps_them_down(string what, bool hasTouch)
    {
        const int Scope2x = 20102003, Scope4x = 20102004;
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        foreach (var scope in new[] { Scope2x, Scope4x }) hud.Battle.Give(hud.Player, scope);
        GameWorld.Run(seconds: 1.5);
        if (hasTouch) SwitchTouchControlsOn();
        PressAim(isDown: true);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);

        if (what == "scope") hud.Panel<CtrlUI_MirrorInfo>().ChooseNext(1);
        else
        {
            var finger = new KeyPointer(20);
            finger.Press(hud["ActionGroup/FireBtn"]);
            GameWorld.Run(seconds: 0.1);
            finger.Release();
        }
        TestBattle.RunUntil(() => !hud.Actor.IsAim, "the sights to go down", seconds: 3);
        PressAim(isDown: false);
        var hasAimed = false;
        Watch(seconds: 2, () => hasAimed |= hud.Actor.IsAim);
        Assert.False(hasAimed);

        void PressAim(bool isDown)
        {
            if (!hasTouch) Hold(EKey.MouseRight, isDown);
            else new KeyPointer(20).Tap(hud["ActionGroup/AimBtn"]);
        }
    }

    /// <summary>He presses again before he works the bolt, or to break off the bandage that has kept him from it: then he wants a shot.</summary>
    [Theory, InlineData(0.1, 1), InlineData(2.5, 2), InlineData(0.1, 2, true)]
    public void A_second_press_through_a_snipers_sights_fires_if_it_outlasts_the_bolt(double heldSeconds, int shots, bool heals = false)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        var rounds = gun.CurAmmo;
        Tap(EKey.MouseLeft, thenSeconds: 0.15);
        if (heals) Tap(EKey.H, thenSeconds: 0.25);
        Hold(EKey.MouseLeft);
        GameWorld.Run(heldSeconds);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 3);
        Assert.Equal((true, shots), (hud.Actor.IsAim, rounds - gun.CurAmmo));
    }

    [Theory, InlineData(EKey.None), InlineData(EKey.D1), InlineData(EKey.MouseLeft), InlineData(EKey.R), InlineData(EKey.E), InlineData(EKey.Q)]
    public void A_press_that_comes_too_early_fires_as_soon_as_it_can(EKey busyWith)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle);
        if (busyWith == EKey.None) _ = new Playground(hud.Battle);
        hud.Armed();
        if (busyWith == EKey.MouseLeft) hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        if (busyWith is EKey.D1 or EKey.MouseLeft) Tap(busyWith == EKey.D1 ? EKey.X : EKey.D2, thenSeconds: 1.5);
        else Tap(EKey.MouseLeft, thenSeconds: 0.5);

        var wall = busyWith == EKey.None ? Box(new(0, 2, 1.2f), new(4, 4, 1)) : null;
        if (wall == null) Input.FeedKey(busyWith, isDown: true);
        if (busyWith != EKey.E) Input.FeedKey(busyWith, isDown: false);
        GameWorld.Run(seconds: 0.1);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(busyWith == EKey.MouseLeft ? 1 : 0)!;
        var rounds = gun.CurAmmo;
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(seconds: 0.1);
        Assert.Equal(rounds, gun.CurAmmo);

        wall?.Destroy();
        if (busyWith == EKey.E) Hold(busyWith, isDown: false);
        TestBattle.RunUntil(() => gun.CurAmmo == (busyWith == EKey.R ? 29 : rounds - 1), "the shot", seconds: 5);
    }

    [Theory, InlineData(EKey.X), InlineData(EKey.H), InlineData(EKey.G)]
    public void A_gun_that_leaves_the_hand_while_it_fires_leaves_no_blow_and_no_pulled_pin(EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Battle.Give(hud.Player, Frag, 2);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        var states = new HashSet<AgentActionFactory.AgentState>();
        Input.FeedKey(key, isDown: true);
        Watch(seconds: 1.5, () => states.Add(hud.Actor.AgentState));
        Input.FeedKey(key, isDown: false);
        var expected = key == EKey.H ? AgentActionFactory.AgentState.UseItem : AgentActionFactory.AgentState.Idle;
        Assert.Equal((expected, false, false), (hud.Actor.AgentState, states.Contains(AgentActionFactory.AgentState.Attack), states.Contains(AgentActionFactory.AgentState.Hold)));

        // His gun comes back to a finger that still means it.
        var rounds = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo;
        Tap(key == EKey.H ? EKey.X : EKey.D1, thenSeconds: 1.5);
        Assert.True(hud.Rounds < rounds);
    }

    /// <summary>It leaves his hand half a second after he has pulled the pin, however soon he lets go.</summary>
    [Theory]
    [InlineData(EKey.D1, 2, "rifle"), InlineData(EKey.X, 2, "bare"), InlineData(EKey.G, 2, "frag"), InlineData(EKey.H, 2, "bandage"), InlineData(EKey.Tab, 2, "frag"), InlineData(EKey.MouseLeft, 2, "primed")]
    [InlineData(EKey.G, 1, "rifle"), InlineData(EKey.H, 1, "bandage"), InlineData(EKey.MouseLeft, 1, "rifle"), InlineData(EKey.MouseLeft, 2, "frag", EKey.Tab)]
    public void A_grenade_that_he_has_let_go_flies_and_what_he_asks_for_meanwhile_follows(EKey key, int frags, string expected, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, (uint)frags);
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(60);
        Tap(EKey.G, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.2);
        Hold(key);
        if (then != EKey.None) Hold(then);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(frags - 1, hud.Player.CharDataOwner.BagCount(Frag));
        var weapons = hud.Actor.m_WeaponsManger!;
        Assert.Equal(expected, hud.Actor.AgentState switch
        {
            AgentActionFactory.AgentState.UseItem => "bandage",
            AgentActionFactory.AgentState.Hold => "primed",
            _ => weapons.ActiveGrenade != null ? "frag" : weapons.GetActiveWeapon() != null ? "rifle" : "bare",
        });
    }

    [Theory, InlineData(EKey.D1), InlineData(EKey.X), InlineData(EKey.H)]
    public void A_second_click_while_a_grenade_leaves_his_hand_gives_way_to_the_next_key(EKey next)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.G, 1), (EKey.MouseLeft, 0.17), (EKey.MouseLeft, 0.1), (next, 1.5)]) Tap(key, seconds);
        Assert.Equal(1, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>Another grenade, or his fist.</summary>
    [Theory, InlineData(Smoke), InlineData(0)]
    public void What_follows_his_last_grenade_obeys_a_click_at_once(int next)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Frag);
        if (next != 0) hud.Battle.Give(hud.Player, next);
        GameWorld.Run(seconds: 0.5);
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.75);
        Tap(EKey.MouseLeft, thenSeconds: 1.5);
        Assert.Equal((0, 0, next == 0 ? 1 : 0), (hud.Player.CharDataOwner.BagCount(Frag), hud.Player.CharDataOwner.BagCount(Smoke), blows));
    }

    /// <summary>He still means the last one with his click, and with the key the one that comes by itself. His bat would be the next.</summary>
    [Theory, InlineData(EKey.MouseLeft, 0.52), InlineData(EKey.MouseLeft, 0.6), InlineData(EKey.G, 0.3), InlineData(EKey.G, 0.6)]
    public void Nobody_throws_or_passes_over_the_grenade_that_has_only_just_followed_his_last_one(EKey then, double afterSeconds)
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[Frag, Smoke, Shooter.Bat]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(then, thenSeconds: 1.5);
        Assert.Equal($"{Smoke}", Held(hud));
    }

    /// <summary>He asks for his rifle, or gets it anyway, and fires, while the grenade is still to leave his hand. If he has not asked for it, a click is over before it comes back.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(1, EKey.None, 30), InlineData(1, EKey.None, 29, 0.4)]
    public void A_click_for_the_gun_that_follows_a_grenade_counts_after_the_last_one_too(int frags, EKey then = EKey.D1, int rounds = 29, double afterSeconds = 0.1)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, (uint)frags);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        foreach (var key in (EKey[])[EKey.MouseLeft, then, EKey.MouseLeft]) Tap(key, afterSeconds);
        GameWorld.Run(seconds: 2);
        Assert.Equal((rounds, frags - 1), (hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    [Theory, InlineData(EKey.R, AgentActionFactory.AgentState.Reload), InlineData(EKey.H, AgentActionFactory.AgentState.UseItem)]
    public void A_runner_shoots_before_he_reloads_or_heals(EKey key, AgentActionFactory.AgentState then)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        var rounds = gun.CurAmmo;
        Tap(EKey.MouseLeft);
        Tap(key, thenSeconds: 0);
        TestBattle.RunUntil(() => hud.Actor.AgentState == then, "what he asked for next", seconds: 2);
        Assert.Equal(rounds - 1, gun.CurAmmo);
    }

    /// <summary>An empty gun is reloaded in place of that.</summary>
    [Theory, InlineData(Shooter.BoltRifle, EKey.R, AgentActionFactory.AgentState.Reload), InlineData(Shooter.PumpShotgun, EKey.H, AgentActionFactory.AgentState.UseItem), InlineData(Shooter.PumpShotgun, EKey.H, AgentActionFactory.AgentState.UseItem, true)]
    public void What_he_asks_for_just_before_he_would_work_the_bolt_comes_in_place_of_it(int weapon, EKey key, AgentActionFactory.AgentState expected, bool isLastRound = false)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, weapon);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 5);
        if (isLastRound) gun.InitAmmo(1);
        Tap(EKey.MouseLeft);
        TestBattle.RunUntil(() => Time.Now + Time.Delta >= gun.LastShotTime + gun.Row.AdsOffDelay, "the last frame before the bolt", seconds: 1);
        Tap(key, thenSeconds: 0.3);
        Assert.Equal(expected, hud.Actor.AgentState);
    }

    /// <summary>Once the skill forbids it, he is told so.</summary>
    [Theory, InlineData(0.02, 0.8, 1), InlineData(0.15, 0.05, 0)]
    public void A_runner_who_presses_fire_as_his_skill_begins_fires_once_or_not_at_all(double afterSeconds, double heldSeconds, int shots)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        Tap(EKey.Q, afterSeconds);
        Hold(EKey.MouseLeft);
        GameWorld.Run(heldSeconds);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(shots, rounds - hud.Rounds);
    }

    [Theory, InlineData(Frag, EKey.G), InlineData(Const.BowId, EKey.D2), InlineData(Shooter.BoltRifle, EKey.D2)]
    public void A_click_that_throws_or_shoots_when_it_ends_counts_though_the_next_key_is_down_already(int weapon, EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, weapon);
        GameWorld.Run(seconds: 1.5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        Tap(key, thenSeconds: 1);
        var before = Left();
        Hold(EKey.MouseLeft);
        Hold(EKey.D1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((before - 1, $"{Skylark}"), (Left(), Held(hud)));

        int Left() => weapon == Frag ? hud.Player.CharDataOwner.BagCount(Frag) : hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(1)!.CurAmmo;
    }

    [Fact]
    public void Whoever_looks_aside_with_his_bow_drawn_draws_it_again()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.3);
        Hold(EKey.E, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal((AgentActionFactory.AgentState.Charge, 1), (hud.Actor.AgentState, hud.Rounds));
        Hold(EKey.MouseLeft, isDown: false);
        Assert.Equal(0, hud.Rounds);
    }

    /// <summary>He has dropped the bat out of his hand, and found a gun.</summary>
    [Fact]
    public void Whoever_has_no_bat_any_more_puts_his_gun_away_with_X()
    {
        var hud = new HudRig();
        foreach (var id in new[] { Frag, Shooter.Bat }) hud.Battle.Give(hud.Player, id);
        for (var i = 0; i < 3 && Held(hud) != $"{Shooter.Bat}"; i++) Tap(EKey.G, thenSeconds: 1);
        var bat = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Player.SyncNetComp.Cmd_DropEquipment(bat.EqpItemType, bat.NetId);
        GameWorld.Run(seconds: 1);
        hud.Armed();
        Tap(EKey.X, thenSeconds: 1);
        Assert.Equal("", Held(hud));
    }

    /// <summary>The blow before it ends only itself.</summary>
    [Fact]
    public void Nobody_strikes_faster_because_he_has_changed_weapons_in_a_blow()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        var blows = new List<double>();
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows.Add(Time.Now);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        Tap(EKey.G, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 4);
        Assert.InRange(blows.Zip(blows.Skip(1), static (one, next) => next - one).Skip(1).Min(), Configs.MeleeWeapon[Shooter.Bat].FireRate - 0.03, 2);
    }

    /// <summary>With his bare hands, and with a bat that takes longer to land.</summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.G)]
    public void A_blow_lands_before_the_gun_that_he_asks_for_right_after_it(EKey before)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(before, thenSeconds: 1);
        var blows = new EventTrace().Of(Events.BE_HIT_WITH_MELEE);
        Tap(EKey.MouseLeft, thenSeconds: 0.02);
        Tap(EKey.D1, thenSeconds: 1.5);
        Assert.Equal((1, $"{Skylark}"), (blows.Lines.Count, Held(hud)));
    }

    [Fact]
    public void The_key_for_throwables_leaves_him_his_next_blow_if_he_has_nothing_else_to_take()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        Tap(EKey.G, thenSeconds: 3);
        Assert.Equal((2, $"{Shooter.Bat}"), (blows, Held(hud)));
    }

    [Fact]
    public void A_click_for_another_blow_does_not_throw_the_grenade_that_he_takes_next()
    {
        var hud = new HudRig().Armed();
        foreach (var id in new[] { Frag, Shooter.Bat }) hud.Battle.Give(hud.Player, id);
        for (var i = 0; i < 3 && Held(hud) != $"{Shooter.Bat}"; i++) Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.G, thenSeconds: 2);
        Assert.Equal(($"{Frag}", 1), (Held(hud), hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>They come while he still takes out his gun.</summary>
    [Fact]
    public void Two_presses_for_a_throwable_take_the_next_one()
    {
        var hud = new HudRig().Armed();
        foreach (var id in new[] { Frag, Smoke }) hud.Battle.Give(hud.Player, id);
        Tap(EKey.G, thenSeconds: 1);
        Assert.Equal($"{Frag}", Held(hud));
        Tap(EKey.D1);
        Tap(EKey.G);
        Tap(EKey.G, thenSeconds: 1.5);
        Assert.Equal($"{Smoke}", Held(hud));
    }

    [Fact]
    public void Whoever_was_refused_the_next_throwable_by_his_skill_gets_it_afterwards()
    {
        var hud = new HudRig(new SkillField(SkillField.Camouflage).Battle).Armed();
        foreach (var id in new[] { Frag, Smoke }) hud.Battle.Give(hud.Player, id);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.Q);
        Tap(EKey.G, thenSeconds: 1.5);
        Assert.Equal($"{Frag}", Held(hud));
        Tap(EKey.G, thenSeconds: 1);
        Assert.Equal($"{Smoke}", Held(hud));
    }

    /// <summary>He has thrown it, or still holds it ready.</summary>
    [Theory, InlineData(0.1, true), InlineData(0.3, true), InlineData(0.8, false)]
    public void Whoever_turns_from_his_grenade_to_a_mate_who_is_down_does_not_blow_him_up_and_is_armed_afterwards(double afterSeconds, bool throws)
    {
        var (hud, enemy) = InDuo();
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right);
        Arena.Fell(mate, enemy);
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 1);
        Tap(EKey.G, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        if (throws) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(afterSeconds);
        Tap(EKey.F);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Rescue, "the help", seconds: 2);
        GameWorld.Run(seconds: 1);
        Assert.Equal("", Held(hud));
        TestBattle.RunUntil(() => mate.StateComp.CurStateType == EStateType.Alive, "the mate on his feet", seconds: 10);
        GameWorld.Run(seconds: 1);
        Assert.Equal((throws ? $"{Skylark}" : $"{Frag}", 100), (Held(hud), hud.Player.CharDataOwner.currentHealth));
    }

    [Fact]
    public void Whoever_goes_down_as_his_last_grenade_leaves_his_hand_has_his_gun_once_he_is_helped_up()
    {
        var (hud, enemy) = InDuo();
        for (var frames = 0; frames < 3; frames++)
        {
            hud.Battle.Give(hud.Player, Frag);
            GameWorld.Run(seconds: 0.3);
            Tap(EKey.G, thenSeconds: 1);
            Tap(EKey.MouseLeft);
            TestBattle.RunUntil(() => hud.Player.CharDataOwner.BagCount(Frag) == 0, "the throw");
            GameWorld.RunFrames(frames);
            Arena.Fell(hud.Player, enemy);
            GameWorld.Run(seconds: 1);
            Assert.Equal((frames, ""), (frames, Held(hud)));
            hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
            GameWorld.Run(seconds: 1.5);
            Assert.Equal((frames, $"{Skylark}"), (frames, Held(hud)));
        }
    }

    [Theory, InlineData(EKey.G, Frag, 1, Frag), InlineData(EKey.G, Frag, 0.1, Frag), InlineData(EKey.H, Bandage), InlineData(EKey.D3, Shooter.Pistol, 0.1, Shooter.Pistol)]
    public void A_skill_that_needs_his_hand_has_it_alone_and_his_gun_comes_back_after_it(EKey before, int thing, double thenSeconds = 1, int gun = Skylark)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, thing, 2);
        hud.Hurt(60);
        Tap(before, thenSeconds);
        Hold(EKey.Q);
        GameWorld.Run(seconds: 1);
        Assert.Equal((1, ""), (SkillField.Hands.Count, Held(hud)));
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal($"{gun}", Held(hud));
    }

    [Fact]
    public void Whoever_puts_his_gun_away_to_strike_does_not_fire_it_as_his_skill_begins()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        foreach (var key in (EKey[])[EKey.X, EKey.MouseLeft, EKey.Q]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Equal(30, hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo);
    }

    [Fact]
    public void What_he_picks_up_while_his_grenade_leaves_his_hand_comes_after_it()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Bandage).NetId, 1);
        GameWorld.Run(seconds: 1);
        Assert.Equal((1, 1), (hud.Player.CharDataOwner.BagCount(Frag), hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    /// <summary>He asks for it before or after the server has heard that he no longer aims.</summary>
    [Theory, InlineData(EKey.G, Frag, 9), InlineData(EKey.H, 0, 9), InlineData(EKey.X, 0, 9), InlineData(EKey.G, Frag, 1), InlineData(EKey.X, 0, 1)]
    public void What_he_asks_for_as_his_skill_ends_follows_it(EKey key, int held, int frames)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        Hold(EKey.Q);
        GameWorld.Run(seconds: 0.7);
        Input.FeedKey(EKey.Q, isDown: false);
        GameWorld.RunFrames(frames);
        Tap(key, thenSeconds: 1.2);
        Assert.Equal((held == 0 ? "" : $"{held}", key == EKey.H), (Held(hud), hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem));
    }

    [Theory, InlineData(true, 0), InlineData(false, Shooter.Pistol)]
    public void What_he_puts_away_before_a_skill_stays_away_and_the_wheel_in_it_goes_on_from_his_gun(bool putsAway, int held)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        if (putsAway) Tap(EKey.X);
        Hold(EKey.Q);
        Hold(EKey.Q, isDown: false);
        if (!putsAway) Input.FeedScroll(-1);
        GameWorld.Run(seconds: 2);
        Assert.Equal(held == 0 ? "" : $"{held}", Held(hud));
    }

    [Fact]
    public void A_skill_that_the_server_refuses_leaves_his_hands_free_and_he_reads_it()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        EventCenter.fire(Events.CLIENT_CONTROL_USE_ACTIVE);
        SkillField.SkillOf(hud.Player).serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
        GameWorld.Run(seconds: 1);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1153), FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value);
        Tap(EKey.X, thenSeconds: 1);
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 1);
        Assert.Equal(("", 1), (Held(hud), blows));
    }

    /// <summary>Also when he asks for something else meanwhile.</summary>
    [Theory, InlineData(SkillField.Shield), InlineData(SkillField.Shoes), InlineData(SkillField.Shoes, 0.1), InlineData(SkillField.Shield, 0.1, EKey.D1), InlineData(SkillField.Shield, 0.1, EKey.R)]
    public void A_skill_waits_until_his_grenade_has_left_his_hand(int skill, double heldSeconds = 1.5, EKey then = EKey.None)
    {
        var field = new SkillField(skill);
        var hud = new HudRig(field.Battle).Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        Hold(EKey.Q);
        GameWorld.Run(heldSeconds);
        Hold(EKey.Q, isDown: false);
        Tap(then, 2 - heldSeconds);
        Assert.Equal((1, false), (hud.Player.CharDataOwner.BagCount(Frag), SkillField.StateOf(hud.Player).m_ClientCurUseStateType == SkillExpressionUseStateType.CAN_USE_STATE));
    }

    /// <summary>Other keys, too, have waited in the water for their turn.</summary>
    [Fact]
    public void A_skill_that_he_has_asked_for_long_ago_does_not_begin()
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        foreach (var key in (EKey[])[EKey.Q, EKey.D1, EKey.X]) Tap(key, thenSeconds: 2);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
    }

    [Theory, InlineData(EKey.R), InlineData(EKey.Tab), InlineData(EKey.E), InlineData(EKey.X)]
    public void A_gun_that_fires_on_the_release_fires_only_then(EKey key)
    {
        var shooter = new Shooter();
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        shooter.Take(Shooter.BoltRifle, spareRounds: 5);
        shooter.Battle.Run(0.5);
        Tap(EKey.MouseLeft, thenSeconds: 3);
        Assert.Single(shooter.Shots);
        Hold(EKey.MouseLeft);
        shooter.Battle.Run(0.3);
        Assert.True(shooter.Actor.IsAim);
        Hold(key);
        Input.FeedLook(new(50, 0));
        shooter.Battle.Run(0.2);
        Hold(key, isDown: false);
        Assert.Single(shooter.Shots);
    }

    /// <summary>Each key, or the button under his finger, in the moment in which he still reaches for a gun.</summary>
    [Theory]
    [InlineData(EKey.R, "rifle 30"), InlineData(EKey.B, "rifle 29 single"), InlineData(EKey.G, "frag"), InlineData(EKey.None, "rifle 29"), InlineData(EKey.X, "")]
    [InlineData(EKey.None, "rifle 30", "ActionGroup/ReloadBtn"), InlineData(EKey.None, "rifle 29 single", "DragArea/SwitchFireMode")]
    [InlineData(EKey.R, "rifle 30 single", null, EKey.B), InlineData(EKey.B, "rifle 29", null, EKey.B), InlineData(EKey.R, "rifle 30", null, EKey.D1)]
    [InlineData(EKey.None, "frag", "RecGrenade/GrenadeBox/UseBtn"), InlineData(EKey.None, "pistol", "WeaponBG/WeaponAssist/UnSelected"), InlineData(EKey.None, "rifle 29", "WeaponBG/Weapon1/UnSelected")]
    public void What_he_asks_for_while_he_changes_weapons_is_not_lost(EKey key, string expected, string? button = null, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Items.Goods.Heron, Shooter.Pistol, Frag]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Tap(EKey.D2, thenSeconds: 1.5);
        // Both guns lack a round, so that the button for it is lit.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);

        if (key == EKey.None && button == null) Input.FeedScroll(-1);
        else Tap(EKey.D1, thenSeconds: 0);
        GameWorld.Run(seconds: 0.2);
        Assert.True(hud.Actor.ChangeWeapon);
        if (button != null) TapWithFinger(button);
        else if (key == EKey.None) Input.FeedScroll(-1);
        else Tap(key, thenSeconds: 0.05);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 4);
        var weapons = hud.Actor.m_WeaponsManger!;
        Assert.Equal(expected, weapons.GetActiveWeapon() switch
        {
            { ConfigId: Skylark } rifle => $"rifle {rifle.CurAmmo}{(rifle.CurFireType == FireMode.single ? " single" : "")}",
            { ConfigId: Shooter.Pistol } => "pistol",
            null when weapons.ActiveGrenade != null => "frag",
            var other => $"{other?.ConfigId}",
        });

        void TapWithFinger(string button)
        {
            SwitchTouchControlsOn();
            foreach (var isDown in new[] { true, false })
            {
                Touch(0, Vector2.Round(hud.PixelOf(button)), isDown);
                GameWorld.RunFrames(1);
            }
        }
    }

    /// <summary>He takes a gun that he has emptied, or bandages himself in the middle of a reload, with the button held all the while.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.H)]
    public void The_sights_do_not_flash_up_before_what_lowers_them_has_begun(EKey key)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        if (key == EKey.D1) Tap(EKey.D3, thenSeconds: 2);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        var raised = 0;
        EventCenter.register(Events.UpdateAimState, isAim => raised += isAim ? 1 : 0);
        Tap(key, thenSeconds: 12);
        Assert.Equal((true, 1), (hud.Actor.IsAim, raised));
    }

    [Fact]
    public void A_finger_that_asks_for_the_sights_while_he_changes_weapons_has_them_on_the_next_one()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        GameWorld.Run(seconds: 0.5);
        SwitchTouchControlsOn();
        new KeyPointer(20).Tap(hud["WeaponBG/Weapon2/UnSelected"]);
        GameWorld.Run(seconds: 0.1);
        new KeyPointer(20).Tap(hud["ActionGroup/AimBtn"]);
        GameWorld.Run(seconds: 1);
        Assert.Equal((Items.Goods.Heron, true), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Actor.IsAim));
    }

    /// <summary>It is over before what he has reached for is in his hand.</summary>
    [Theory, InlineData(EKey.D1, 0.05), InlineData(EKey.D1, 0.3), InlineData(EKey.G, 0.05), InlineData(EKey.G, 0.3), InlineData(EKey.X, 0.1)]
    public void A_click_that_comes_too_early_counts_once(EKey key, double afterSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        GameWorld.Run(seconds: 0.5);
        if (key == EKey.D1) Tap(EKey.X, thenSeconds: 1.5);
        Tap(key, afterSeconds);
        Tap(EKey.MouseLeft);
        var states = new HashSet<AgentActionFactory.AgentState>();
        Watch(seconds: 3, () => states.Add(hud.Actor.AgentState));
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        Assert.Equal(key switch { EKey.D1 => (29, 2, false), EKey.G => (30, 1, false), _ => (30, 2, true) }, (gun.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag), states.Contains(AgentActionFactory.AgentState.Attack)));
    }

    /// <summary>Also in the very frame in which his fist is free.</summary>
    [Fact]
    public void A_click_for_a_blow_counts_whenever_he_lets_go()
    {
        const int Moments = 30;
        var hud = new HudRig().Armed();
        var blows = new int[Moments];
        var moment = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows[moment]++;
        for (; moment < Moments; moment++)
        {
            Tap(EKey.X, thenSeconds: 0.1);
            Input.FeedKey(EKey.MouseLeft, isDown: true);
            GameWorld.RunFrames(1 + moment);
            Input.FeedKey(EKey.MouseLeft, isDown: false);
            GameWorld.Run(seconds: 1);
            Tap(EKey.D1, thenSeconds: 1);
        }
        Assert.All(blows, static count => Assert.Equal(1, count));
    }

    /// <summary>He clicks just before he has reloaded, or long before, or strikes twice. With another key he has changed his mind.</summary>
    [Theory]
    [InlineData(EKey.R, 1.8, 29, 0), InlineData(EKey.R, 0.5, 30, 0), InlineData(EKey.R, 1.8, 29, 0, EKey.B)]
    [InlineData(EKey.MouseLeft, 0.2, 29, 2), InlineData(EKey.MouseLeft, 0.2, 29, 1, EKey.D1)]
    public void A_click_in_the_middle_of_something_counts_when_his_hands_are_free(EKey key, double afterSeconds, int rounds, int blows, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        if (key == EKey.MouseLeft) Tap(EKey.X, thenSeconds: 1);
        var struck = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => struck++;
        Tap(key, afterSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 3);
        Assert.Equal((rounds, blows), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, struck));
    }

    /// <summary>A finger that has been down since before he loads does not end it.</summary>
    [Theory, InlineData(Shooter.PumpShotgun, false), InlineData(Shooter.PumpShotgun, true), InlineData(Shooter.BoltRifle, false), InlineData(Shooter.BoltRifle, true)]
    public void Whoever_clicks_while_he_loads_round_by_round_fires_at_once_and_loads_on_when_he_asks_for_it(int weapon, bool isHeldBefore)
    {
        var (hud, gun) = WithRounds(weapon, 3);
        Hold(EKey.MouseLeft);
        if (!isHeldBefore) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 2);
        Tap(EKey.R);
        TestBattle.RunUntil(() => gun.CurAmmo == 3, "the first round", seconds: 2);
        if (!isHeldBefore)
        {
            Tap(EKey.MouseLeft, thenSeconds: 0.1);
            Assert.Equal(2, gun.CurAmmo);
            GameWorld.Run(seconds: 2);
            Assert.Equal((AgentActionFactory.AgentState.Idle, 2), (hud.Actor.AgentState, gun.CurAmmo));
            Tap(EKey.R);
        }
        GameWorld.Run(seconds: 4);
        Assert.Equal((5, 5), (gun.CurAmmo, hud.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet));
    }

    [Fact]
    public void Whoever_reloads_because_he_cannot_fire_before_a_wall_loads_on_when_he_can()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 3);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        GameWorld.Run(seconds: 0.2);
        Hold(EKey.MouseLeft);
        Tap(EKey.R, thenSeconds: 0.2);
        wall.Destroy();
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((AgentActionFactory.AgentState.Reload, 3), (hud.Actor.AgentState, gun.CurAmmo));
    }

    [Fact]
    public void Whoever_lets_go_shortly_before_his_empty_gun_has_its_first_round_fires_that()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 0);
        Tap(EKey.X, thenSeconds: 1);
        Tap(EKey.D1, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload");
        GameWorld.Run(seconds: 0.9);
        Hold(EKey.MouseLeft, isDown: false);
        var hasFired = false;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => hasFired = true;
        GameWorld.Run(seconds: 0.5);
        Assert.True(hasFired);
    }

    [Fact]
    public void Whoever_dies_as_he_works_the_bolt_of_a_gun_that_stays_behind_holds_nothing()
    {
        var hud = new HudRig(TestBattle.Against(mates: 0, enemies: 1).Begin());
        hud.Player.ItemNetComp.UnEqpWeapon(CharEqpItemType.WeaponMain1);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Assert.Equal(AgentActionFactory.AgentState.ManualReload, hud.Actor.AgentState);
        Arena.Fell(hud.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        GameWorld.Run(seconds: 1);
        Assert.Equal(-1, hud.Actor.m_WeaponsManger!.activeWeaponIndex);
    }

    [Fact]
    public void Whoever_takes_his_bow_out_while_he_lies_can_draw_it_at_once()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.Z, thenSeconds: 1.5);
        hud.Actor.m_WeaponsManger!.onSwitchedToWeapon += _ => EventCenter.targetFire(hud.Actor, Events.ACTION_CHARGE, true);
        Tap(EKey.D2, thenSeconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.Charge, hud.Actor.AgentState);
    }

    [Fact]
    public void Whoever_gives_up_holding_fire_in_a_reload_shoots_no_more()
    {
        var (hud, gun) = WithRounds(Skylark, 10);
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 40);
        Tap(EKey.R, thenSeconds: 0.2);
        var start = Time.Now;
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the reload");
        var seconds = Time.Now - start;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.2);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds - 0.5);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal((AgentActionFactory.AgentState.Idle, gun.Magazine), (hud.Actor.AgentState, gun.CurAmmo));
    }

    [Fact]
    public void Whoever_presses_while_his_empty_gun_is_loaded_fires_its_first_round()
    {
        var (hud, gun) = WithRounds(Shooter.PumpShotgun, 1);
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => gun.CurAmmo == 1, "the first round", seconds: 2);
        GameWorld.Run(seconds: 0.1);
        Assert.Equal((2, 0), (shots, gun.CurAmmo));
    }

    [Theory, InlineData(Osprey), InlineData(Shooter.BoltRifle)]
    public void A_sniper_who_still_wants_to_aim_after_his_reload_fires_its_first_shot_through_the_sights(int weapon)
    {
        var (hud, _) = WithRounds(weapon, 4);
        List<bool> aimed = [];
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => aimed.Add(hud.Actor.IsAim);
        Hold(EKey.MouseRight);
        Tap(EKey.R, thenSeconds: 0.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 4);
        Assert.Equal([true], aimed);
    }

    static (HudRig Hud, WeaponController Gun) WithRounds(int weapon, int rounds)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, weapon);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 20);
        gun.InitAmmo(hud.Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet = rounds);
        hud.Panel<CtrlUI_PlayerControl>().RefreshReloadBtn();
        return (hud, gun);
    }

    /// <summary>He reloads or strikes, and would click once more. The server puts what he picks up into his hand.</summary>
    [Theory, InlineData(EKey.R), InlineData(EKey.MouseLeft)]
    public void A_click_for_what_he_holds_does_not_fire_the_gun_that_he_picks_up(EKey busyWith)
    {
        var hud = new HudRig();
        if (busyWith == EKey.R)
        {
            hud.Armed();
            hud.Battle.Give(hud.Player, Items.Goods.Swift);
            Tap(EKey.MouseLeft, thenSeconds: 0.5);
        }
        Tap(busyWith, thenSeconds: 0.2);
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Items.Goods.Heron).NetId, 1);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(($"{Items.Goods.Heron}", 30), (Held(hud), hud.Rounds));
    }

    [Fact]
    public void A_click_fires_one_gun_though_he_exchanges_it_before_he_lets_go()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Skylark, Items.Goods.Heron]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.B);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        Hold(EKey.MouseLeft);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Shooter.BoltRifle).NetId, 1);
        GameWorld.Run(seconds: 0.2);
        Assert.Equal($"{Shooter.BoltRifle}", Held(hud));
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(1, fired);
    }

    /// <summary>His bag is full, or he has two such guns already.</summary>
    [Theory, InlineData(Bandage), InlineData(Skylark)]
    public void Whoever_asks_for_what_he_cannot_have_reloads_on(int thing)
    {
        var hud = new HudRig().Armed();
        if (thing == Skylark) hud.Battle.Give(hud.Player, Skylark);
        else Items.Goods.Stuff(hud.Player, Bandage, 60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.3);
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, thing).NetId, 1);
        GameWorld.Run(seconds: 0.3);
        Assert.Equal(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState);
    }

    /// <summary>Somebody else may have been quicker, or he exchanges the gun on his back. If he fires or takes another in hand, he wants it no more.</summary>
    [Theory, InlineData(Skylark, Helmet, EKey.None, 30), InlineData(Skylark, Helmet, EKey.None, 30, true), InlineData(Shooter.PumpShotgun, Helmet, EKey.None, 5), InlineData(Skylark, Osprey, EKey.None, 30)]
    [InlineData(Skylark, Helmet, EKey.MouseLeft, 28), InlineData(Skylark, Helmet, EKey.D2, 29)]
    public void Whoever_picks_something_up_while_he_reloads_reloads_on(int weapon, int thing, EKey then, int rounds, bool isTooLate = false)
    {
        var (hud, gun) = WithRounds(weapon, weapon == Skylark ? 29 : 2);
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.R, thenSeconds: 0.3);
        var found = Arena.Lay(hud.Player, thing);
        if (thing == Osprey) EventCenter.targetFire(hud.Actor, Events.ACTION_TAKE_ON_WEAPON, CharEqpItemType.WeaponMain2, found.NetId, CharEqpItemType.None);
        else EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, found.NetId, 1);
        if (isTooLate) found.ownerId = (int)hud.Player.NetId + 1;
        if (then != EKey.None) Tap(then, thenSeconds: 1);
        if (then == EKey.D2) Tap(EKey.D1);
        GameWorld.Run(seconds: 4);
        Assert.Equal((rounds, gun), (gun.CurAmmo, hud.Actor.m_WeaponsManger!.GetActiveWeapon()));
    }

    /// <summary>He has pressed it in the middle of a blow, and lets go before the gun or the grenade is there.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.G)]
    public void What_he_reaches_for_with_his_finger_on_the_trigger_does_nothing_once_he_has_let_go(EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        Hold(EKey.MouseLeft);
        Tap(key, thenSeconds: 0.1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 3);
        Assert.Equal((30, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>The key for a gun that he does not have asks for nothing.</summary>
    [Theory, InlineData(EKey.G), InlineData(EKey.X), InlineData(EKey.D3), InlineData(EKey.H, 0.23), InlineData(EKey.X, 0.234), InlineData(EKey.X, 0.07, EKey.D2)]
    public void A_click_is_for_what_he_has_asked_for_last(EKey first, double thenSeconds = 0.1, EKey then = EKey.None)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(first, thenSeconds);
        Tap(EKey.D1, thenSeconds: 0.1);
        Tap(EKey.MouseLeft, thenSeconds: 0.03);
        Tap(then, thenSeconds: 3);
        Assert.Equal((Skylark, 29, 1), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>The second click comes just as the first one, which has waited for his free hand, begins its blow.</summary>
    [Fact]
    public void Two_quick_clicks_strike_twice_and_not_on_and_on()
    {
        var hud = new HudRig().Armed();
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        for (var frames = 0; frames < 4; frames++)
        {
            Tap(EKey.X, thenSeconds: 0.1);
            Tap(EKey.MouseLeft, thenSeconds: 0);
            TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Attack, "the first blow", seconds: 2);
            GameWorld.RunFrames(frames);
            Tap(EKey.MouseLeft, thenSeconds: 3);
            Assert.Equal((frames, 2 * (frames + 1)), (frames, blows));
            Tap(EKey.D1, thenSeconds: 1);
        }
    }

    /// <summary>In one frame, when frames are long, or while his finger still lies on the button before the next shot is due.</summary>
    [Theory, InlineData(1, 0), InlineData(2, 0.03)]
    public void A_shot_comes_before_the_weapon_that_he_asks_for_after_it(int clicks, double thenSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 1);
        var pistol = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        if (clicks == 2) Tap(EKey.MouseLeft, thenSeconds: 0.1);
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(thenSeconds);
        Tap(EKey.D1, thenSeconds: 1);
        Assert.Equal((7 - clicks, Skylark), (pistol.CurAmmo, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId));
    }

    /// <summary>He has worked the bolt, and his gun is still not ready when he clicks for the next one.</summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.B)]
    public void A_click_for_the_next_weapon_leaves_him_the_shot_before_it(EKey then)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        var sniper = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        var rounds = sniper.CurAmmo;
        foreach (var key in (EKey[])[EKey.MouseLeft, EKey.D3, EKey.MouseLeft, then]) Tap(key, thenSeconds: 0.03);
        Assert.Equal(rounds, sniper.CurAmmo);
        GameWorld.Run(seconds: 2);
        Assert.Equal((rounds - 1, $"{Shooter.Pistol}", 6), (sniper.CurAmmo, Held(hud), hud.Rounds));
    }

    /// <summary>It comes with the gun, though a blow before it would not be over yet, and also if his finger is still down.</summary>
    [Theory, InlineData(EKey.D3, 0.25, true), InlineData(EKey.R, 0.25, true), InlineData(EKey.Q, 0.1, true), InlineData(EKey.D3, 0.07, false), InlineData(EKey.H, 0.1, false, true)]
    public void A_click_for_his_gun_comes_before_what_he_asks_for_next(EKey next, double afterSeconds, bool strikes, bool holds = false)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        if (strikes) Tap(EKey.MouseLeft, thenSeconds: 0.15);
        Tap(EKey.D1, thenSeconds: 0.07);
        Hold(EKey.MouseLeft);
        Hold(EKey.MouseLeft, holds);
        GameWorld.Run(afterSeconds);
        Tap(next);
        if (!strikes && !holds) Tap(EKey.MouseLeft);
        TestBattle.RunUntil(() => Held(hud) == $"{Skylark}", "his rifle", seconds: 1);
        GameWorld.Run(seconds: 0.1);
        Assert.InRange(hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, 28, 29);
    }

    /// <summary>It waits for the throw and for his gun, and the bandage for it.</summary>
    [Fact]
    public void A_skill_that_he_has_asked_for_first_does_not_break_off_his_bandage()
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.G, 1), (EKey.MouseLeft, 0.2), (EKey.D1, 0.09), (EKey.Q, 0.35), (EKey.H, 1.5)]) Tap(key, seconds);
        Assert.Equal((AgentActionFactory.AgentState.UseItem, false), (hud.Actor.AgentState, SkillField.StateOf(hud.Player).m_ClientCurUseStateType == SkillExpressionUseStateType.CAN_USE_STATE));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_strikes_again_and_again_gets_his_bandage_after_the_blow(bool holds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Tap(EKey.X, thenSeconds: 1);
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 0.15);
        Hold(EKey.MouseLeft);
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.1);
        Tap(EKey.H, thenSeconds: 1.5);
        Assert.Equal((1, AgentActionFactory.AgentState.UseItem), (blows, hud.Actor.AgentState));
    }

    /// <summary>He has clicked as it came back to him after the water, and asks for his gun.</summary>
    [Fact]
    public void A_grenade_that_only_comes_back_is_not_thrown_before_the_gun_that_he_asks_for()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        GameWorld.Run(seconds: 1);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 0.1);
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.09), (EKey.D1, 0.06), (EKey.MouseLeft, 2)]) Tap(key, seconds);
        Assert.Equal(($"{Skylark}", 29, 1), (Held(hud), hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>Both within one frame.</summary>
    [Theory, InlineData(EKey.G, EKey.MouseLeft, 30, 0), InlineData(EKey.MouseLeft, EKey.G, 29, 1)]
    public void A_key_and_a_click_count_in_the_order_in_which_he_has_pressed_them(EKey first, EKey second, int rounds, int frags)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[first, second]) Input.FeedKey(key, isDown: true);
        GameWorld.Run(seconds: 0.1);
        foreach (var key in (EKey[])[first, second]) Input.FeedKey(key, isDown: false);
        GameWorld.Run(seconds: 3);
        Assert.Equal((rounds, frags), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>Within one frame, while his salvo lasts, and while he takes the gun out.</summary>
    [Theory, InlineData(EKey.None, 0, 1), InlineData(EKey.MouseLeft, 0.05, 4), InlineData(EKey.D1, 0.05, 1)]
    public void Whoever_fires_after_the_key_for_another_fire_mode_fires_in_that(EKey busyWith, double thenSeconds, int shots)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BurstRifle);
        GameWorld.Run(seconds: 1.5);
        if (busyWith == EKey.D1) Tap(EKey.X, thenSeconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        if (busyWith != EKey.None) Tap(busyWith, thenSeconds);
        Tap(EKey.B, thenSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 1.5);
        Assert.Equal((shots, FireMode.single), (rounds - gun.CurAmmo, gun.CurFireType));
    }

    [Fact]
    public void A_finger_that_has_fired_in_one_mode_fires_no_more_in_the_next()
    {
        var hud = new HudRig().Armed();
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        Tap(EKey.B, thenSeconds: 0);
        var rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(rounds, hud.Rounds);
    }

    /// <summary>His bow is empty, and he had no arrows.</summary>
    [Fact]
    public void Ammunition_that_he_finds_as_he_begins_a_bandage_does_not_break_it_off()
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[Const.BowId, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1.5);
        var bow = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Tap(EKey.MouseLeft, thenSeconds: 1);
        Assert.Equal(0, bow.CurAmmo);
        Tap(EKey.H, thenSeconds: 0.05);
        hud.Battle.Give(hud.Player, bow.GetAmmoId(), 5);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        TestBattle.RunUntil(() => bow.CurAmmo > 0, "the reload after it", seconds: 12);
    }

    /// <summary>The server still believes that he is down, or lies there.</summary>
    [Theory, InlineData(eActorState.Weak), InlineData(eActorState.Prone)]
    public void Whoever_has_just_stood_up_can_use_his_skill(eActorState before)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        EventCenter.register(Events.CLIENT_CONTROL_USE_ACTIVE, () => hud.Actor.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)before));
        Tap(EKey.Q, thenSeconds: 1);
        Assert.NotEqual(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
    }

    /// <summary>The skill has taken it out of his hand, and his finger is still down.</summary>
    [Fact]
    public void A_gun_that_fires_once_a_press_does_not_fire_again_after_a_skill()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        var rounds = gun.CurAmmo;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        Tap(EKey.Q, thenSeconds: 0.3);
        Assert.NotEqual(gun, hud.Actor.m_WeaponsManger.GetActiveWeapon());
        GameWorld.Run(seconds: 4);
        Assert.Equal((gun, rounds - 1), (hud.Actor.m_WeaponsManger.GetActiveWeapon(), gun.CurAmmo));
    }

    [Fact]
    public void A_gun_that_fires_once_a_press_does_not_fire_again_after_the_water()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        GameWorld.Run(seconds: 1);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 1);
        Assert.Equal(6, hud.Rounds);
    }

    /// <summary>His gun was blocked, and for a frame it still seems to be.</summary>
    [Fact]
    public void A_grenade_that_he_has_clicked_for_before_a_wall_is_thrown()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.G, EKey.MouseLeft, EKey.D1]) Tap(key, thenSeconds: 0.05);
        Watch(seconds: 1, () => hud.Actor.OnBarrier = hud.Actor.AgentState == AgentActionFactory.AgentState.Idle);
        Assert.Equal(0, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>It passes before he lets go, or while his gun is not ready yet. Before one that stays he fires no more.</summary>
    [Theory, InlineData(true, 0.1, 1), InlineData(false, 0.1, 1), InlineData(false, 2, 0)]
    public void A_shot_for_which_he_has_let_the_trigger_go_outlasts_a_wall_that_is_soon_gone(bool holds, double wallSeconds, int shots)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        Tap(EKey.MouseLeft, thenSeconds: 0.8);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        var rounds = hud.Rounds;
        Input.FeedKey(EKey.MouseLeft, isDown: true);
        GameWorld.Run(holds ? 1 : 0.05);
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        GameWorld.Run(seconds: 0.05);
        Input.FeedKey(EKey.MouseLeft, isDown: false);
        GameWorld.Run(wallSeconds);
        Assert.Equal(rounds, hud.Rounds);
        wall.Destroy();
        GameWorld.Run(seconds: 1);
        Assert.Equal(shots, rounds - hud.Rounds);
    }

    /// <summary>A post passes before the muzzle just then, for a few frames.</summary>
    [Theory, InlineData(EKey.D3, 0.25, 1), InlineData(EKey.MouseLeft, 0.05, 2)]
    public void A_click_that_waits_for_his_gun_outlasts_a_wall_that_is_soon_gone(EKey first, double thenSeconds, int shots)
    {
        const int Moments = 20, WallFrames = 4;
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        hud.Battle.Give(hud.Player, hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.GetAmmoId(), 60);
        var fired = new int[Moments];
        var moment = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired[moment]++;
        for (; moment < Moments; moment++)
        {
            if (first == EKey.D3) Tap(EKey.X, thenSeconds: 1);
            Tap(first, thenSeconds);
            Tap(EKey.MouseLeft, thenSeconds: 0);
            GameWorld.RunFrames(moment);
            var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
            GameWorld.RunFrames(WallFrames);
            wall.Destroy();
            GameWorld.Run(seconds: 1);
            Tap(EKey.R, thenSeconds: 2.5);
        }
        Assert.All(fired, count => Assert.Equal(shots, count));
    }

    [Fact]
    public void Whoever_aims_just_after_his_skill_has_begun_has_his_sights_at_once()
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        Tap(EKey.Q, thenSeconds: 0.2);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.1);
        Assert.True(hud.Actor.IsAim);
    }

    /// <summary>He could not have let go before without throwing or shooting.</summary>
    [Theory, InlineData(Frag, EKey.G), InlineData(Const.BowId, EKey.D2)]
    public void Whoever_holds_a_throw_or_an_arrow_and_takes_his_gun_does_not_fire_it(int thing, EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(key, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D1, thenSeconds: 1);
        Assert.Equal(($"{Skylark}", 30), (Held(hud), hud.Rounds));
    }

    /// <summary>A second click right after the shot means the same shot. A later one counts until the gun is ready, and comes before what he asks for soon before that.</summary>
    [Theory]
    [InlineData(Osprey, 0.2, 1), InlineData(Osprey, 0.35, 2), InlineData(Osprey, 0.33, 2, EKey.None, true), InlineData(Osprey, 0.6, 2), InlineData(Osprey, 0.6, 2, EKey.R), InlineData(Osprey, 0.6, 1, EKey.D3), InlineData(Osprey, 1.3, 2, EKey.D3), InlineData(Osprey, 1.3, 2, EKey.H)]
    [InlineData(Shooter.PumpShotgun, 0.2, 1), InlineData(Shooter.PumpShotgun, 0.8, 2, EKey.H), InlineData(Shooter.PumpShotgun, 0.8, 2, EKey.D3), InlineData(Const.MGLId, 0.2, 1), InlineData(Const.MGLId, 0.33, 2), InlineData(Const.MGLId, 0.33, 2, EKey.R)]
    public void A_click_for_a_slow_gun_counts_until_that_is_ready(int weapon, double afterSeconds, int shots, EKey then = EKey.None, bool aims = false)
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[weapon, Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Player.SyncNetComp.GenerateSelfItem(gun.GetAmmoId(), 5);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        if (aims) Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.MouseLeft, thenSeconds: 0.05);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 3);
        Assert.Equal(shots, fired);
    }

    [Fact]
    public void A_click_during_the_bolt_outlasts_a_wall_that_is_still_there_for_a_moment_after_it()
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Idle, "the end of the bolt", seconds: 3);
        GameWorld.Run(seconds: 0.2);
        wall.Destroy();
        GameWorld.Run(seconds: 1);
        Assert.Equal(rounds - 2, hud.Rounds);
    }

    [Fact]
    public void Whoever_presses_the_key_of_a_gun_twice_has_it_no_later()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D3, thenSeconds: 0.2);
        Tap(EKey.D3, thenSeconds: 0.2);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    /// <summary>He has fired with the last gun, runs, and lets go while he raises this one.</summary>
    [Fact]
    public void A_finger_that_goes_on_with_the_next_gun_fires_it_only_while_it_is_down()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D2, thenSeconds: 0);
        TestBattle.RunUntil(() => Held(hud) == $"{Shooter.BoltRifle}", "the next gun");
        var rounds = hud.Rounds;
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(rounds, hud.Rounds);
    }

    [Fact]
    public void Whoever_presses_the_key_of_his_gun_twice_fires_it_before_he_takes_the_next()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Shooter.BurstRifle, Skylark]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        Tap(EKey.D2, thenSeconds: 1);
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.D1, 0.12), (EKey.MouseLeft, 0.01), (EKey.D1, 0.29), (EKey.MouseLeft, 0.06), (EKey.D2, 1.5)]) Tap(key, seconds);
        Assert.Equal((rounds - 6, $"{Skylark}"), (gun.CurAmmo, Held(hud)));
    }

    /// <summary>He has pressed while he worked the bolt, and wants his skill instead.</summary>
    [Fact]
    public void A_finger_that_is_lifted_in_a_skill_fires_no_gun_after_it()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle);
        hud.Battle.Give(hud.Player, Osprey);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Hold(EKey.MouseLeft);
        Hold(EKey.Q);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.Q, isDown: false);
        Hold(EKey.MouseLeft, isDown: false);
        Assert.Equal(("", 4), (Held(hud), gun.CurAmmo));
        GameWorld.Run(seconds: 2);
        Assert.Equal(($"{Osprey}", 4), (Held(hud), gun.CurAmmo));
    }

    [Fact]
    public void Whoever_puts_his_gun_away_right_after_a_skill_can_strike_at_once()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        Tap(EKey.Q, thenSeconds: 0);
        TestBattle.RunUntil(() => Held(hud) == "", "the skill");
        TestBattle.RunUntil(() => Held(hud) == $"{Skylark}", "his gun");
        Tap(EKey.X, thenSeconds: 0);
        TestBattle.RunUntil(() => Held(hud) == "", "his empty hands");
        Assert.False(hud.Actor.AwaitsWeapon);
    }

    /// <summary>He loads the next round meanwhile.</summary>
    [Fact]
    public void A_shot_of_a_half_full_launcher_that_is_soon_due_comes_before_a_bandage()
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[Const.MGLId, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Player.SyncNetComp.GenerateSelfItem(gun.GetAmmoId(), 5);
        GameWorld.Run(seconds: 0.2);
        var rounds = gun.CurAmmo;
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.1), (EKey.R, 0.4), (EKey.MouseLeft, 0.1), (EKey.H, 1)]) Tap(key, seconds);
        Assert.Equal((AgentActionFactory.AgentState.UseItem, rounds - 2), (hud.Actor.AgentState, gun.CurAmmo));
    }

    /// <summary>He raises it first, so that the second click comes before the shot. It still says that he wants no medicine.</summary>
    [Theory, InlineData(Const.MGLId), InlineData(Shooter.BoltRifle), InlineData(Shooter.PumpShotgun), InlineData(Const.MGLId, true)]
    public void A_double_click_for_a_slow_gun_gives_a_runner_one_shot_too(int weapon, bool heals = false)
    {
        var hud = new HudRig(new Playground().Battle);
        foreach (var thing in (int[])[weapon, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(40);
        GameWorld.Run(seconds: 1.5);
        var fired = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => fired++;
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        if (heals) Tap(EKey.H, thenSeconds: 0.05);
        Tap(EKey.MouseLeft, thenSeconds: 3);
        Assert.Equal((1, false, 5), (fired, hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    /// <summary>Nothing shows him that it is not ready.</summary>
    [Theory, InlineData(0.4, 0.17), InlineData(0.2, 0.1)]
    public void A_click_with_a_bolt_rifle_that_he_takes_back_soon_after_its_shot_fires_it(double firstSeconds, double lastSeconds)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, firstSeconds), (EKey.X, 0.2), (EKey.D1, lastSeconds), (EKey.MouseLeft, 2)]) Tap(key, seconds);
        Assert.Equal(rounds - 2, hud.Rounds);
    }

    /// <summary>He is just taking it when the bolt of the one before is due.</summary>
    [Theory, InlineData(0.01), InlineData(0.03)]
    public void A_gun_that_he_takes_after_an_aimed_shot_has_no_bolt_to_work(double afterSeconds)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.D3);
        TestBattle.RunUntil(() => Held(hud) == $"{Shooter.Pistol}", "his pistol");
        Watch(seconds: 0.5, () => Assert.NotEqual(AgentActionFactory.AgentState.ManualReload, hud.Actor.AgentState));
    }

    /// <summary>He has put it away and taken it back before it is ready.</summary>
    [Fact]
    public void Nobody_who_takes_another_gun_waits_long_for_his_bolt_rifle_first()
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Osprey, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.1), (EKey.X, 0.05), (EKey.D1, 0.4), (EKey.MouseLeft, 0.05), (EKey.D3, 0.5)]) Tap(key, seconds);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_who_takes_another_gun_waits_long_for_his_launcher_first(bool holds)
    {
        var hud = new HudRig();
        foreach (var id in (int[])[Const.MGLId, Shooter.Pistol]) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 1.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        Tap(EKey.D3, thenSeconds: 0.5);
        Assert.Equal($"{Shooter.Pistol}", Held(hud));
    }

    [Fact]
    public void A_blast_that_keeps_him_from_the_bolt_leaves_it_for_afterwards()
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft);
        hud.Player.SyncNetComp.Target_OilDrumBomb(hud.Player.SimulatedBy, hud.Player.Transform.Position + new Vector3(1, 0, 1));
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Repelled, "the blast");
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.ManualReload, "the bolt", seconds: 3);
    }

    /// <summary>He has reached for it by mistake, fires with his rifle, and presses its key again or another gun's.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.D3)]
    public void A_click_for_the_next_weapon_never_throws_the_grenade_before_it(EKey then)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Shooter.Pistol]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.G, EKey.D1, EKey.MouseLeft]) Tap(key, thenSeconds: 0.08);
        Tap(then, thenSeconds: 3);
        Assert.Equal((29, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    [Theory, InlineData(SkillField.Shoes, 0), InlineData(0, Bandage), InlineData(0, MedicalCase)]
    public void A_reload_asked_for_while_something_else_has_put_his_gun_away_follows_it(int skill, int medicine)
    {
        var hud = new HudRig(skill == 0 ? null : new SkillField(skill).Battle).Armed();
        if (medicine != 0) hud.Battle.Give(hud.Player, medicine, 1);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(skill == 0 ? EKey.H : EKey.Q, thenSeconds: 0.5);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
        Tap(EKey.R, thenSeconds: 11);
        Assert.Equal(30, hud.Rounds);
    }

    [Fact]
    public void Whoever_breaks_his_bandage_off_to_fire_no_longer_wants_to_reload()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        foreach (var key in (EKey[])[EKey.H, EKey.R, EKey.MouseLeft]) Tap(key, thenSeconds: 0.5);
        Assert.Equal((AgentActionFactory.AgentState.Idle, 28), (hud.Actor.AgentState, hud.Rounds));
    }

    /// <summary>The gun or the grenade is still in his hand, or comes back to it.</summary>
    [Theory, InlineData(0.1), InlineData(1)]
    public void A_click_that_breaks_a_bandage_off_fires_his_gun_and_throws_nothing(double afterSeconds)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Bandage, Frag]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.None, EKey.G])
        {
            Tap(key, thenSeconds: 1);
            Tap(EKey.H, afterSeconds);
            Tap(EKey.MouseLeft, thenSeconds: 1.5);
        }
        Assert.Equal((29, 5, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Bandage), hud.Player.CharDataOwner.BagCount(Frag)));
    }

    [Theory, InlineData(true, Skylark), InlineData(false, Items.Goods.Heron)]
    public void A_gun_that_he_finds_while_he_aims_with_his_skill_comes_into_his_hand_after_it_if_he_has_held_none(bool isArmed, int after)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle);
        if (isArmed) hud.Armed();
        Hold(EKey.Q);
        GameWorld.Run(seconds: 0.7);
        Arena.Lay(hud.Player, Items.Goods.Heron);
        hud.Player.CharDataOwner.UpdateGoods();
        GameWorld.Run(seconds: 1);
        Assert.Equal((isArmed ? 2 : 1, ""), (hud.Actor.m_WeaponsManger!.mainWeaponCount, Held(hud)));
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal($"{after}", Held(hud));
    }

    /// <summary>The server has not heard of the skill yet.</summary>
    [Fact]
    public void A_reload_asked_for_just_before_his_skill_puts_his_gun_away_follows_it()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        EventCenter.register(Events.CLIENT_CONTROL_USE_ACTIVE, () => new KeyPointer(20).Tap(hud["ActionGroup/ReloadBtn"]));
        Tap(EKey.Q, thenSeconds: 5);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>The server has not heard of the bandage yet.</summary>
    [Theory, InlineData(EKey.D1, 29, 1), InlineData(EKey.R, 30, 0)]
    public void His_gun_comes_in_place_of_a_bandage_that_he_has_just_asked_for_and_a_reload_after_it(EKey key, int rounds, int bandages)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Input.FeedKey(EKey.H, isDown: true);
        Tap(key, thenSeconds: 6);
        Assert.Equal((Skylark, rounds, bandages), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Rounds, hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    [Fact]
    public void A_salvo_that_he_has_fired_before_a_bandage_is_not_followed_by_another_when_he_breaks_it_off()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Shooter.BurstRifle);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        Hold(EKey.MouseLeft);
        foreach (var key in (EKey[])[EKey.H, EKey.Space]) Tap(key, thenSeconds: 0.2);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(3, rounds - hud.Rounds);
    }

    [Fact]
    public void Whoever_breaks_his_bandage_off_at_once_gets_the_gun_that_he_has_asked_for_before_it()
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.D3, EKey.H, EKey.MouseLeft]) Tap(key, thenSeconds: 0.15);
        GameWorld.Run(seconds: 1);
        Assert.Equal((Shooter.Pistol, 6), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Rounds));
    }

    /// <summary>He is still taking another gun, so that the key for this one, or for none, waits.</summary>
    [Theory, InlineData(EKey.D1, EKey.H), InlineData(EKey.X, EKey.H), InlineData(EKey.D1, EKey.F)]
    public void A_key_that_waits_breaks_off_nothing_that_he_asks_for_after_it(EKey waiting, EKey then)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right);
        Arena.Fell(mate, enemy);
        GameWorld.Run(seconds: 1);
        foreach (var key in (EKey[])[EKey.D3, waiting]) Tap(key, thenSeconds: 0.08);
        Tap(then, thenSeconds: 2);
        Assert.Equal(then == EKey.H ? AgentActionFactory.AgentState.UseItem : AgentActionFactory.AgentState.Rescue, hud.Actor.AgentState);
        GameWorld.Run(seconds: 10);
        Assert.Equal(waiting == EKey.X ? "" : $"{Skylark}", Held(hud));
    }

    /// <summary>He is healthy, or his skill is not ready.</summary>
    [Theory, InlineData(EKey.G, EKey.H), InlineData(EKey.G, EKey.Q), InlineData(EKey.X, EKey.H), InlineData(EKey.X, EKey.Q)]
    public void What_he_is_refused_replaces_no_press_that_still_waits(EKey key, EKey refused)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        SkillField.SkillOf(hud.Player).serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(key, thenSeconds: 0.1);
        Hold(EKey.MouseLeft);
        Tap(refused);
        var states = new HashSet<AgentActionFactory.AgentState>();
        Watch(seconds: 1, () => states.Add(hud.Actor.AgentState));
        Assert.Contains(key == EKey.G ? AgentActionFactory.AgentState.Hold : AgentActionFactory.AgentState.Attack, states);
    }

    /// <summary>It is his bandage that has put it away, or his last grenade that leaves his hand.</summary>
    [Theory, InlineData(EKey.H), InlineData(EKey.MouseLeft)]
    public void The_wheel_goes_on_from_the_gun_that_comes_back(EKey busyWith)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage, Frag]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        if (busyWith == EKey.MouseLeft) Tap(EKey.G, thenSeconds: 1);
        Tap(busyWith, thenSeconds: 0.15);
        Input.FeedScroll(-1);
        GameWorld.Run(seconds: 2);
        Assert.Equal(Shooter.Pistol, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
    }

    /// <summary>He would aim with it, or put it away, as soon as it is ready.</summary>
    [Theory, InlineData(EKey.MouseRight), InlineData(EKey.X)]
    public void A_click_for_his_grenade_throws_it_whatever_he_presses_next(EKey then)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.G, EKey.MouseLeft]) Tap(key, thenSeconds: 0.1);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Hold, "the grenade");
        Tap(then, thenSeconds: 1.5);
        Assert.Equal(0, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>With the next grenade in hand there is nothing to reload.</summary>
    [Fact]
    public void A_reload_that_cannot_be_replaces_no_bandage()
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        foreach (var key in (EKey[])[EKey.MouseLeft, EKey.H, EKey.R]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>A jump ends it.</summary>
    [Fact]
    public void Whoever_only_stands_up_goes_on_healing_himself()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        foreach (var key in (EKey[])[EKey.C, EKey.H]) Tap(key, thenSeconds: 1);
        Tap(EKey.Space, thenSeconds: 0.6);
        Assert.Equal((AgentActionFactory.AgentState.UseItem, eActorState.Stand), (hud.Actor.AgentState, hud.Actor.PoseState));
        Tap(EKey.Space, thenSeconds: 0.3);
        Assert.NotEqual(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>He has fired his last round through the sights, and lets go of the trigger only after the key.</summary>
    [Fact]
    public void The_reload_that_a_sniper_has_put_off_breaks_no_bandage_off()
    {
        var hud = new HudRig();
        foreach (var thing in (int[])[Shooter.BoltRifle, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1.5);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Battle.Give(hud.Player, gun.GetAmmoId(), 5);
        gun.InitAmmo(1);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        TestBattle.RunUntil(() => gun.CurAmmo > 0, "the reload after it", seconds: 12);
    }

    /// <summary>He has fired his rifle until now.</summary>
    [Fact]
    public void A_finger_that_is_still_down_draws_no_bow_that_he_takes_out()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D2, thenSeconds: 1.5);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(($"{Const.BowId}", 1), (Held(hud), hud.Rounds));
    }

    /// <summary>He runs, and his gun has only begun to come up: to fire at a wall or at the magazine that he changes.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_shot_for_which_he_still_raises_his_gun_does_not_leave_into_a_wall_or_a_reload(bool isWall)
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.1);
        if (isWall) Box(hud.Actor.Transform.Position - InWorld(default) + new Vector3(0, 2, 1.2f), new(20, 4, 1));
        else EventCenter.targetFire(hud.Actor, Events.ACTION_RELOAD);
        var shots = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnFire += () => shots++;
        GameWorld.Run(seconds: 0.4);
        Assert.Equal((29, 0), (rounds, shots));
    }

    /// <summary>He has pressed the key while he still took it out.</summary>
    [Fact]
    public void Nobody_reloads_a_full_gun_after_its_first_shot()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.X, thenSeconds: 1);
        foreach (var key in (EKey[])[EKey.D1, EKey.R]) Tap(key, thenSeconds: 0.07);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 1);
        Assert.InRange(hud.Rounds, 1, 27);
    }

    /// <summary>He reaches for his gun in the same frame or in the next one.</summary>
    [Theory, InlineData(0), InlineData(1)]
    public void A_click_throws_his_grenade_before_he_takes_his_gun(int frames)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0);
        GameWorld.RunFrames(frames);
        Tap(EKey.D1, thenSeconds: 2);
        Assert.Equal((0, $"{Skylark}"), (hud.Player.CharDataOwner.BagCount(Frag), Held(hud)));
    }

    /// <summary>The server gives it back, and would put it away again if he asked for it too.</summary>
    [Fact]
    public void Nobody_reaches_for_the_gun_that_he_gets_back_after_a_skill()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 0.15);
        Tap(EKey.Q);
        TestBattle.RunUntil(() => hud.Actor.Skill!.m_ClientCurProgressStateType != SkillExpressionProgressStateType.NO_USEING_STATE, "the skill");
        TestBattle.RunUntil(() => hud.Actor.Skill!.m_ClientCurProgressStateType == SkillExpressionProgressStateType.NO_USEING_STATE, "its end");
        var hasReached = false;
        Watch(seconds: 1, () => hasReached |= hud.Actor.ChangeWeapon);
        Assert.Equal((false, $"{Skylark}"), (hasReached, Held(hud)));
    }

    /// <summary>The server hears of the reload while he already reaches for his back.</summary>
    [Fact]
    public void Whoever_puts_his_gun_away_loads_it_no_longer()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.X, thenSeconds: 0.1);
        TestBattle.Command(hud.Player.SyncNetComp, "Cmd_Reload", 2f, false, ReloadAnimType.Normal);
        GameWorld.Run(seconds: 0.1);
        Assert.Equal(AgentActionFactory.AgentState.Reload, hud.Actor.AgentState);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((AgentActionFactory.AgentState.Idle, ""), (hud.Actor.AgentState, Held(hud)));
    }

    /// <summary>His gun is still on its way to his back, because of the bandage that the skill has broken off.</summary>
    [Fact]
    public void Whoever_fires_as_he_aims_with_his_skill_reads_that_he_cannot()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 0.1);
        Hold(EKey.Q);
        TestBattle.RunUntil(() => hud.Actor is { ChangeWeapon: true, Skill.m_ClientCurProgressStateType: SkillExpressionProgressStateType.ONE_STATE }, "the shoes");
        Tap(EKey.MouseLeft);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1200), FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value);
    }

    [Fact]
    public void Whoever_strikes_while_he_lies_reads_that_he_cannot()
    {
        var hud = new HudRig().Armed();
        foreach (var key in (EKey[])[EKey.X, EKey.Z]) Tap(key, thenSeconds: 1);
        foreach (var key in (EKey[])[EKey.Z, EKey.MouseLeft, EKey.MouseLeft, EKey.Z]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Null(FindView("FlowMsgView"));
        Tap(EKey.MouseLeft);
        Assert.True(HasRead());
        GameWorld.Run(seconds: 4);
        foreach (var key in (EKey[])[EKey.D1, EKey.X, EKey.MouseLeft]) Tap(key, thenSeconds: 0.05);
        GameWorld.Run(seconds: 2);
        Assert.True(HasRead());

        static bool HasRead() => FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value == LanguageUtil.GetDescTextByKey(298);
    }

    [Fact]
    public void Whoever_fires_as_his_skill_ends_shoots_with_the_gun_that_comes_back()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        Hold(EKey.Q);
        GameWorld.Run(seconds: 0.3);
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 0.2);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
        Hold(EKey.MouseLeft);
        var states = new HashSet<AgentActionFactory.AgentState>();
        Watch(seconds: 0.8, () => states.Add(hud.Actor.AgentState));
        Assert.Equal((false, true), (states.Contains(AgentActionFactory.AgentState.Attack), hud.Rounds < 30));
    }

    [Theory, InlineData(0.2), InlineData(0.5)]
    public void A_reload_asked_for_while_his_last_grenade_leaves_his_hand_follows_it(double afterSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 1);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.R, thenSeconds: 4);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>It is a skill, or a bandage that he breaks off before the gun has left his hand.</summary>
    [Theory, InlineData(EKey.Q), InlineData(EKey.H, EKey.Space), InlineData(EKey.H, EKey.D1)]
    public void An_empty_gun_is_reloaded_after_what_has_broken_it_off(EKey key, EKey then = EKey.None)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        Tap(key, thenSeconds: 0.15);
        if (then != EKey.None) Tap(then);
        GameWorld.Run(seconds: 6);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>His skill ends, or he gets rounds for it, before it has left his hand for the bandage.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_reload_of_an_empty_gun_breaks_no_bandage_off(bool isAfterSkill)
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        Tap(EKey.Q, thenSeconds: isAfterSkill ? 0.45 : 0.1);
        Tap(EKey.H, thenSeconds: 0.1);
        if (!isAfterSkill) hud.Player.SyncNetComp.Target_PickupItem(hud.Player.PlayedBy);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>He has his rifle in hand, and corrects himself. Nor does his skill wait for the wrong one.</summary>
    [Theory, InlineData(EKey.D1, Skylark), InlineData(EKey.D3, Skylark, Shooter.Pistol)]
    public void Whoever_turns_from_one_gun_to_another_never_has_the_first_one(EKey then, params int[] expected)
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        foreach (var gun in (int[])[Shooter.BurstRifle, Shooter.Pistol]) hud.Battle.Give(hud.Player, gun);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.D2, then, EKey.Q]) Tap(key, thenSeconds: 0.08);
        Assert.NotEqual(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
        var held = new List<string>();
        Watch(seconds: 1.5, () => held.Add(Held(hud)));
        Assert.Equal(expected.Select(static gun => $"{gun}"), held.Distinct());
    }

    /// <summary>The next key comes before the pistol, or the grenade, is in his hand.</summary>
    [Theory, InlineData(EKey.D3, EKey.G), InlineData(EKey.G, EKey.H)]
    public void What_he_fires_with_is_what_he_has_reached_for_before_and_not_what_he_asks_for_next(EKey first, EKey next)
    {
        var hud = new HudRig().Armed();
        foreach (var (thing, count) in ((int, uint)[])[(Shooter.Pistol, 1), (Frag, 2), (Bandage, 1)]) hud.Battle.Give(hud.Player, thing, count);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        var pistol = Enumerable.Range(0, 6).Select(hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex).First(static gun => gun?.ConfigId == Shooter.Pistol)!;
        var rounds = pistol.CurAmmo;
        Tap(first, thenSeconds: 0.05);
        Hold(EKey.MouseLeft);
        if (next == EKey.H) Hold(EKey.MouseLeft, isDown: false);
        Tap(next, thenSeconds: 0.6);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(first == EKey.D3 ? (rounds - 1, 2) : (rounds, 1), (pistol.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    [Fact]
    public void A_gun_that_comes_into_his_hand_under_his_finger_stays_there()
    {
        var hud = new HudRig().Armed();
        Tap(EKey.X, thenSeconds: 1);
        SwitchTouchControlsOn();
        var slot = Vector2.Round(hud.PixelOf("WeaponBG/Weapon1/UnSelected"));
        Put(isDown: true);
        Put(isDown: false);
        Put(isDown: true, thenSeconds: 0.6);
        Put(isDown: false, thenSeconds: 1);
        Assert.Equal(Skylark, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
        Put(isDown: true);
        Put(isDown: false, thenSeconds: 1);
        Assert.Null(hud.Actor.m_WeaponsManger.GetActiveWeapon());

        void Put(bool isDown, double thenSeconds = 0.05)
        {
            Touch(0, slot, isDown);
            GameWorld.Run(thenSeconds);
        }
    }

    /// <summary>He presses with another finger before he lifts the first.</summary>
    [Theory, InlineData(FireMode.single, 1), InlineData(FireMode.auto, 5)]
    public void A_second_finger_on_the_fire_button_fires_as_well(FireMode mode, int shots)
    {
        var hud = new HudRig().Armed();
        if (mode == FireMode.single) Tap(EKey.B);
        SwitchTouchControlsOn();
        var button = Vector2.Round(hud.PixelOf("ActionGroup/FireBtn"));
        Touch(0, button);
        GameWorld.Run(seconds: 0.3);
        Touch(1, button + new Vector2(10, 0));
        var rounds = hud.Rounds;
        Touch(0, button, isDown: false);
        GameWorld.Run(seconds: 0.45);
        Assert.InRange(rounds - hud.Rounds, shots, shots + 1);
        Touch(1, button, isDown: false);
        rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(rounds, hud.Rounds);
    }

    /// <summary>He may press the key of the gun that he already holds as well, or shoot on before it.</summary>
    [Theory, InlineData(EKey.None), InlineData(EKey.D1), InlineData(EKey.MouseLeft, 7)]
    public void A_reload_asked_for_while_he_works_the_bolt_follows_it(EKey then, int times = 1)
    {
        var stage = new CardStage();
        stage.Hold(CardStage.Sniper);
        var full = stage.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.4);
        Assert.Equal((full - 1, AgentActionFactory.AgentState.ManualReload), (stage.Rounds, stage.Player.Actor.AgentState));
        Tap(EKey.R);
        for (var i = 0; i < times; i++) Tap(then, thenSeconds: 0.5);
        GameWorld.Run(seconds: 8);
        Assert.Equal(full, stage.Rounds);
    }

    [Theory, InlineData(EKey.Tab), InlineData(EKey.M), InlineData(EKey.Enter), InlineData(EKey.Escape)]
    public void A_screen_that_opens_throws_nothing_that_he_aims_with_his_skill(EKey key)
    {
        var field = new SkillField(SkillField.Shoes);
        var hud = new HudRig(field.Battle).Armed();
        Hold(EKey.Q);
        GameWorld.Run(seconds: 1.5);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
        Tap(key, thenSeconds: 0.5);
        Assert.NotNull(Dialog.Newest);
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((0, Skylark), (SkillField.Entities.Count, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId));
    }

    [Theory, InlineData("rifle"), InlineData("frag"), InlineData("skill")]
    public void A_finger_that_stays_on_its_button_fires_and_throws_nothing_under_his_bag(string what)
    {
        var field = new SkillField(SkillField.Shoes);
        var hud = new HudRig(field.Battle).Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        if (what == "frag") Tap(EKey.G, thenSeconds: 1);
        SwitchTouchControlsOn();
        var button = Vector2.Round(hud.PixelOf(what == "skill" ? "ActionGroup/SkillBtn" : "ActionGroup/FireBtn"));
        Touch(0, button);
        GameWorld.Run(seconds: 1);
        Tap(EKey.Tab);
        Assert.NotNull(Dialog.Newest);
        var gun = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!;
        var rounds = gun.CurAmmo;
        Assert.Equal(what == "rifle", rounds < 30);
        GameWorld.Run(seconds: 0.5);
        Touch(0, button, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((rounds, 2, 0), (gun.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag), SkillField.Entities.Count));
    }

    [Fact]
    public void Whoever_was_killed_while_he_ran_on_by_himself_stands_after_his_rebirth()
    {
        var battle = TestBattle.Against();
        var hud = new HudRig(battle.Begin());
        Tap(EKey.Equal, thenSeconds: 0.5);
        Assert.True(hud.Actor.Running && battle.Player.CharDataOwner.IsOnSprint);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        Assert.False(battle.Player.CharDataOwner is { IsOnSprint: true } or { IsMove: true });
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        Assert.Equal(0, hud.MetresIn(1), 0.05);
    }

    [Fact]
    public void Whoever_was_killed_with_a_finger_on_the_screen_and_his_gun_away_has_his_buttons_as_at_first_after_his_rebirth()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        var picture = hud["ActionGroup/FireBtn/Icon"].Get<Image>()!;
        var gun = picture.Sprite;
        SwitchTouchControlsOn();
        Touch(0, Vector2.Round(hud.PixelOf("FreeSeeBtn")));
        GameWorld.Run(seconds: 0.2);
        Tap(EKey.X, thenSeconds: 1.5);
        Assert.True(hud.Shows("FreeSeeBtn/FreeSeeGround"));
        Assert.NotEqual(gun, picture.Sprite);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        GameWorld.Run(seconds: 0.5);
        Assert.False(hud.Shows("FreeSeeBtn/FreeSeeGround") || hud.Shows("DragArea/FireBtn"));
        Assert.Equal(gun, picture.Sprite);
    }

    [Fact]
    public void Whoever_is_killed_over_a_bandage_has_an_empty_bar()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Tap(EKey.H, thenSeconds: 1);
        var healAhead = hud["recBar/recHp/recImgPreHp"].Get<Image>()!;
        Assert.True(healAhead.Enabled);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 1);
        Assert.Equal((true, false), (hud.Actor.Died, healAhead.Enabled));
    }

    [Fact]
    public void Whoever_asks_for_medicine_while_he_is_dead_has_his_gun_in_hand_after_his_rebirth()
    {
        const int Soda = 30600001;
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Battle.Give(hud.Player, Soda);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        while (hud.Actor.Died) Tap(EKey.H, thenSeconds: 0.5);
        Assert.Equal(1, hud.Player.CharDataOwner.BagCount(Soda));
        Assert.Equal(AgentActionFactory.AgentState.Idle, hud.Actor.AgentState);
    }

    [Fact]
    public void Whoever_was_killed_with_a_grenade_in_hand_has_his_gun_in_it_after_his_rebirth()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        var weapons = hud.Actor.m_WeaponsManger!;
        var gun = weapons.GetActiveWeapon();
        hud.Battle.Give(hud.Player, Frag, 2);
        Tap(EKey.G, thenSeconds: 1);
        Assert.NotNull(weapons.ActiveGrenade);
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        TestBattle.RunUntil(() => !hud.Actor.Died, "the rebirth", seconds: 15);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((gun, null), (weapons.GetActiveWeapon(), weapons.ActiveGrenade));
    }

    /// <summary>After the first keys, the last one comes in the same frame, in the air or while he still crouches down.</summary>
    [Theory]
    [InlineData("Space", 0.3, EKey.C, eActorState.Squat), InlineData("Space", 0.3, EKey.Z, eActorState.Prone)]
    [InlineData("C", 0.05, EKey.C, eActorState.Stand), InlineData("C", 0.05, EKey.Z, eActorState.Prone), InlineData("C", 0.05, EKey.Space, eActorState.Stand)]
    [InlineData("C", 0, EKey.Space, eActorState.Stand), InlineData("Space", 0, EKey.C, eActorState.Squat), InlineData("C", 0, EKey.Z, eActorState.Prone)]
    public void A_pose_that_he_asks_for_too_early_is_taken_as_soon_as_he_can(string first, double thenSeconds, EKey key, eActorState expected)
    {
        var hud = new HudRig(new Playground().Battle);
        Tap(Enum.Parse<EKey>(first), thenSeconds);
        Tap(key, thenSeconds: 1.2);
        Assert.Equal((expected, true), (hud.Actor.PoseState, hud.Actor.IsGrounded));
    }

    [Fact]
    public void Whoever_lies_down_as_he_takes_out_his_bow_crouches_and_can_shoot()
    {
        var ground = new Playground();
        ground.Arm(Skylark, Const.BowId);
        Tap(EKey.D2, thenSeconds: 0.25);
        Tap(EKey.Z, thenSeconds: 1.5);
        Assert.Equal(eActorState.Squat, ground.Actor.PoseState);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Assert.Equal(0, ground.Actor.m_WeaponsManger!.GetActiveWeapon()!.CurAmmo);
    }

    [Fact]
    public void A_jump_just_before_the_landing_follows_it_and_an_earlier_one_does_not()
    {
        var hud = new HudRig(new Playground().Battle);
        foreach (var isLate in new[] { false, true })
        {
            Tap(EKey.Space, thenSeconds: 0.2);
            Tap(EKey.Space, thenSeconds: 0.1);
            if (isLate) TestBattle.RunUntil(() => hud.Actor.VelocityY < 0 && hud.Actor.Transform.Position.Y < Playground.InWorld(new(0, 0.8f, 0)).Y, "the way down", seconds: 3);
            Tap(EKey.Space, thenSeconds: 0);
            var hasJumped = false;
            Watch(seconds: 1.5, () => hasJumped |= hud.Actor.curJumpCount == 1);
            Assert.Equal(isLate, hasJumped);
        }
    }

    [Fact]
    public void Whoever_falls_while_he_crouches_stands_for_the_server_too()
    {
        var ground = new Playground();
        ground.Press(Events.SquatAction);
        Assert.True(ground.Battle.Player.CharDataOwner.IsOnSneak);
        ground.Place(Vector3.UnitY * 5);
        ground.Battle.Run(1);
        Assert.Equal((eActorState.Stand, false), (ground.Actor.PoseState, ground.Battle.Player.CharDataOwner.IsOnSneak));
    }

    [Theory, InlineData(EKey.H, false), InlineData(EKey.H, true), InlineData(EKey.R, false), InlineData(EKey.R, true)]
    public void No_key_ends_a_slip_and_what_he_was_busy_with_goes_on_after_it_at_a_walk(EKey key, bool isBusyBefore)
    {
        ConfigOverrides.Add($"Weapon.{Skylark}.BattleReloadTime=4");
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        if (isBusyBefore) Tap(key, thenSeconds: 0.4);
        hud.Player.SyncNetComp.Rpc_OnOnBananaTrapEnter();
        GameWorld.Run(seconds: 0.1);
        if (!isBusyBefore) Tap(key);
        var hasRisen = false;
        Watch(seconds: 0.5, () => hasRisen |= hud.Actor.AgentState != AgentActionFactory.AgentState.Repelled);
        Assert.False(hasRisen);
        TestBattle.RunUntil(() => hud.Actor.AgentState != AgentActionFactory.AgentState.Repelled, "the end of the slip");
        foreach (var run in (EKey[])[EKey.LeftShift, EKey.W]) Hold(run);
        // What he has asked for meanwhile has waited for this.
        Assert.False(hud.Actor.Running);
    }

    /// <summary>The aim that he holds comes and goes in one frame.</summary>
    [Fact]
    public void Whoever_looks_aside_while_a_bandage_cuts_off_his_aim_looks_ahead_once_he_lets_go()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.5);
        hud.Player.SyncNetComp.Rpc_OnOnBananaTrapEnter();
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H);
        Hold(EKey.MouseRight);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, "the bandage");
        Input.FeedLook(new(300, 0));
        GameWorld.Run(seconds: 0.3);
        Assert.True(hud.Actor.playerController!.LooksAside);
        foreach (var key in (EKey[])[EKey.MouseRight, EKey.E]) Hold(key, isDown: false);
        GameWorld.Run(seconds: 0.3);
        Assert.False(hud.Actor.playerController.LooksAside);
    }

    [Theory, InlineData(Const.EnergySwordId), InlineData(Const.BowId)]
    public void Whoever_slips_just_as_he_begins_to_charge_has_free_hands_afterwards(int weapon)
    {
        var ground = new Playground();
        ground.Arm(weapon);
        Hold(EKey.MouseLeft);
        var sync = ground.Battle.Player.SyncNetComp;
        // The server has begun, and his client does not know it yet.
        TestBattle.RunUntil(() => ground.Battle.Player.StateComp.CurSubStateType == ESubStateType.Charge, "the charge", seconds: 2);
        sync.Rpc_OnOnBananaTrapEnter();
        ground.Battle.Run(3);
        Hold(EKey.MouseLeft, isDown: false);
        ground.Battle.Run(1);
        Assert.Equal((AgentActionFactory.AgentState.Idle, ESubStateType.Normal), (ground.Actor.AgentState, ground.Battle.Player.StateComp.CurSubStateType));
    }

    [Fact]
    public void Whose_line_is_lost_stands_there_with_his_gun_in_hand_and_neither_aims_nor_crouches()
    {
        var battle = TestBattle.Survival();
        var guest = battle.AddPlayer("guest");
        battle.AddPlayer("third");
        battle.Begin();
        battle.Give(guest, Skylark);
        battle.Run(1);
        var slot = guest.ItemNetComp.m_NetCurWeapon;
        TestBattle.Command(guest.ItemNetComp, "Cmd_SwitchAimState", guest.NetId, WeaponType.Assault, true);
        TestBattle.Command(guest.SyncNetComp, "Cmd_SneakyState", true);
        TestBattle.Command(guest.SyncNetComp, "Cmd_SwitchWeapon", slot);
        Assert.Null(guest.ItemNetComp.GetActiveWeapon());
        battle.GuestOf(guest).Disconnect();
        battle.Run(1);
        Assert.Equal((slot, false, false), (guest.ItemNetComp.m_NetCurWeapon, guest.CharDataOwner.IsAim, guest.CharDataOwner.IsOnSneak));
    }

    /// <summary>Before that he had empty hands, or another gun in them.</summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.D3)]
    public void Whoever_goes_down_in_any_moment_of_taking_out_his_gun_has_it_back_once_he_is_helped_up(EKey before)
    {
        var (hud, enemy) = InDuo();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        for (var frames = 1; frames < 30; frames++)
        {
            Tap(before, thenSeconds: 1);
            Tap(EKey.D1, thenSeconds: 0);
            GameWorld.RunFrames(frames);
            Arena.Fell(hud.Player, enemy);
            GameWorld.Run(seconds: 1);
            Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
            hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
            GameWorld.Run(seconds: 1.5);
            Assert.Equal((frames, Skylark), (frames, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId ?? 0));
        }
    }

    /// <summary>He presses its key while his last grenade leaves his hand, he swims or is down, or just after that. Only a click for his old gun lets that come first.</summary>
    [Theory]
    [InlineData("throws", "D3", Shooter.Pistol), InlineData("throws", "D3 G", Shooter.Pistol), InlineData("throws", "X"), InlineData("is down", "D3", Shooter.Pistol), InlineData("is down", "G", Smoke), InlineData("swims", "D3", Shooter.Pistol)]
    [InlineData("has swum", "X"), InlineData("has swum", "MouseLeft D3", Skylark, Shooter.Pistol), InlineData("has swum with a grenade", "G", Smoke), InlineData("has swum with a grenade", "G G", Smoke, Shooter.Bat)]
    public void What_he_asks_for_comes_in_place_of_what_he_would_get_back(string when, string keys, params int[] expected)
    {
        var (hud, _) = InDuo();
        var isThrowing = when == "throws";
        foreach (var thing in isThrowing ? (int[])[Shooter.Pistol, Frag] : [Shooter.Pistol, Smoke, Shooter.Bat]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        if (isThrowing || when.EndsWith("grenade")) Tap(EKey.G, thenSeconds: 1);
        if (isThrowing) Tap(EKey.MouseLeft, thenSeconds: 0.2);
        else if (when == "is down") hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        else WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        if (!isThrowing) GameWorld.Run(seconds: 1);

        if (when.StartsWith("has swum")) WaterTriggerHandler.ChangeToStandState(hud.Actor);
        foreach (var key in keys.Split(' ')) Tap(Enum.Parse<EKey>(key));
        if (isThrowing) TestBattle.RunUntil(() => Held(hud) == "", "the throw");
        else if (when == "is down") hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        else if (when == "swims") WaterTriggerHandler.ChangeToStandState(hud.Actor);
        var held = new List<string>();
        Watch(seconds: 1.5, () => held.Add(Held(hud)));
        Assert.Equal(["", .. expected.Select(static thing => $"{thing}")], held.Distinct());
    }

    /// <summary>The next bandage would have followed.</summary>
    [Theory, InlineData(EKey.G), InlineData(EKey.H), InlineData(EKey.MouseLeft), InlineData(EKey.MouseLeft, true)]
    public void What_he_asks_for_just_before_he_is_helped_up_he_gets_then(EKey key, bool isHeldAlready = false)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        if (isHeldAlready) Hold(key);
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 1);
        Hold(key);
        GameWorld.Run(seconds: 0.3);
        var weapons = hud.Actor.m_WeaponsManger!;
        var rounds = weapons.GetWeaponAtSlotIndex(0)!.CurAmmo;
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        hud.Player.CharDataOwner.SetCurrentHealth(30);
        GameWorld.Run(seconds: 1.2);
        Assert.Equal((key == EKey.G, key == EKey.H, key == EKey.MouseLeft), (weapons.ActiveGrenade != null, hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, weapons.GetWeaponAtSlotIndex(0)!.CurAmmo < rounds));
    }

    [Theory, InlineData(EKey.H), InlineData(EKey.G)]
    public void A_finger_that_lies_on_the_trigger_while_he_is_down_neither_takes_away_nor_throws_what_he_asks_for_next(EKey key)
    {
        var (hud, enemy) = InDuo();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 1);
        Hold(EKey.MouseLeft);
        Tap(key, thenSeconds: 0.3);
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        hud.Player.CharDataOwner.SetCurrentHealth(30);
        GameWorld.Run(seconds: 1.2);
        Assert.Equal(key == EKey.H ? ("", AgentActionFactory.AgentState.UseItem) : ($"{Frag}", AgentActionFactory.AgentState.Idle), (Held(hud), hud.Actor.AgentState));
    }

    [Fact]
    public void Whoever_goes_down_between_two_bandages_has_no_gun_in_hand_until_he_is_helped_up()
    {
        var (hud, enemy) = InDuo();
        hud.Battle.Give(hud.Player, Bandage, 5);
        hud.Player.CharDataOwner.SetCurrentHealth(10);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 1);
        TestBattle.RunUntil(() => hud.Player.CharDataOwner.BagCount(Bandage) == 4, "the end of the first bandage");
        Arena.Fell(hud.Player, enemy);
        GameWorld.Run(seconds: 2);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
    }

    [Theory, InlineData(EKey.Space), InlineData(EKey.MouseLeft)]
    public void Medicine_that_he_asks_for_in_a_jump_or_a_blow_is_taken_after_it(EKey busyWith)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Player.CharDataOwner.SetCurrentHealth(40);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.X, thenSeconds: 1);
        Tap(busyWith, thenSeconds: 0.3);
        Tap(EKey.H, thenSeconds: 0.1);
        Assert.NotEqual(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>He clicks while he reaches for it or in a somersault, or already holds the trigger when it comes into his hand.</summary>
    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false)]
    public void A_gun_that_fires_when_the_trigger_is_let_go_loses_no_press_that_comes_too_early(bool isInSomersault, bool holds)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.PumpShotgun);
        GameWorld.Run(seconds: 0.5);
        GameSettings.Instance.SwitchSetting.ShotGunPressFire = true;
        Tap(EKey.D2, thenSeconds: isInSomersault ? 1 : 0.1);
        for (var i = 0; isInSomersault && i < 2; i++) Tap(EKey.Space, thenSeconds: 0.2);
        Assert.Equal(isInSomersault, hud.Actor.isSuperJumping);
        Hold(EKey.MouseLeft);
        if (holds) GameWorld.Run(seconds: 1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(4, hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(1)!.CurAmmo);
    }

    /// <summary>He presses the key with his second click, or just after it, or while he still reaches for his gun.</summary>
    [Theory, InlineData(0), InlineData(0.05), InlineData(0.1, EKey.D3)]
    public void A_shot_that_is_due_when_he_begins_to_look_around_comes_first(double afterSeconds, EKey first = EKey.MouseLeft)
    {
        var hud = new HudRig(new Playground().Battle);
        hud.Battle.Give(hud.Player, Items.Goods.Raven);
        GameWorld.Run(seconds: 1.5);
        var rounds = hud.Rounds;
        if (first != EKey.MouseLeft) Tap(EKey.X, thenSeconds: 1);
        Tap(first, thenSeconds: 0.05);
        Tap(EKey.MouseLeft, afterSeconds);
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((rounds - (first == EKey.MouseLeft ? 2 : 1), true), (hud.Rounds, hud.Panel<CtrlUI_FreeSee>().FreeSeeJoystick.isDown));
    }

    [Fact]
    public void Whoever_holds_the_key_for_looking_around_while_he_aims_looks_around_after_it()
    {
        var hud = new HudRig().Armed();
        foreach (var key in (EKey[])[EKey.MouseRight, EKey.E]) Hold(key);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);
        Hold(EKey.MouseRight, isDown: false);
        Input.FeedLook(new(300, 0));
        GameWorld.Run(seconds: 0.1);
        Assert.Equal((false, true), (hud.Actor.IsAim, hud.Actor.playerController!.LooksAside));
    }

    [Theory, InlineData(EKey.D1, EKey.D3, Shooter.Pistol), InlineData(EKey.D3, EKey.D1, Skylark)]
    public void Of_two_weapons_that_he_asks_for_in_one_frame_he_gets_the_later_one(EKey first, EKey then, int expected)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        Tap(EKey.X, thenSeconds: 1.5);
        Input.FeedKey(first, isDown: true);
        Tap(then, thenSeconds: 1.5);
        Assert.Equal($"{expected}", Held(hud));
    }

    /// <summary>Whoever is down has no fire button.</summary>
    [Fact]
    public void A_finger_that_leaves_the_trigger_while_he_is_down_has_let_go_of_it()
    {
        var (hud, _) = InDuo();
        SwitchTouchControlsOn();
        var fire = hud.PixelOf("ActionGroup/FireBtn");
        Touch(0, fire);
        hud.Player.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        GameWorld.Run(seconds: 0.5);
        Touch(0, fire, isDown: false);
        hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);
        GameWorld.Run(seconds: 1);
        var rounds = hud.Rounds;
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(rounds, hud.Rounds);
        Touch(0, fire);
        Assert.Equal(rounds - 1, hud.Rounds);
    }

    [Fact]
    public void Medicine_that_he_has_asked_for_in_a_jump_is_forgotten_when_he_fires_before_he_lands()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        foreach (var key in (EKey[])[EKey.Space, EKey.H, EKey.MouseLeft]) Tap(key);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((AgentActionFactory.AgentState.Idle, Skylark), (hud.Actor.AgentState, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId));
    }

    [Fact]
    public void A_bandage_that_cannot_follow_the_last_one_leaves_nobody_unarmed()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 5);
        hud.Player.CharDataOwner.SetCurrentHealth(10);
        GameWorld.Run(seconds: 0.5);
        // He jumps just as the first one is done.
        EventCenter.register(Events.HP_HEAL_RESULT_STATE, _ => EventCenter.fire(Events.JumpAction));
        Tap(EKey.H, thenSeconds: 10);
        Assert.Equal(Skylark, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId);
    }

    [Theory, InlineData(EKey.D1), InlineData(EKey.G), InlineData(EKey.X), InlineData(EKey.MouseLeft)]
    public void What_he_asks_for_between_two_bandages_comes_in_place_of_the_next(EKey key)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 5);
        hud.Battle.Give(hud.Player, Frag);
        hud.Player.CharDataOwner.SetCurrentHealth(10);
        GameWorld.Run(seconds: 0.5);
        var blows = 0;
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        EventCenter.register(Events.HP_HEAL_RESULT_STATE, _ => Input.FeedKey(key, true));
        Tap(EKey.H, thenSeconds: 4.5);
        var weapons = hud.Actor.m_WeaponsManger!;
        Assert.Equal((AgentActionFactory.AgentState.Idle, key == EKey.G, key != EKey.G), (hud.Actor.AgentState, weapons.ActiveGrenade != null, weapons.GetActiveWeapon() != null));
        Assert.Equal((4, key == EKey.MouseLeft, 0), (hud.Player.CharDataOwner.BagCount(Bandage), weapons.GetWeaponAtSlotIndex(0)!.CurAmmo < 30, blows));
    }

    [Fact]
    public void An_archer_with_a_wall_close_behind_him_shoots_ahead()
    {
        var ground = new Playground();
        ground.Arm(Const.BowId);
        Box(new(0, 2, -1), new(20, 8, 0.4f));
        ground.Battle.Run(0.5);
        var health = ground.Battle.Player.CharDataOwner.currentHealth;
        Hold(EKey.MouseLeft);
        ground.Battle.Run(2);
        Hold(EKey.MouseLeft, isDown: false);
        ground.Battle.Run(0.1);
        var arrow = Assert.Single(NetworkServer.Objects.Select(static thing => thing.Get<Arrow>()).OfType<Arrow>());
        ground.Battle.Run(0.1);
        Assert.True(arrow.Transform.Position.Z > ground.Actor.Transform.Position.Z + 1);
        Assert.Equal(health, ground.Battle.Player.CharDataOwner.currentHealth);
    }

    [Fact]
    public void The_bow_of_whoever_is_killed_while_he_draws_it_is_slack_for_the_next_one()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1);
        Tap(EKey.D2, thenSeconds: 2);
        var bow = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!.m_Animator!;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Assert.True(bow.GetBool(AnimHelper.startChargeHashId));
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.Died);
        Assert.False(bow.GetBool(AnimHelper.startChargeHashId));
    }

    [Fact]
    public void A_gun_that_is_reloaded_before_a_wall_lies_in_the_hand_as_before()
    {
        var ground = new Playground();
        var gun = ground.Arm(Osprey, 40100003);
        var hold = (gun.transform!.LocalPosition, gun.transform.LocalRotation);
        gun.UseAmmo();
        ground.Battle.Player.ItemNetComp.CallUseAmmo(gun.NetId);
        var wall = Box(new(0, 2, 1.2f), new(4, 4, 1));
        ground.Battle.Run(0.5);
        Assert.NotEqual(hold, (gun.transform.LocalPosition, gun.transform.LocalRotation));
        EventCenter.targetFire(ground.Actor, Events.ACTION_RELOAD);
        ground.Battle.Run(0.1);
        Assert.Equal(AgentActionFactory.AgentState.Reload, ground.Actor.AgentState);
        wall.Destroy();
        ground.Battle.Run(6);
        Assert.Equal((AgentActionFactory.AgentState.Idle, hold), (ground.Actor.AgentState, (gun.transform.LocalPosition, gun.transform.LocalRotation)));
    }
}
