/*
 * Plays out what happens when a player presses keys while a grenade is being taken, primed, thrown
 * or has just gone, and checks what he then holds and what is left in his bag. A test builds a
 * HudRig, gives items to its player, sends keys through Tap and Hold, lets GameWorld run on, and
 * reads the hands through Held or the weapon manager. The times between the keys make the cases: a
 * grenade leaves the hand about half a second after the pin is pulled, so a key at 0.2 s falls
 * within the throw and one at 0.75 s after it. A button sent down by Hold stays down while the
 * world runs, until it is let go.
 */
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>
    /// X empties the hand, H starts a bandage and G takes a grenade, so the held button meets bare
    /// fists, an item in use and a frag in turn. Fists could strike and a frag could be primed by
    /// that same button.
    /// </summary>
    [Theory, InlineData(EKey.X), InlineData(EKey.H), InlineData(EKey.G)]
    public void A_gun_that_leaves_the_hand_while_it_fires_leaves_no_blow_and_no_pulled_pin(EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Battle.Give(hud.Player, Frag, 2);
        // A bandage needs a wound, or the H row would have nothing to heal.
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        // The states are gathered over the whole 1.5 s, since a blow or a pulled pin could come
        // and go before the final state is read.
        var states = new HashSet<AgentActionFactory.AgentState>();
        Input.FeedKey(key, isDown: true);
        Watch(seconds: 1.5, () => states.Add(hud.Actor.AgentState));
        Input.FeedKey(key, isDown: false);
        // The bandage takes longer than the 1.5 s watched, so he is still busy with it. After X
        // and G he must be idle, although the button is still down.
        var expected = key == EKey.H ? AgentActionFactory.AgentState.UseItem : AgentActionFactory.AgentState.Idle;
        Assert.Equal((expected, false, false), (hud.Actor.AgentState, states.Contains(AgentActionFactory.AgentState.Attack), states.Contains(AgentActionFactory.AgentState.Hold)));

        // His gun comes back to a finger that still means it.
        var rounds = hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo;
        // One X breaks off the bandaging and the rifle is back; in the other rows D1 has to fetch
        // it. The left button has been down since the start, so the shot needs no new click.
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
        // Press and release come without a run of the world between them, the shortest click there
        // can be.
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.2);
        // The key goes down 0.2 s into the throw and stays down. That is why a second frag ends up
        // primed in the row for MouseLeft, while a Tab after it ends the priming and leaves the
        // frag merely held.
        Hold(key);
        if (then != EKey.None) Hold(then);
        GameWorld.Run(seconds: 1.5);
        // One frag has gone in every row: 2 leaves 1, and 1 leaves 0. A primed frag still counts
        // as in the bag.
        Assert.Equal(frags - 1, hud.Player.CharDataOwner.BagCount(Frag));
        var weapons = hud.Actor.m_WeaponsManger!;
        // The state is asked first, because a primed grenade is also the active one and would
        // otherwise read as "frag". Only when he neither heals nor primes do the weapons decide.
        Assert.Equal(expected, hud.Actor.AgentState switch
        {
            AgentActionFactory.AgentState.UseItem => "bandage",
            AgentActionFactory.AgentState.Hold => "primed",
            _ => weapons.ActiveGrenade != null ? "frag" : weapons.GetActiveWeapon() != null ? "rifle" : "bare",
        });
    }

    /// <summary>
    /// The second click could mean the next frag, but a later key overrules it. The keys lead to
    /// the rifle, to bare hands and to a bandage, so the wish must give way to each kind of change.
    /// </summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.X), InlineData(EKey.H)]
    public void A_second_click_while_a_grenade_leaves_his_hand_gives_way_to_the_next_key(EKey next)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        hud.Battle.Give(hud.Player, Bandage);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        // The second click comes about 0.17 s after the first and the next key about 0.1 s later,
        // so both fall within the half second in which the first frag is still in his hand.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.G, 1), (EKey.MouseLeft, 0.17), (EKey.MouseLeft, 0.1), (next, 1.5)]) Tap(key, seconds);
        // Of two frags one is left: 0 would mean that the second click had thrown as well, 2 that
        // the next key had stopped the first throw.
        Assert.Equal(1, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>Another grenade, or his fist.</summary>
    [Theory, InlineData(Smoke), InlineData(0)]
    public void What_follows_his_last_grenade_obeys_a_click_at_once(int next)
    {
        // He gets no gun here, so once the throwables are gone only his fists are left.
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Frag);
        if (next != 0) hud.Battle.Give(hud.Player, next);
        GameWorld.Run(seconds: 0.5);
        var blows = 0;
        // The counter is attached before he takes the grenade, so it must still hear the fist that
        // comes back after the throw.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.75);
        // At 0.75 s the frag has left and its successor is ready. The click throws the smoke, with
        // no blow, or strikes once if there is none.
        Tap(EKey.MouseLeft, thenSeconds: 1.5);
        Assert.Equal((0, 0, next == 0 ? 1 : 0), (hud.Player.CharDataOwner.BagCount(Frag), hud.Player.CharDataOwner.BagCount(Smoke), blows));
    }

    /// <summary>He still means the last one with his click, and with the key the one that comes by itself. His bat would be the next.</summary>
    [Theory, InlineData(EKey.MouseLeft, 0.52), InlineData(EKey.MouseLeft, 0.6), InlineData(EKey.G, 0.3), InlineData(EKey.G, 0.6)]
    public void Nobody_throws_or_passes_over_the_grenade_that_has_only_just_followed_his_last_one(EKey then, double afterSeconds)
    {
        var hud = new HudRig();
        // The bat gives the key for throwables somewhere to go beyond the smoke, so that a press
        // too many would show.
        foreach (var thing in (int[])[Frag, Smoke, Shooter.Bat]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, afterSeconds);
        // The click at 0.52 or 0.6 s finds the smoke only just in his hand and must not throw it.
        // G at 0.3 s comes before the smoke does and at 0.6 s just after; both times it means the
        // smoke and must not go on to the bat.
        Tap(then, thenSeconds: 1.5);
        Assert.Equal($"{Smoke}", Held(hud));
    }

    /// <summary>The grenade that follows by itself gives way to his gun.</summary>
    [Theory, InlineData(0.4), InlineData(0.45), InlineData(0.5), InlineData(0.55)]
    public void Whoever_asks_for_his_gun_as_he_throws_and_then_for_a_grenade_has_that(double afterSeconds)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Smoke]) hud.Battle.Give(hud.Player, thing, 1);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        // With the 0.1 s before it, this puts the next G roughly 0.5 to 0.65 s after the click,
        // around the moment when the frag leaves and the hand changes. The four rows step across
        // that moment.
        Tap(EKey.D1, afterSeconds);
        Tap(EKey.G, thenSeconds: 2);
        // The last key pressed wins: the wish for the gun, though made first, must not outlast the
        // one for a grenade.
        Assert.NotNull(hud.Actor.m_WeaponsManger!.ActiveGrenade);
    }

    /// <summary>He asks for his rifle, or gets it anyway, and fires, while the grenade is still to leave his hand. If he has not asked for it, a click is over before it comes back.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(1, EKey.None, 30), InlineData(1, EKey.None, 29, 0.4)]
    public void A_click_for_the_gun_that_follows_a_grenade_counts_after_the_last_one_too(int frags, EKey then = EKey.D1, int rounds = 29, double afterSeconds = 0.1)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, (uint)frags);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        // With None in the middle he does not ask for the gun. At steps of 0.1 s the second click
        // is over before the rifle is back, so all 30 rounds remain; at 0.4 s it comes about 0.8 s
        // after the first and fires one, leaving 29.
        foreach (var key in (EKey[])[EKey.MouseLeft, then, EKey.MouseLeft]) Tap(key, afterSeconds);
        GameWorld.Run(seconds: 2);
        // The count of frags shows that the second click never went to a grenade: with two at the
        // start one must be left, though it could have been thrown.
        Assert.Equal((rounds, frags - 1), (hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>
    /// The frag, the bow and the bolt rifle act when the button comes up. The rifle's key goes down
    /// before that, so the change of weapon must wait for the shot or throw that has already begun.
    /// </summary>
    [Theory, InlineData(Frag, EKey.G), InlineData(Const.BowId, EKey.D2), InlineData(Shooter.BoltRifle, EKey.D2)]
    public void A_click_that_throws_or_shoots_when_it_ends_counts_though_the_next_key_is_down_already(int weapon, EKey key)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, weapon);
        GameWorld.Run(seconds: 1.5);
        GameSettings.Instance.SwitchSetting.SniperPressFire = true;
        Tap(key, thenSeconds: 1);
        // Taken only now, with the weapon in hand, so that the difference is the work of the one
        // click below.
        var before = Left();
        Hold(EKey.MouseLeft);
        // D1 goes down between press and release of the left button. Moved below the release, it
        // would test an ordinary change of weapon.
        Hold(EKey.D1);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((before - 1, $"{Skylark}"), (Left(), Held(hud)));

        // A frag is counted in the bag, a bow or rifle by what is loaded. The second gun sits at
        // slot index 1, which D2 fetches, while index 0 holds the rifle that D1 asks for.
        int Left() => weapon == Frag ? hud.Player.CharDataOwner.BagCount(Frag) : hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(1)!.CurAmmo;
    }

    /// <summary>
    /// A key that changes the weapon may drop a click still waiting, but here G finds only the bat
    /// that he already holds. Nothing changes, so the second blow must still be struck.
    /// </summary>
    [Fact]
    public void The_key_for_throwables_leaves_him_his_next_blow_if_he_has_nothing_else_to_take()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        var blows = 0;
        // Attached once the bat is in his hand, so that its blows are the ones counted.
        hud.Actor.playerController!.GetWeaponLogic()!.evtOnAttack += () => blows++;
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        // It comes 0.2 s after the first click, while that blow is still under way, and so has to
        // wait its turn.
        Tap(EKey.MouseLeft, thenSeconds: 0.1);
        Tap(EKey.G, thenSeconds: 3);
        Assert.Equal((2, $"{Shooter.Bat}"), (blows, Held(hud)));
    }

    /// <summary>
    /// The counterpart to the case before: here G does find something else. The click that waits
    /// was meant for the bat and must end with it, not pass to the frag.
    /// </summary>
    [Fact]
    public void A_click_for_another_blow_does_not_throw_the_grenade_that_he_takes_next()
    {
        var hud = new HudRig().Armed();
        foreach (var id in new[] { Frag, Shooter.Bat }) hud.Battle.Give(hud.Player, id);
        // Which throwable G takes first is left open. He presses until the bat is in his hand,
        // three times at most, so a bat that never comes fails the test instead of hanging it.
        for (var i = 0; i < 3 && Held(hud) != $"{Shooter.Bat}"; i++) Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.G, thenSeconds: 2);
        // Had the waiting click reached the frag, it would have gone, and the count would be 0
        // instead of 1.
        Assert.Equal(($"{Frag}", 1), (Held(hud), hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>He had to pass over his bat to take it, or has that in place of a gun that he has dropped.</summary>
    [Theory, InlineData(0.1), InlineData(1), InlineData(1, true)]
    public void After_his_last_grenade_his_gun_comes_back_and_not_his_bat(double betweenSeconds, bool hasDroppedOne = false)
    {
        var hud = new HudRig().Armed();
        if (hasDroppedOne)
        {
            hud.Battle.Give(hud.Player, Shooter.Pistol);
            // The rifle goes after the pistol has come, so there is still a gun to return to,
            // though in another slot.
            hud.Player.ItemNetComp.UnEqpWeapon(CharEqpItemType.WeaponMain1);
            GameWorld.Run(seconds: 0.5);
        }
        foreach (var id in new[] { Shooter.Bat, Frag }) hud.Battle.Give(hud.Player, id);
        GameWorld.Run(seconds: 0.5);
        // The first press reaches the bat and the second the frag. At 0.1 s the second comes while
        // he still changes over to the bat, at 1 s when he has it in hand.
        Tap(EKey.G, betweenSeconds);
        Tap(EKey.G, thenSeconds: 1);
        // Makes sure that the click below throws the frag and does not swing the bat.
        Assert.Equal($"{Frag}", Held(hud));
        Tap(EKey.MouseLeft, thenSeconds: 2);
        Assert.Equal($"{(hasDroppedOne ? Shooter.Pistol : Skylark)}", Held(hud));
    }

    /// <summary>They come while he still takes out his gun.</summary>
    [Fact]
    public void Two_presses_for_a_throwable_take_the_next_one()
    {
        var hud = new HudRig().Armed();
        foreach (var id in new[] { Frag, Smoke }) hud.Battle.Give(hud.Player, id);
        Tap(EKey.G, thenSeconds: 1);
        Assert.Equal($"{Frag}", Held(hud));
        // The three keys follow each other closely, so both presses of G arrive before the rifle
        // is ready. Each has to count: the first leads back to the frag and the second on to the
        // smoke.
        Tap(EKey.D1);
        Tap(EKey.G);
        Tap(EKey.G, thenSeconds: 1.5);
        Assert.Equal($"{Smoke}", Held(hud));
    }

    /// <summary>He has thrown it, or still holds it ready.</summary>
    [Theory, InlineData(0.1, true), InlineData(0.3, true), InlineData(0.8, false)]
    public void Whoever_turns_from_his_grenade_to_a_mate_who_is_down_does_not_blow_him_up_and_is_armed_afterwards(double afterSeconds, bool throws)
    {
        var (hud, enemy) = InDuo();
        var mate = TestBattle.Team(TestBattle.PlayerId).Find(each => each != hud.Player)!;
        // The mate lies right beside him, so that F finds someone to help without a step.
        hud.Battle.Place(mate, hud.Player.Transform.Position + hud.Player.Transform.Right);
        Arena.Fell(mate, enemy);
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 1);
        Tap(EKey.G, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        // Without the release the pin stays pulled and the frag in his hand, and turning to the
        // mate has to end the priming.
        if (throws) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(afterSeconds);
        Tap(EKey.F);
        // The help may start late, since a throw under way comes first at 0.1 and 0.3 s, but it
        // must start within 2 s.
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Rescue, "the help", seconds: 2);
        GameWorld.Run(seconds: 1);
        Assert.Equal("", Held(hud));
        TestBattle.RunUntil(() => mate.StateComp.CurStateType == EStateType.Alive, "the mate on his feet", seconds: 10);
        GameWorld.Run(seconds: 1);
        // A thrown frag was his only one, so the rifle follows; one that was only primed is back
        // in his hand. Full health shows that it did not go off beside him.
        Assert.Equal((throws ? $"{Skylark}" : $"{Frag}", 100), (Held(hud), hud.Player.CharDataOwner.currentHealth));
    }

    [Fact]
    public void What_he_picks_up_while_his_grenade_leaves_his_hand_comes_after_it()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 2);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0.2);
        // The event asks for the item directly, 0.2 s into the throw, so no key can influence the
        // outcome.
        EventCenter.targetFire(hud.Actor, Events.ACTION_PICK_UP_ITEM, Arena.Lay(hud.Player, Bandage).NetId, 1);
        GameWorld.Run(seconds: 1);
        // Neither gets lost: the frag has flown, 2 to 1, and the bandage is in the bag.
        Assert.Equal((1, 1), (hud.Player.CharDataOwner.BagCount(Frag), hud.Player.CharDataOwner.BagCount(Bandage)));
    }

    /// <summary>He has clicked as it came back to him after the water, and asks for his gun.</summary>
    [Fact]
    public void A_grenade_that_only_comes_back_is_not_thrown_before_the_gun_that_he_asks_for()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        // Swimming takes the frag out of his hands, and standing up again brings it back by
        // itself. The handler is called directly, so no real water is needed.
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        GameWorld.Run(seconds: 1);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 0.1);
        // The first click falls while the frag is still coming back, and D1 overrules it. The last
        // click belongs to the rifle, so it costs one round of 30 and no frag.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.MouseLeft, 0.09), (EKey.D1, 0.06), (EKey.MouseLeft, 2)]) Tap(key, seconds);
        Assert.Equal(($"{Skylark}", 29, 1), (Held(hud), hud.Rounds, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>His gun was blocked, and for a frame it still seems to be.</summary>
    [Fact]
    public void A_grenade_that_he_has_clicked_for_before_a_wall_is_thrown()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        // The click comes after G and before D1, so it means the grenade and has to be carried out
        // before the gun returns.
        foreach (var key in (EKey[])[EKey.G, EKey.MouseLeft, EKey.D1]) Tap(key, thenSeconds: 0.05);
        // The barrier flag is set anew at each step from his state, so it stands whenever he is
        // idle and falls as soon as he does something. That keeps a blocked hand in play up to the
        // moment of priming.
        Watch(seconds: 1, () => hud.Actor.OnBarrier = hud.Actor.AgentState == AgentActionFactory.AgentState.Idle);
        Assert.Equal(0, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>He has reached for it by mistake, fires with his rifle, and presses its key again or another gun's.</summary>
    [Theory, InlineData(EKey.D1), InlineData(EKey.D3)]
    public void A_click_for_the_next_weapon_never_throws_the_grenade_before_it(EKey then)
    {
        var hud = new HudRig().Armed();
        foreach (var thing in (int[])[Frag, Shooter.Pistol]) hud.Battle.Give(hud.Player, thing);
        GameWorld.Run(seconds: 0.5);
        // Here the click follows D1 and so belongs to the rifle, although the frag asked for first
        // may still be on its way into his hand.
        foreach (var key in (EKey[])[EKey.G, EKey.D1, EKey.MouseLeft]) Tap(key, thenSeconds: 0.08);
        Tap(then, thenSeconds: 3);
        // The rifle's rounds are read from slot index 0 and not from the weapon in hand, since D3
        // asks for the pistol at the end.
        Assert.Equal((29, 1), (hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo, hud.Player.CharDataOwner.BagCount(Frag)));
    }

    /// <summary>He would aim with it, or put it away, as soon as it is ready.</summary>
    [Theory, InlineData(EKey.MouseRight), InlineData(EKey.X)]
    public void A_click_for_his_grenade_throws_it_whatever_he_presses_next(EKey then)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        GameWorld.Run(seconds: 0.5);
        foreach (var key in (EKey[])[EKey.G, EKey.MouseLeft]) Tap(key, thenSeconds: 0.1);
        // Waits for the pulled pin, the moment at which either key would end a priming that is
        // still held. This click is already over, so the throw can no longer be called off.
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.Hold, "the grenade");
        Tap(then, thenSeconds: 1.5);
        Assert.Equal(0, hud.Player.CharDataOwner.BagCount(Frag));
    }

    /// <summary>He reaches for his gun in the same frame or in the next one.</summary>
    [Theory, InlineData(0), InlineData(1)]
    public void A_click_throws_his_grenade_before_he_takes_his_gun(int frames)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, thenSeconds: 0);
        // With 0 frames no extra frame is run between click and D1; with 1 the click has a frame
        // of its own.
        GameWorld.RunFrames(frames);
        Tap(EKey.D1, thenSeconds: 2);
        Assert.Equal((0, $"{Skylark}"), (hud.Player.CharDataOwner.BagCount(Frag), Held(hud)));
    }

    /// <summary>
    /// At 0.2 s the frag is still in his hand, at 0.5 s it is just about to go. Either way R meets
    /// no rifle in hand yet, and must be remembered until it is back.
    /// </summary>
    [Theory, InlineData(0.2), InlineData(0.5)]
    public void A_reload_asked_for_while_his_last_grenade_leaves_his_hand_follows_it(double afterSeconds)
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 1);
        GameWorld.Run(seconds: 0.5);
        // One shot makes room in the magazine. With 30 rounds still in it the last check would
        // hold without any reload.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Tap(EKey.MouseLeft, afterSeconds);
        Tap(EKey.R, thenSeconds: 4);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>He has pressed the key for the next throwable, and there is none.</summary>
    [Fact]
    public void A_reload_follows_his_last_grenade_though_he_has_asked_for_another_one()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Frag, 1);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Tap(EKey.G, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.05);
        // G is pressed while the pin is pulled, though the frag in his hand is his only throwable.
        // This wish cannot be met, and it must not stand in the way of the reload.
        Tap(EKey.G, thenSeconds: 0.05);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.2);
        Tap(EKey.R, thenSeconds: 4);
        Assert.Equal(30, hud.Rounds);
    }

    /// <summary>
    /// The smoke lies in two stacks, 5 and 1, next to a single frag. Two presses must show both
    /// kinds; going by stacks, they could show smoke twice.
    /// </summary>
    [Fact]
    public void The_key_for_throwables_takes_another_kind_and_not_the_next_stack()
    {
        var hud = new HudRig().Armed();
        foreach (var (thing, count) in ((int, uint)[])[(Smoke, 5), (Smoke, 1), (Frag, 1)]) hud.Battle.Give(hud.Player, thing, count);
        GameWorld.Run(seconds: 0.5);
        var held = new HashSet<string>();
        for (var i = 0; i < 2; i++)
        {
            Tap(EKey.G, thenSeconds: 1);
            held.Add(Held(hud));
        }
        // The set drops repeats, so smoke twice would leave one entry and fail. Sorting makes it
        // indifferent which kind came first.
        Assert.Equal([$"{Frag}", $"{Smoke}"], held.Order());
    }
}
