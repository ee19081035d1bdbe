/*
 * Plays keys, mouse buttons and the wheel into a battle and checks what a runner's skill does to
 * his hands: which thing he holds, which shots or blows go off, and which requests wait or lapse.
 * A test builds a SkillField for one skill, wraps its Battle in a HudRig, and feeds input with
 * Hold and Tap while GameWorld.Run moves the time on. The order and length of these steps are the
 * test itself, as many cases differ only by tenths of a second. Results are read from the hud,
 * from the actor and his weapons, and from SkillField's static members.
 */
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests;

public sealed partial class HandsTests
{
    /// <summary>Once the skill forbids it, he is told so.</summary>
    [Theory, InlineData(0.02, 0.8, 1), InlineData(0.15, 0.05, 0)]
    public void A_runner_who_presses_fire_as_his_skill_begins_fires_once_or_not_at_all(double afterSeconds, double heldSeconds, int shots)
    {
        // A press 0.02 seconds after the skill key still gets its one shot off, although the
        // finger stays down for 0.8 seconds. A press 0.15 seconds after it comes too late and gets
        // none.
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        Hold(EKey.W);
        Hold(EKey.LeftShift);
        GameWorld.Run(seconds: 1);
        // Read only once the pistol is out and he is running, so that the difference at the end
        // counts just the shots after this point.
        var rounds = hud.Rounds;
        Tap(EKey.Q, afterSeconds);
        Hold(EKey.MouseLeft);
        GameWorld.Run(heldSeconds);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 1);
        Assert.Equal(shots, rounds - hud.Rounds);
    }

    /// <summary>
    /// A refused press must not move the choice on. The first G brings the Frag, the second falls
    /// into the skill and leaves the Frag in his hand, and the third must bring the Smoke as if the
    /// second had never been made.
    /// </summary>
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

    /// <summary>
    /// With 1 second the thing is taken up before the skill begins, with 0.1 he is still reaching
    /// for it. What comes back is the thing he chose last, so the Frag or the pistol, but after a
    /// bandage it is the Skylark, which is the default of the last parameter.
    /// </summary>
    [Theory, InlineData(EKey.G, Frag, 1, Frag), InlineData(EKey.G, Frag, 0.1, Frag), InlineData(EKey.H, Bandage), InlineData(EKey.D3, Shooter.Pistol, 0.1, Shooter.Pistol)]
    public void A_skill_that_needs_his_hand_has_it_alone_and_his_gun_comes_back_after_it(EKey before, int thing, double thenSeconds = 1, int gun = Skylark)
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        hud.Battle.Give(hud.Player, thing, 2);
        hud.Hurt(60);
        Tap(before, thenSeconds);
        Hold(EKey.Q);
        GameWorld.Run(seconds: 1);
        // The skill's own object is in his hand, and no weapon beside it.
        Assert.Equal((1, ""), (SkillField.Hands.Count, Held(hud)));
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal($"{gun}", Held(hud));
    }

    /// <summary>
    /// The three keys follow each other by 0.1 seconds, so the click comes right after he has asked
    /// for empty hands and must count as a blow, not as a shot.
    /// </summary>
    [Fact]
    public void Whoever_puts_his_gun_away_to_strike_does_not_fire_it_as_his_skill_begins()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle).Armed();
        foreach (var key in (EKey[])[EKey.X, EKey.MouseLeft, EKey.Q]) Tap(key, thenSeconds: 0.1);
        GameWorld.Run(seconds: 1);
        // Read from the slot and not from the hand, since the gun has been put away. A full 30
        // shows that the click has cost no round.
        Assert.Equal(30, hud.Actor.m_WeaponsManger!.GetWeaponAtSlotIndex(0)!.CurAmmo);
    }

    /// <summary>
    /// The button is never let go, so blow follows blow, and the skill has to find its turn without
    /// a pause from him. An entity on the field shows that the portal has opened.
    /// </summary>
    [Fact]
    public void Whoever_strikes_on_and_on_opens_the_portal_between_two_blows()
    {
        var hud = new HudRig(new SkillField(SkillField.Portal).Battle).Armed();
        Tap(EKey.X, thenSeconds: 1);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 1);
        Tap(EKey.Q, thenSeconds: 2);
        Assert.NotEmpty(SkillField.Entities);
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
        // Fed directly, so that the number of frames between letting go and the next key is set by
        // the line below.
        Input.FeedKey(EKey.Q, isDown: false);
        GameWorld.RunFrames(frames);
        Tap(key, thenSeconds: 1.2);
        // A held of 0 stands for empty hands. Only the bandage key must also leave him in UseItem,
        // which he is still in 1.2 seconds after the press.
        Assert.Equal((held == 0 ? "" : $"{held}", key == EKey.H), (Held(hud), hud.Actor.AgentState == AgentActionFactory.AgentState.UseItem));
    }

    /// <summary>
    /// In the first case X empties his hands before the skill, and nothing may come back. In the
    /// second the wheel is turned once he has let go of the skill key, and one step from the
    /// Skylark he held before must end at the pistol.
    /// </summary>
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
        // The request is raised without a key, and the next line plays the server's answer, a
        // cooldown, so the refusal meets a skill that he has already asked for.
        EventCenter.fire(Events.CLIENT_CONTROL_USE_ACTIVE);
        SkillField.SkillOf(hud.Player).serverChangeSkillUseState(SkillExpressionUseStateType.CD_STATE);
        GameWorld.Run(seconds: 1);
        // A view that is missing gives null here, which fails the comparison instead of throwing.
        Assert.Equal(LanguageUtil.GetDescTextByKey(1153), FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value);
        Tap(EKey.X, thenSeconds: 1);
        var blows = 0;
        // Subscribed after X has had its second, so exactly one blow from the one click shows that
        // his hands obey him again.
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
        // The wait fills up to 2 seconds from the skill key, whether that was held for 1.5 or 0.1,
        // so all cases are judged at the same age. EKey.None stands for asking for nothing else.
        Tap(then, 2 - heldSeconds);
        // One of the two grenades is gone, so the throw was not broken off, and the skill is no
        // longer ready, so it did begin afterwards.
        Assert.Equal((1, false), (hud.Player.CharDataOwner.BagCount(Frag), SkillField.StateOf(hud.Player).m_ClientCurUseStateType == SkillExpressionUseStateType.CAN_USE_STATE));
    }

    /// <summary>Other keys, too, have waited in the water for their turn.</summary>
    [Fact]
    public void A_skill_that_he_has_asked_for_long_ago_does_not_begin()
    {
        var hud = new HudRig(new SkillField(SkillField.Shield).Battle).Armed();
        WaterTriggerHandler.ChangeToSwimmingState(hud.Actor, hud.Actor.Transform.Position.Y);
        // Each key is followed by 2 seconds in the water, so the skill key is about 6 seconds old
        // when he stands up again. A request of that age must have lapsed.
        foreach (var key in (EKey[])[EKey.Q, EKey.D1, EKey.X]) Tap(key, thenSeconds: 2);
        WaterTriggerHandler.ChangeToStandState(hud.Actor);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(SkillExpressionUseStateType.CAN_USE_STATE, SkillField.StateOf(hud.Player).m_ClientCurUseStateType);
    }

    /// <summary>It waits for the throw and for his gun, and the bandage for it.</summary>
    [Fact]
    public void A_skill_that_he_has_asked_for_first_does_not_break_off_his_bandage()
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        foreach (var thing in (int[])[Frag, Bandage]) hud.Battle.Give(hud.Player, thing);
        hud.Hurt(60);
        GameWorld.Run(seconds: 0.5);
        // The gaps set the order: the throw is under way when he asks for his gun, the skill is
        // asked for 0.09 seconds later, and the bandage 0.35 seconds after that.
        foreach (var (key, seconds) in ((EKey, double)[])[(EKey.G, 1), (EKey.MouseLeft, 0.2), (EKey.D1, 0.09), (EKey.Q, 0.35), (EKey.H, 1.5)]) Tap(key, seconds);
        // Both must hold together: the bandage is still being used, and the skill has been spent.
        // A skill that never began would leave the bandage alone too.
        Assert.Equal((AgentActionFactory.AgentState.UseItem, false), (hud.Actor.AgentState, SkillField.StateOf(hud.Player).m_ClientCurUseStateType == SkillExpressionUseStateType.CAN_USE_STATE));
    }

    /// <summary>The skill has taken it out of his hand, and his finger is still down.</summary>
    [Fact]
    public void A_gun_that_fires_once_a_press_does_not_fire_again_after_a_skill()
    {
        var hud = new HudRig(new SkillField(SkillField.Shoes).Battle);
        hud.Battle.Give(hud.Player, Shooter.Pistol);
        GameWorld.Run(seconds: 1.5);
        // Kept as an object, so that its rounds can be read while it is out of his hand and the
        // same gun can be recognised when it returns.
        var gun = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        var rounds = gun.CurAmmo;
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.3);
        Tap(EKey.Q, thenSeconds: 0.3);
        // Without this the test could pass with a skill that never took the gun away.
        Assert.NotEqual(gun, hud.Actor.m_WeaponsManger.GetActiveWeapon());
        GameWorld.Run(seconds: 4);
        Assert.Equal((gun, rounds - 1), (hud.Actor.m_WeaponsManger.GetActiveWeapon(), gun.CurAmmo));
    }

    /// <summary>
    /// Aim is checked only 0.1 seconds after the button goes down. A longer run would also pass if
    /// his sights came late.
    /// </summary>
    [Fact]
    public void Whoever_aims_just_after_his_skill_has_begun_has_his_sights_at_once()
    {
        var hud = new HudRig(new SkillField(SkillField.Sprint).Battle).Armed();
        Tap(EKey.Q, thenSeconds: 0.2);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.1);
        Assert.True(hud.Actor.IsAim);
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
        // This second press is the one at stake: it is made 0.5 seconds after the shot, lasts into
        // the skill and ends there. The first tap is the only shot, which leaves 4 rounds both
        // during the skill and after the gun is back.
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
        // This wait has to come first. He still holds the Skylark right after the key, so waiting
        // for the gun alone would end at once, before the skill.
        TestBattle.RunUntil(() => Held(hud) == "", "the skill");
        TestBattle.RunUntil(() => Held(hud) == $"{Skylark}", "his gun");
        Tap(EKey.X, thenSeconds: 0);
        TestBattle.RunUntil(() => Held(hud) == "", "his empty hands");
        Assert.False(hud.Actor.AwaitsWeapon);
    }

    /// <summary>
    /// He gets the Heron while the skill has his hand. If he was armed it only joins the Skylark,
    /// which comes back, and if he had no gun the Heron is taken up.
    /// </summary>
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
        // The weapon is already his, yet his hand stays empty for as long as he aims.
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
        // Leaves the magazine short of 30, so that 30 at the end can only come from a reload.
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        // Registered before the skill key, so that the reload button is tapped in the very moment
        // when the use of the skill is requested.
        EventCenter.register(Events.CLIENT_CONTROL_USE_ACTIVE, () => new KeyPointer(20).Tap(hud["ActionGroup/ReloadBtn"]));
        Tap(EKey.Q, thenSeconds: 5);
        Assert.Equal(30, hud.Rounds);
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
        // The skill must first be seen to start, as its idle state also holds before it and the
        // next wait would end at once.
        TestBattle.RunUntil(() => hud.Actor.Skill!.m_ClientCurProgressStateType != SkillExpressionProgressStateType.NO_USEING_STATE, "the skill");
        TestBattle.RunUntil(() => hud.Actor.Skill!.m_ClientCurProgressStateType == SkillExpressionProgressStateType.NO_USEING_STATE, "its end");
        var hasReached = false;
        // Collected over the whole second, because a short reach for the gun would be over by the
        // time of a single check at the end.
        Watch(seconds: 1, () => hasReached |= hud.Actor.ChangeWeapon);
        Assert.Equal((false, $"{Skylark}"), (hasReached, Held(hud)));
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
        // Waits for the moment when both are true, the gun still being changed and the shoes
        // already in aim, which a fixed time could miss.
        TestBattle.RunUntil(() => hud.Actor is { ChangeWeapon: true, Skill.m_ClientCurProgressStateType: SkillExpressionProgressStateType.ONE_STATE }, "the shoes");
        Tap(EKey.MouseLeft);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1200), FindView("FlowMsgView")?.Find("text")?.Get<Text>()?.Value);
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
        // Gathers the states he passes through while the button is down. Attack among them would
        // mean that he struck with his empty hands before the gun arrived, while fewer than 30
        // rounds show that the gun did fire.
        var states = new HashSet<AgentActionFactory.AgentState>();
        Watch(seconds: 0.8, () => states.Add(hud.Actor.AgentState));
        Assert.Equal((false, true), (states.Contains(AgentActionFactory.AgentState.Attack), hud.Rounds < 30));
    }

    /// <summary>
    /// Each of these keys opens a dialog while the skill is being aimed. Letting go of the skill
    /// key behind it must leave no entity on the field and give him the Skylark back.
    /// </summary>
    [Theory, InlineData(EKey.Tab), InlineData(EKey.M), InlineData(EKey.Enter), InlineData(EKey.Escape)]
    public void A_screen_that_opens_throws_nothing_that_he_aims_with_his_skill(EKey key)
    {
        var field = new SkillField(SkillField.Shoes);
        var hud = new HudRig(field.Battle).Armed();
        Hold(EKey.Q);
        GameWorld.Run(seconds: 1.5);
        Assert.Null(hud.Actor.m_WeaponsManger!.GetActiveWeapon());
        Tap(key, thenSeconds: 0.5);
        // Makes sure that a screen did open, as otherwise letting go would be an ordinary throw.
        Assert.NotNull(Dialog.Newest);
        Hold(EKey.Q, isDown: false);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal((0, Skylark), (SkillField.Entities.Count, hud.Actor.m_WeaponsManger.GetActiveWeapon()?.ConfigId));
    }

    /// <summary>The skill takes the bat out of his hand.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_blow_lands_before_the_skill_that_he_asks_for_right_after_it(bool holds)
    {
        var field = new SkillField(SkillField.Shoes);
        var hud = new HudRig(field.Battle).Armed();
        hud.Battle.Give(hud.Player, Shooter.Bat);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.G, thenSeconds: 1.5);
        // Puts the enemy 1.3 ahead of him, where the blow can reach.
        field.Battle.Place(field.Enemy, hud.Player.Transform.Position + hud.Player.Transform.Forward * 1.3f);
        GameWorld.Run(seconds: 0.3);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 0.05);
        // The button is either let go after 0.05 seconds or kept down through the skill. In both
        // cases the skill key follows about 0.15 seconds after the press, before the blow has run
        // its course.
        if (!holds) Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 0.1);
        Hold(EKey.Q);
        GameWorld.Run(seconds: 1.2);
        // The enemy's lost health shows that the blow landed, and the one object in the hand shows
        // that the skill still got its turn.
        Assert.Equal((true, 1), (field.Enemy.CharDataOwner.currentHealth < 100, SkillField.Hands.Count));
    }
}
