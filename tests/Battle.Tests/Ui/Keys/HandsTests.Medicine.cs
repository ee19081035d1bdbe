/*
 * Drives a simulated player with keys and clicks, and checks how a bandage fares against the
 * shots, blows, reloads, jumps, loot and weapon changes that he asks for around it. A test builds
 * a HudRig, hands out items, lowers his health and then feeds keys with waits in game seconds. The
 * waits are the real input: they decide whether a key lands before, during or after the step it
 * competes with, so changing one can change the case under test. Results are read from the actor's
 * AgentState, the gun's rounds and the bag's counts, often as one tuple so that a failure shows
 * them together. A state that must outlast a wait is asserted while the bandage is still running,
 * not after it.
 */
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>
    /// The click comes in a sprint, with the key for a reload or bandage right behind it. The shot
    /// has to leave first, and the later wish must still be met within 2 seconds.
    /// </summary>
    [Theory, InlineData(EKey.R, AgentActionFactory.AgentState.Reload), InlineData(EKey.H, AgentActionFactory.AgentState.UseItem)]
    public void A_runner_shoots_before_he_reloads_or_heals(EKey key, AgentActionFactory.AgentState then)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        // Takes one round out of the magazine, so that the row with R has something to reload.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        // Read only now, after the first shot, so that the difference below counts the second
        // click alone.
        var rounds = gun.CurAmmo;
        Tap(EKey.MouseLeft);
        Tap(key, thenSeconds: 0);
        // Stops as soon as the state is reached. Running on would let the reload refill the
        // magazine and hide the spent round.
        TestBattle.RunUntil(() => hud.Actor.AgentState == then, "what he asked for next", seconds: 2);
        Assert.Equal(rounds - 1, gun.CurAmmo);
    }

    /// <summary>
    /// The second press comes 0.15 seconds after the first, and is either kept down or let go at
    /// once. In both rows the bandage key follows 0.1 seconds later and must win over another blow.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_strikes_again_and_again_gets_his_bandage_after_the_blow(bool holds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        // Puts the gun away, so that the clicks below are blows and not shots.
        Tap(EKey.X, thenSeconds: 1);
        var blows = 0;
        // Subscribed before the first click, so a total of 1 means that this blow landed and that
        // the second press added none.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 0.15);
        Hold(EKey.MouseLeft);
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.1);
        Tap(EKey.H, thenSeconds: 1.5);
        Assert.Equal((1, AgentActionFactory.AgentState.UseItem), (blows, hud.Actor.AgentState));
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
        // Guards the setup: the single arrow is gone and the bag holds no other, so no reload can
        // have begun before the bandage.
        Assert.Equal(0, bow.CurAmmo);
        Tap(EKey.H, thenSeconds: 0.05);
        // The arrows arrive 0.05 seconds after the bandage key, which is when a reload first
        // becomes possible and could push the bandage aside.
        hud.Battle.Give(hud.Player, bow.GetAmmoId(), 5);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        // The reload is only put off. The long limit covers the rest of the bandage and the
        // loading after it.
        TestBattle.RunUntil(() => bow.CurAmmo > 0, "the reload after it", seconds: 12);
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
        // The ammunition can be handed out only once the launcher is in his hand, because its id
        // is read from the active weapon.
        hud.Player.SyncNetComp.GenerateSelfItem(gun.GetAmmoId(), 5);
        GameWorld.Run(seconds: 0.2);
        var rounds = gun.CurAmmo;
        // The second click falls 0.4 seconds into the reload and the bandage key 0.1 seconds after
        // that click. Both clicks have to cost a round, hence rounds - 2, and the bandage must be
        // running a second later.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.1), (EKey.R, 0.4), (EKey.MouseLeft, 0.1), (EKey.H, 1)]) Tap(key, seconds);
        Assert.Equal((AgentActionFactory.AgentState.UseItem, rounds - 2), (hud.Actor.AgentState, gun.CurAmmo));
    }

    /// <summary>
    /// The reload is asked for during the bandage and the click comes after it, so the click, being
    /// the later wish, cancels both. From 30 rounds the two clicks leave 28; a reload that was
    /// still remembered would show as the Reload state or a fuller magazine.
    /// </summary>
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
        // The first pass taps no real key, so he starts the bandage with the gun in hand; the
        // second takes the grenade out first. The click follows the bandage key after 0.1 or 1
        // second, early or well into the bandage.
        foreach (var key in (EKey[])[EKey.None, EKey.G])
        {
            Tap(key, thenSeconds: 1);
            Tap(EKey.H, afterSeconds);
            Tap(EKey.MouseLeft, thenSeconds: 1.5);
        }
        // The gun is looked up by its slot because the grenade may be in hand by now. 29 means
        // that the first pass fired one of 30 rounds and the second none, and the frag still in
        // the bag shows that its click did not throw.
        Assert.Equal((29, 5, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Bandage), hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>The server has not heard of the bandage yet.</summary>
    [Theory, InlineData(EKey.D1, 29, 1), InlineData(EKey.R, 30, 0)]
    public void His_gun_comes_in_place_of_a_bandage_that_he_has_just_asked_for_and_a_reload_after_it(EKey key, int rounds, int bandages)
    {
        // With D1 the gun replaces the bandage, so the one bandage stays in the bag and the
        // magazine at 29. With R the bandage is used up, leaving 0, and the reload after it brings
        // 30.
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 1);
        hud.Hurt(60);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // Feeds the key alone, without a wait, so that the next key follows before the server can
        // have answered this one.
        Input.FeedKey(EKey.H, isDown: true);
        // Six seconds have to hold a whole bandage and a whole reload in the row with R.
        Tap(key, thenSeconds: 6);
        Assert.Equal((Skylark, rounds, bandages), (hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId, hud.Rounds, hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    /// <summary>
    /// The trigger stays down from the salvo to the end. Space breaks the bandage off, and the
    /// button that is still held must not count as a new press: one salvo takes 3 rounds, and a
    /// second would raise the difference.
    /// </summary>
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

    /// <summary>
    /// Three keys 0.15 seconds apart: the pistol, the bandage, and the click that breaks it off.
    /// What returns to his hand must be the pistol that he asked for, not the rifle that he held
    /// when he began.
    /// </summary>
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

    /// <summary>With the next grenade in hand there is nothing to reload.</summary>
    [Fact]
    public void A_reload_that_cannot_be_replaces_no_bandage()
    {
        var hud = new HudRig().Armed();
        // Two grenades are needed: the first is thrown, and the second is in hand when the reload
        // key comes.
        foreach (var thing in (int[])[Frag, Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        // The reload key comes last and would normally replace the bandage asked for before it.
        // Since a grenade cannot be reloaded, the key must leave that wish alone.
        foreach (var key in (EKey[])[EKey.MouseLeft, EKey.H, EKey.R]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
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
        // One round in the gun and five in the bag: the next shot empties it, and there is
        // something to reload from.
        gun.InitAmmo(1);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 1);
        // The trigger is not released again, so the reload that is due after the last round stays
        // put off when the bandage key comes.
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H, thenSeconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        // The wish to reload must survive the bandage, though it may not interrupt it.
        TestBattle.RunUntil(() => gun.CurAmmo > 0, "the reload after it", seconds: 12);
    }

    /// <summary>His skill ends, or he gets rounds for it, before it has left his hand for the bandage.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_reload_of_an_empty_gun_breaks_no_bandage_off(bool isAfterSkill)
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        // Holding the trigger empties the magazine, and the reload then begins without its key.
        Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Reload, "the reload", seconds: 8);
        Hold(EKey.MouseLeft, isDown: false);
        // The longer wait reaches the end of the skill before the bandage key; the shorter one
        // leaves the skill running, and the pickup notice below comes instead.
        Tap(EKey.Q, thenSeconds: isAfterSkill ? 0.45 : 0.1);
        Tap(EKey.H, thenSeconds: 0.1);
        // Sends the client the notice of a pickup by itself, with no item laid on the ground, just
        // after the bandage was asked for.
        if (!isAfterSkill) hud.Player.SyncNetComp.Target_PickupItem(hud.Player.PlayedBy);
        GameWorld.Run(seconds: 1);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>The aim that he holds comes and goes in one frame.</summary>
    [Fact]
    public void Whoever_looks_aside_while_a_bandage_cuts_off_his_aim_looks_ahead_once_he_lets_go()
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        // Held until the end of the test, so the looking aside below begins while the aim and the
        // bandage get in each other's way.
        Hold(EKey.E);
        GameWorld.Run(seconds: 0.5);
        hud.Player.SyncNetComp.Rpc_OnOnBananaTrapEnter();
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.H);
        Hold(EKey.MouseRight);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem, "the bandage");
        Input.FeedLook(new(300, 0));
        GameWorld.Run(seconds: 0.3);
        // Checked before the keys go up. Without it the last assert would also pass if he had
        // never looked aside.
        Assert.True(hud.Actor.playerController!.LooksAside);
        foreach (var key in (EKey[])[EKey.MouseRight, EKey.E]) Hold(key, isDown: false);
        GameWorld.Run(seconds: 0.3);
        Assert.False(hud.Actor.playerController.LooksAside);
    }

    /// <summary>
    /// The wish has to wait for the jump or blow to finish. The check 0.1 seconds after the key
    /// shows that it does not cut in, and the one 1.5 seconds later that it was kept.
    /// </summary>
    [Theory, InlineData(EKey.Space), InlineData(EKey.MouseLeft)]
    public void Medicine_that_he_asks_for_in_a_jump_or_a_blow_is_taken_after_it(EKey busyWith)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Player.CharDataOwner.SetCurrentHealth(40);
        GameWorld.Run(seconds: 0.5);
        // With the gun put away the left button strikes, which gives the row with MouseLeft its
        // blow.
        Tap(EKey.X, thenSeconds: 1);
        Tap(busyWith, thenSeconds: 0.3);
        Tap(EKey.H, thenSeconds: 0.1);
        Assert.NotEqual(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>
    /// The bandage key and the click both come before he lands. The click is the later wish, so the
    /// bandage must be dropped and the rifle stay in his hand; a bandage that had merely waited
    /// would show as UseItem.
    /// </summary>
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

    /// <summary>
    /// One tap of the key goes on to a further bandage while his health is low. A jump keeps that
    /// next one from starting, and his gun must come back although nothing else asks for it.
    /// </summary>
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

    /// <summary>
    /// The key arrives in the moment between two bandages. D1, X and the click bring the gun back,
    /// G brings the grenade, and in no row may a second bandage start.
    /// </summary>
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
        // Feeds the key from within the heal event, which hits the gap between two bandages
        // exactly; a wait in seconds could miss it.
        EventCenter.register(Events.HP_HEAL_RESULT_STATE, _ => Input.FeedKey(key, true));
        Tap(EKey.H, thenSeconds: 4.5);
        var weapons = hud.Actor.m_WeaponsManger!;
        Assert.Equal((AgentActionFactory.AgentState.Idle, key == EKey.G, key != EKey.G), (hud.Actor.AgentState, weapons.ActiveGrenade != null, weapons.GetActiveWeapon() != null));
        // Of 5 bandages 4 are left, so just one was used. The click must cost the rifle a round,
        // and zero blows show that it was not spent as a strike with empty hands.
        Assert.Equal((4, key == EKey.MouseLeft, 0), (hud.Player.CharDataOwner.BagCount(Bandage), weapons.GetWeaponAtSlotIndex(0)!.CurAmmo < 30, blows));
    }

    /// <summary>He takes that as soon as he has his pistol, or has put his rifle away.</summary>
    [Theory, InlineData(EKey.D3), InlineData(EKey.X)]
    public void Whoever_asks_for_loot_and_then_for_a_bandage_gets_both(EKey busyWith)
    {
        var hud = new HudRig(new Playground().Battle).Armed();
        foreach (var thing in (int[])[Shooter.Pistol, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 1);
        var loot = Arena.Lay(hud.Player, Helmet);
        Tap(busyWith, thenSeconds: 0.05);
        // The pickup is asked for 0.05 seconds into the weapon change and the bandage key follows
        // 0.15 seconds later, so two wishes wait at once and neither may push the other out.
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, loot.NetId, 1);
        GameWorld.Run(seconds: 0.15);
        Tap(EKey.H, thenSeconds: 1.5);
        Assert.Equal((true, AgentActionFactory.AgentState.UseItem), (loot.OwnerId == hud.Player.NetId, hud.Actor.AgentState));
    }

    [Fact]
    public void His_sights_do_not_flash_up_before_a_bandage_that_he_has_asked_for_in_a_jump()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.Space, thenSeconds: 0.2);
        Tap(EKey.H);
        // The aim button is held throughout, so the sights could rise for a moment between landing
        // and bandage. Checking only at the end would miss that.
        Playground.Watch(seconds: 1, () => Assert.False(hud.Actor.IsAim));
        Assert.Equal(AgentActionFactory.AgentState.UseItem, hud.Actor.AgentState);
    }

    /// <summary>With his bare hands, or a bat.</summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.G)]
    public void A_click_that_breaks_off_a_bandage_strikes_if_he_had_no_gun_in_hand(EKey before)
    {
        var hud = new HudRig().Armed();
        // No grenade is handed out, so G takes the bat, while X leaves him with bare hands.
        foreach (var thing in (int[])[Shooter.Bat, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[before, EKey.H]) Tap(key, thenSeconds: 1);
        var blows = 0;
        // Subscribed while the bandage runs, so only blows after the click are counted; it must be
        // exactly one.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 1.5);
        Assert.Equal(1, blows);
    }
}
