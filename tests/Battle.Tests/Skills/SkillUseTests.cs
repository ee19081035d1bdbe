/*
 * Follows a skill from the key press to its cooldown, on the client and on the server. A use
 * passes through numbered stages, and the entity appears at the release stage; being downed,
 * dying, disconnecting or holding too long breaks it off. The tests read SkillOf for the cooldown
 * state and StateOf for the stage on either side, and they check that hands, animation, weapon and
 * movement are given back. Players press keys through HudRig, while guests send commands,
 * including ones that the server has to refuse.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.View;
using static Tavrin.Battle.Tests.SkillField;
using static Tavrin.Skills.SkillExpressionProgressStateType;
using static Tavrin.Skills.SkillExpressionUseStateType;

namespace Tavrin.Battle.Tests;

/// <summary>From the key to the release: cooldown, stages, aim, and what breaks a use off.</summary>
public sealed class SkillUseTests
{
    /// <summary>
    /// Path of the skill button in the HUD; the tests append the names of its parts.
    /// </summary>
    const string Button = "ActionGroup/SkillBtn";

    [Fact]
    public void The_first_cooldown_begins_with_the_battle_and_the_later_ones_follow_the_players_rate()
    {
        ConfigOverrides.Add("ActiveSkill.1001.StartSkillCD=4000");
        var battle = TestBattle.Survival(backend: Giving(Sprint));
        battle.AddPlayer("other");
        var hud = new HudRig(battle);
        var skill = SkillOf(battle.Player);
        TestBattle.Command(battle.Player.SyncNetComp, "Cmd_DisplayAction", Configs.Expression_Action.Keys.First());
        battle.Run(seconds: 0.5);
        Assert.Equal(EStateType.Alive, battle.Player.StateComp.CurStateType);
        // Before the battle the cooldown is not counted yet and the button is covered.
        Assert.Equal((NO_COUNT_CD_STATE, true), (skill.m_SkillUseType, hud.Shows(Button + "/UseMask")));
        HudRig.Tap(EKey.Q, thenSeconds: 0.1);
        Assert.Equal("Skills work once the battle begins", HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
        TestBattle.RunUntil(() => skill.m_SkillUseType == CD_STATE, "the first cooldown", seconds: 120);
        battle.Run(seconds: 0.5);
        // Half a second of the 4 is gone. The 3.5 that remain are shown as whole seconds, and the
        // fills are 0.5 / 4 = 0.125 and 3.5 / 4 = 0.875.
        Assert.Equal("3s", hud.Text(Button + "/Mask/Text"));
        foreach (var (part, fill) in new[] { ("/imgSkillTime", 0.125f), ("/Mask", 0.875f) }) Assert.Equal(fill, hud[Button + part].Get<Image>()!.Fill, 0.03f);

        battle.Run(seconds: 3.3);
        // At 3.8 of 4 seconds the server must still refuse the use, whatever a client asks.
        Send(battle.Player, "Cmd_UseActiveSkill");
        Assert.Equal((CD_STATE, false), (skill.m_SkillUseType, skill.checkSkillReady()));
        battle.Run(seconds: 0.4);
        // The state stays CD_STATE after the time has run out. Whether the skill can be used is
        // told by checkSkillReady and not by the state.
        Assert.Equal((CD_STATE, true, false), (skill.m_SkillUseType, skill.checkSkillReady(), hud.Shows(Button + "/Mask")));

        // Halves the cooldown, which is why 12 seconds are shown shortly after the use.
        battle.Player.CharDataOwner.changeSkillCDRate(-0.5f);
        battle.Give(battle.Player, Shooter.Rifle);
        battle.Run(seconds: 1.5);
        HudRig.Hold(EKey.MouseRight);
        battle.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);
        HudRig.Tap(EKey.Q, thenSeconds: 0.3);
        Assert.False(hud.Actor.IsAim);
        Assert.True(battle.Player.Buffer.CheckHasBufferServer(SprintBuff));
        Assert.Equal("12s", hud.Text(Button + "/Mask/Text"));
        // This skill works by its buff alone and puts no entity into the world.
        Assert.Empty(Entities);
    }

    [Fact]
    public void Against_ignores_the_cards()
    {
        const int SprintCard = 60201001, SprintLevel = 100101;
        var hud = new HudRig(TestBattle.Against(mates: 0, enemies: 1));
        // Even skill data that is handed over directly must have no effect in this mode.
        SkillOf(hud.Player).initSkillData(new() { CardSkillArr = [SprintCard], InitiativeSkillLevelIds = [SprintLevel] });
        hud.Battle.Run(seconds: 0.2);
        Assert.Equal((SkillExpressionUseStateType.NULL, false), (SkillOf(hud.Player).m_SkillUseType, hud[Button].Active));
    }

    [Fact]
    public void In_Training_the_portal_says_that_it_leads_nowhere()
    {
        var battle = TestBattle.Training(Giving(Portal));
        battle.Run(seconds: 0.5);
        HudRig.Tap(EKey.Q, thenSeconds: 0.5);
        Assert.Equal("The portal only works in Survival", HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
        // The refused use costs no cooldown.
        Assert.True(SkillOf(battle.Player).checkSkillReady());
    }

    [Fact]
    public void The_stages_run_for_their_times_on_both_sides_and_forbid_and_buff_meanwhile()
    {
        var field = new SkillField(Portal);
        var state = StateOf(field.Player);
        // Looks 0.2 seconds into the first stage and then every 0.3 seconds, at 0.5, 0.8, 1.1 and
        // 1.4, so each look falls into the next stage. A changed stage time in the config would
        // shift them.
        HudRig.Tap(EKey.Q, thenSeconds: 0.2);
        for (var stage = ONE_STATE; stage <= FIVE_STATE; stage++)
        {
            Assert.Equal((stage, stage), (state.m_ClientCurProgressStateType, state.m_ServerCurProgressStateType));
            // The portal is released in the third stage and stays while the last two run.
            Assert.Equal(stage >= THREE_STATE ? 1 : 0, Entities.Count);
            Assert.True(state.m_ClientOperationLimitDic[SkillOperationLimitConditionType.MOVE_TYPE] && state.m_ServerOperationLimitDic[SkillOperationLimitConditionType.FIRE_TYPE]);
            Assert.True(field.Player.Buffer.CheckHasBufferServer(BracedBuff));
            // The object in the hand hangs on the bone and so follows the animation.
            Assert.Same(field.Player.Actor.CharBone.GetBone(CharacterBonePartType.RightHand), Assert.Single(Hands).Transform.Parent);
            field.Battle.Run(seconds: 0.3);
        }
        // After the fifth stage the use is over, and limits and hand object go with it.
        Assert.Equal((NO_USEING_STATE, CD_STATE), (state.m_ServerCurProgressStateType, state.m_ClientCurUseStateType));
        Assert.False(state.m_ClientOperationLimitDic[SkillOperationLimitConditionType.MOVE_TYPE]);
        Assert.Empty(Hands);
    }

    [Fact]
    public void Anothers_skill_is_heard_from_where_he_stands_and_ones_own_beside_the_ear()
    {
        var field = new SkillField(Shield);
        BeginUse(field.Enemy, stages: 1);
        field.Battle.Run(seconds: 0.2);
        Assert.Same(field.Enemy.Transform, Source());
        // Source accepts only one such sound at a time, so the enemy's has to end before the
        // player's begins.
        field.Battle.Run(seconds: 3);
        HudRig.Tap(EKey.Q, thenSeconds: 0.2);
        // His own sound hangs neither on him nor on a direct child of his.
        Assert.DoesNotContain(Source(), field.Player.Transform.Children.Prepend(field.Player.Transform));

        static Transform Source() =>
            AudioMgr.instance!.PlayersInUse.Single(static sound => sound.m_AssestPath.EndsWith("/shield.ogg", StringComparison.Ordinal)).m_AudioSou!.Transform.Parent!;
    }

    [Theory, InlineData(Portal), InlineData(Shoes)]
    public void The_gun_that_he_puts_away_for_a_skill_is_in_his_hand_again_after_each_use(int skill)
    {
        var field = new SkillField(skill);
        // Shortens the wait for the second use, which is there to show that the gun comes back
        // more than once.
        field.Player.CharDataOwner.changeSkillCDRate(-0.75f);
        var rifle = field.Battle.Give(field.Player, Shooter.Rifle).NetId;
        field.Battle.Run(seconds: 1.5);
        for (var use = 0; use < 2; use++)
        {
            TestBattle.RunUntil(() => SkillOf(field.Player).checkSkillReady(), "the skill");
            HudRig.Tap(EKey.Q, thenSeconds: 0.1);
            // The hand is emptied within a tenth of a second of the key.
            Assert.Null(InHand());
            field.Battle.Run(seconds: 2);
            Assert.Equal(rifle, InHand());
        }
        // The entities outlast the use, so the test waits until they are gone.
        TestBattle.RunUntil(() => Hands.Count + Entities.Count == 0, "the ground to be clear");

        uint? InHand() => field.Player.Actor.m_WeaponsManger!.GetActiveWeapon()?.NetId;
    }

    [Theory, InlineData("is downed"), InlineData("falls into deep water")]
    public void Who_loses_a_skill_out_of_his_hand_has_his_gun_again_when_he_is_on_his_feet(string how)
    {
        var ground = new Playground(new SkillField(Shoes).Battle);
        var (me, rifle) = (ground.Battle.Player, ground.Arm(Shooter.Rifle));
        HudRig.Hold(EKey.Q);
        ground.Battle.Run(seconds: 0.5);
        Assert.Single(Hands);

        // Two ways to lose the skill: deep water over the ground, or, when there is none, being
        // downed.
        var water = how == "is downed" ? null : Playground.Flood(3);
        if (water == null) me.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
        ground.Battle.Run(seconds: 1);
        HudRig.Hold(EKey.Q, isDown: false);
        TestBattle.RunUntil(static () => Hands.Count == 0, "his hands to be empty", seconds: 5);
        ground.Battle.Run(seconds: 1);
        // The skill is gone, but he is still down or swimming, so the gun must not come back yet.
        Assert.Null(me.Actor.m_WeaponsManger!.GetActiveWeapon());

        // Only now is the cause taken away, and the same rifle has to return by itself.
        water?.Destroy();
        if (water == null) me.StateComp.ChangeCharState(EStateType.Alive);
        ground.Battle.Run(seconds: 3);
        Assert.Same(rifle, me.Actor.m_WeaponsManger.GetActiveWeapon());
    }

    [Fact]
    public void The_server_takes_only_the_next_stage_one_entity_and_an_aim_that_can_be()
    {
        var field = new SkillField(Shoes);
        var cheat = field.Enemy;
        // A position 20 metres from the thrower and a speed of 900. The server keeps the
        // direction, but puts in the thrower's own place and the speed of 15.
        var aimFromAfar = new SkillConjureAimData(1, new(0, 0, 900), field.Start, 900);
        // Nothing is in use yet, so the request makes no entity.
        Send(cheat, "Cmd_RequeseCreateSkillEntity");
        Assert.Empty(Entities);

        BeginUse(cheat, stages: 1);
        // Skips the second stage and is ignored.
        Send(cheat, "Cmd_SyncClientProgressState", THREE_STATE);
        Assert.Equal(ONE_STATE, StateOf(cheat).m_ServerCurProgressStateType);
        Send(cheat, "Cmd_SendAimComplete", aimFromAfar);
        Send(cheat, "Cmd_RequeseCreateSkillEntity");
        // The second request within one use must add nothing.
        Send(cheat, "Cmd_RequeseCreateSkillEntity");
        var shoes = Assert.Single(Entities);
        Assert.Equal(new Vector3(0, 0, 15), shoes.speed);
        Assert.InRange(Vector3.Distance(shoes.Transform.Position, cheat.Transform.Position), 0, 2);
    }

    [Theory, InlineData("is downed"), InlineData("holds it too long")]
    public void An_aim_that_is_broken_off_leaves_nothing_and_the_next_use_runs(string how)
    {
        var field = new SkillField(Shoes);
        field.Player.CharDataOwner.changeSkillCDRate(-0.95f);
        HudRig.Hold(EKey.Q);
        field.Battle.Run(seconds: 2);
        // As long as the key is held, the use waits in its first stage with the shoes in hand.
        Assert.Equal((ONE_STATE, 1), (StateOf(field.Player).m_ClientCurProgressStateType, Hands.Count));

        if (how == "is downed") field.Player.StateComp.ChangeCharState(EStateType.FallDown);
        else field.Battle.Run(SkillExpressionComp.LongestUseSeconds - 2);
        field.Battle.Run(seconds: 0.3);
        Assert.Equal((CD_STATE, NO_USEING_STATE), (SkillOf(field.Player).m_SkillUseType, StateOf(field.Player).m_ClientCurProgressStateType));
        Assert.False(ShowsArc());
        Assert.True(field.Player.Actor.m_Animator!.IsInState(AnimHelper.Empty, AnimHelper.UpperLayer));
        // Letting go after the break must not throw anything.
        HudRig.Hold(EKey.Q, isDown: false);
        Assert.Equal((0, 0), (Hands.Count, Entities.Count));

        if (how == "is downed") field.Player.StateComp.ChangeCharState(EStateType.Alive);
        field.Battle.Run(seconds: 3);
        HudRig.Hold(EKey.Q);
        field.Battle.Run(seconds: 0.5);
        Assert.True(ShowsArc());
        HudRig.Hold(EKey.Q, isDown: false);
        Assert.False(ShowsArc());
        field.Battle.Run(seconds: 0.6);
        // Letting go hides the arc at once, but the shoes fly only when the arm has swung, hence
        // the 0.6 seconds before.
        Assert.Single(Entities);

        // The line may remain in the scene without points, so only one that has points counts as
        // shown.
        static bool ShowsArc() => Scenes.FindComponents<LineRenderer>().Any(static line => line.Name == nameof(ThrowArc) && line.Points.Count > 0);
    }

    /// <summary>
    /// With 0 he has only asked, with 2 he is short of the release, and with 4 the portal is
    /// already open.
    /// </summary>
    [Theory]
    [InlineData(0, false), InlineData(2, false), InlineData(4, false)]
    [InlineData(0, true), InlineData(2, true), InlineData(4, true)]
    public void Who_dies_or_disconnects_in_any_stage_leaves_nothing_behind(int stages, bool dies)
    {
        var field = new SkillField(Portal);
        var user = field.Enemy;
        // Another opponent, so that the battle goes on without the user.
        field.Battle.AddPlayer("survivor");
        BeginUse(user, stages);
        if (stages >= field.Row.ReleaseStage) Send(user, "Cmd_RequeseCreateSkillEntity");
        field.Battle.Run(seconds: 0.1);
        Assert.Single(Hands);

        if (dies) Characters.Arena.Fell(user, by: field.Player);
        else field.Battle.GuestOf(user).Disconnect();
        field.Battle.Run(seconds: 0.3);
        Assert.Empty(Hands);
        var state = StateOf(user);
        Assert.Equal((NO_USEING_STATE, NO_USEING_STATE), (state.m_ServerCurProgressStateType, state.m_ClientCurProgressStateType));
        Assert.False(state.m_ServerOperationLimitDic[SkillOperationLimitConditionType.MOVE_TYPE]);
        // A portal that was released closes in its own time, although its user is gone.
        TestBattle.RunUntil(() => Entities.Count == 0, "the portal to close", seconds: 15);
        // A use that is broken off still costs the cooldown.
        Assert.Equal(CD_STATE, SkillOf(user).m_SkillUseType);
        if (dies) return;

        user.CharDataOwner.changeSkillCDRate(-1);
        // He comes back in the same session. Anything left over from the broken use would block
        // this new one.
        new Guest(field.Battle.GuestOf(user).Session).Join("enemy");
        BeginUse(user, stages: 1);
        Assert.Equal(USE_STATE, SkillOf(user).m_SkillUseType);
    }

    [Fact]
    public void Others_see_how_he_winds_up_and_that_his_arms_come_down_when_he_is_broken_off()
    {
        var field = new SkillField(Shoes);
        var body = field.Enemy.Actor.m_Animator!;
        // The second round shows that a break leaves the animation ready to start again.
        for (var time = 0; time < 2; time++)
        {
            SkillOf(field.Enemy).serverChangeSkillUseState(CAN_USE_STATE);
            BeginUse(field.Enemy, stages: 1);
            field.Battle.Run(seconds: 0.2);
            Assert.True(body.IsInState("SkillUpper", AnimHelper.UpperLayer));
            Send(field.Enemy, "Cmd_ClientBreakSkillProgressType", true);
            field.Battle.Run(seconds: 0.3);
            Assert.True(body.IsInState(AnimHelper.Empty, AnimHelper.UpperLayer));
        }
    }

    [Fact]
    public void While_his_hands_are_busy_with_a_skill_he_stays_where_he_is_and_reads_why()
    {
        var field = new SkillField(Portal);
        // With a bandage and half his health, the healing key would work if the skill did not
        // forbid it.
        field.Battle.Give(field.Player, HudRig.Bandage);
        field.Player.CharDataOwner.SetCurrentHealth(50);
        // Held to the end of the test: it must do nothing during the skill and work again
        // afterwards without a new press.
        HudRig.Hold(EKey.W);
        field.Battle.Run(seconds: 0.5);
        Assert.True(field.Player.Actor.MoveSpeed > 1);

        HudRig.Tap(EKey.Q, thenSeconds: 0.2);
        var place = field.Player.Transform.Position;
        // The four keys take 0.8 seconds, which still falls within the stages. None may make him
        // jump, change his pose or heal.
        foreach (var key in (EKey[])[EKey.Space, EKey.C, EKey.Z, EKey.H]) HudRig.Tap(key, thenSeconds: 0.2);
        Assert.Equal(LanguageUtil.GetDescTextByKey(1200), HudRig.FindView("FlowMsgView")!.GetInChildren<Text>()!.Value);
        Assert.Equal((eActorState.Stand, ESubStateType.Normal), (field.Player.Actor.PoseState, field.Player.StateComp.CurSubStateType));
        Assert.InRange(Vector3.Distance(place, field.Player.Transform.Position), 0, 0.1f);

        field.Battle.Run(seconds: 1);
        Assert.True(field.Player.Actor.MoveSpeed > 1);
    }

    [Theory, InlineData(HudRig.Bandage), InlineData(HudRig.Frag)]
    public void A_skill_breaks_off_what_his_hands_do_at_no_cost(int itemId)
    {
        // The bandage is interrupted while it is being applied, the grenade while it is held ready
        // to throw.
        var field = new SkillField(Shield);
        var (player, weapons) = (field.Player, field.Player.Actor.m_WeaponsManger!);
        var item = field.Battle.Give(player, itemId, count: 2).NetId;
        player.CharDataOwner.SetCurrentHealth(50);
        if (itemId == HudRig.Bandage) HudRig.Tap(EKey.H, thenSeconds: 1);
        else
        {
            weapons.SwitchGrenade_Req(item);
            TestBattle.RunUntil(() => weapons.ActiveGrenade != null, "the grenade in hand", seconds: 5);
            HudRig.Hold(EKey.MouseLeft);
            field.Battle.Run(seconds: 1);
        }
        Assert.NotEqual(AgentActionFactory.AgentState.Idle, player.Actor.AgentState);

        HudRig.Tap(EKey.Q, thenSeconds: 0.3);
        // Let go only after the skill has begun; the grenade must not fly then.
        HudRig.Hold(EKey.MouseLeft, isDown: false);
        Assert.Equal(CD_STATE, SkillOf(player).m_SkillUseType);
        // Long enough for an action that was only paused to finish. Unchanged health and both
        // items show that it was really given up.
        field.Battle.Run(seconds: 8);
        Assert.Equal((AgentActionFactory.AgentState.Idle, 50f, 2), (player.Actor.AgentState, player.CharDataOwner.currentHealth, player.CharDataOwner.BagCount(itemId)));
    }
}
