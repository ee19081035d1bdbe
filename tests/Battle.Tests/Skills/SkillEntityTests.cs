/*
 * Plays whole skills in a running battle and checks what they leave in the world: thrown shoes,
 * updrafts, portals and worn bushes. The local player acts through HudRig keys, while guests have
 * no keyboard and go through BeginUse and then Cmd_RequeseCreateSkillEntity, the command that
 * makes the entity. SkillField supplies the battle, the three characters and live lists of the
 * Entities and Hands on the server. Time passes only when a test runs the battle, so the seconds
 * between two checks are themselves part of what is tested. Config overrides are added before the
 * field is built.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Skills;
using Tavrin.World;
using static Tavrin.Battle.Tests.SkillField;

namespace Tavrin.Battle.Tests;

/// <summary>What the skills do in the world.</summary>
public sealed class SkillEntityTests
{
    [Theory, InlineData(-20), InlineData(0), InlineData(30)]
    public void Shoes_land_where_the_preview_says_and_poison_enemies_but_hurry_mates(int degreesUp)
    {
        // Mouse counts for one degree of camera pitch: 30 degrees are fed as 375 counts.
        const float CountsPerDegree = 12.5f;
        var field = new SkillField(Shoes);
        HudRig.Hold(EKey.Q);
        Input.FeedLook(new(0, degreesUp * CountsPerDegree));
        field.Battle.Run(seconds: 1);
        Assert.Equal(degreesUp, field.Player.Actor.playerController!.CameraAngle, tolerance: 2);
        // Read while the key is still down, because the throw has to be compared with the preview
        // that preceded it.
        var promised = Scenes.FindObject("Warning")!.Transform.Position;
        Assert.InRange(Vector3.Distance(promised, field.Player.Transform.Position), 5, 40);
        // Both stand 3 metres from the promised point before the key is let go, so they are in
        // reach as soon as the shoes land.
        field.Battle.Place(field.Enemy, promised + Vector3.UnitX * 3);
        field.Battle.Place(field.Mate, promised - Vector3.UnitX * 3);
        HudRig.Hold(EKey.Q, isDown: false);

        TestBattle.RunUntil(() => field.Enemy.Buffer.CheckHasBufferServer(PoisonBuff), "the poison", seconds: 5);
        Assert.InRange(Vector3.Distance(promised, Assert.Single(Hands).Transform.Position), 0, 2);
        Assert.Equal((true, false), (field.Mate.Buffer.CheckHasBufferServer(SprintBuff), field.Mate.Buffer.CheckHasBufferServer(PoisonBuff)));
        // The thrower is a friend too, but he stands at least 5 metres off and gets nothing.
        Assert.False(field.Player.Buffer.CheckHasBufferServer(SprintBuff));
        field.Battle.Run(seconds: 8);
        Assert.Equal((0, 0), (Hands.Count, Entities.Count));
        Assert.InRange(field.Enemy.CharDataOwner.currentHealth, 55, 65);
    }

    [Fact]
    public void Shoes_stay_where_they_landed_and_poison_once_a_second_whoever_is_near()
    {
        var field = new SkillField(Shoes);
        var passer = field.Battle.AddPlayer("passer");
        HudRig.Tap(EKey.Q);
        // A thrown object counts as landed once its body has turned kinematic.
        TestBattle.RunUntil(() => Hands is [var thrown] && thrown.Get<RigidBody>() is { IsKinematic: true }, "the landing", seconds: 4);
        var shoes = Hands[0].Transform.Position;
        field.Battle.Place(field.Enemy, shoes);
        // Together with the 0.4 seconds allowed below, the 0.8 here bracket the one-second beat:
        // no poison at 0.8, poison by 1.2.
        Assert.Single(Ears.Starts(0.8), static start => start.Clip == "shoes_poison");
        Assert.False(field.Enemy.Buffer.CheckHasBufferServer(PoisonBuff));
        TestBattle.RunUntil(() => field.Enemy.Buffer.CheckHasBufferServer(PoisonBuff), "the poison", seconds: 0.4);

        // The passer arrives just after a beat, so he too is untouched after 0.8 seconds and
        // poisoned after 1.2. Being near is not enough; the next beat must come.
        field.Battle.Place(passer, shoes);
        field.Battle.Run(seconds: 0.8);
        Assert.False(passer.Buffer.CheckHasBufferServer(PoisonBuff));
        field.Battle.Run(seconds: 0.4);
        Assert.True(passer.Buffer.CheckHasBufferServer(PoisonBuff));
        Assert.Equal(shoes, Hands[0].Transform.Position);
        Assert.Contains(Scenes.FindComponents<ParticleSystem>(), cloud => cloud.ToString().Contains("shoes_poison") && Vector3.Distance(cloud.Transform.Position, shoes) < 2);
    }

    [Fact]
    public void An_updraft_lifts_its_caster_and_a_bot_and_may_cool_down_only_when_it_has_ended()
    {
        // With this row the user stays in EFFECT_STATE as long as the updraft stands, and enters
        // CD_STATE when it is gone.
        Assert.True(ConfigOverrides.Add("ActiveSkill.3001.SkillCD=40000|2"));
        var field = new SkillField(Updraft);
        var bot = field.Battle.AddBot("bot");
        // A bot that nobody here has authority over would not be moved by the lift, so the
        // player's connection becomes its owner.
        if (!bot.HasAuthority) bot.Identity.AssignOwner(field.Player.PlayedBy!);
        HudRig.Tap(EKey.Q, thenSeconds: 1.2);
        Assert.InRange(field.Player.Transform.Position.Y - field.Start.Y, 4, 20);
        Assert.Contains(Scenes.FindComponents<ParticleSystem>(), wind => wind.ToString().Contains("skill_updraft") && Vector3.Distance(wind.Transform.Position, field.Start) < 3);
        // The caster is set down beside the updraft and the bot inside it, which shows that the
        // lift works on whoever is in it.
        field.Battle.Place(field.Player, field.Start + Vector3.UnitX * 2.5f);
        field.Battle.Place(bot, field.Start);
        TestBattle.RunUntil(() => bot.Transform.Position.Y > field.Start.Y + 4, "the bot's lift", seconds: 3);
        field.Battle.Run(seconds: 3);
        Assert.True(field.Player.Actor.IsGrounded);
        // He is back on the ground, but the entity still exists, so the cooldown has not begun.
        Assert.Equal(SkillExpressionUseStateType.EFFECT_STATE, SkillOf(field.Player).m_SkillUseType);
        TestBattle.RunUntil(() => Entities.Count == 0, "the updraft to end", seconds: 5);
        Assert.Equal(SkillExpressionUseStateType.CD_STATE, SkillOf(field.Player).m_SkillUseType);
    }

    [Fact]
    public void A_bot_in_an_updraft_does_nothing_until_it_has_let_him_go()
    {
        var bots = new BotBattle(backend: Giving(Updraft)).Begin();
        var start = bots.Player.Transform.Position;
        // This battle is not built by SkillField, so the first cooldown has to be skipped by hand.
        SkillOf(bots.Player).serverChangeSkillUseState(SkillExpressionUseStateType.CAN_USE_STATE);
        bots.Battle.Run(seconds: 0.5);
        HudRig.Tap(EKey.Q, thenSeconds: 1.2);
        // The caster leaves first, so that the bot is alone in the updraft.
        bots.Battle.Place(bots.Player, start + Vector3.UnitX * 30);
        var bot = bots.Place(Vector3.UnitX * 10);
        bots.Battle.Place(bot, start);
        TestBattle.RunUntil(() => bot.Transform.Position.Y > start.Y + 2, "the lift", seconds: 3);
        // A null state means that the bot's thinking is suspended while he is carried. It has to
        // come back afterwards, and he has to walk more than 5 metres to prove that it works.
        Assert.Null(BotBattle.StateOf(bot));
        TestBattle.RunUntil(() => BotBattle.StateOf(bot) != null, "him to think again", seconds: 12);
        TestBattle.RunUntil(() => Vector3.Distance(bot.Transform.Position, start) > 5, "him to go on", seconds: 20);
    }

    [Fact]
    public void A_portal_sets_a_team_down_together_on_the_first_surface()
    {
        const float RoofMetres = 30;
        var field = new SkillField(Portal);
        // Farther than the portal reaches, so the safe area does not shorten the way.
        field.MoveGoal(metres: 500);
        var roof = new SceneObject("roof").Add<BoxCollider>();
        roof.Size = new(600, 2, 600);
        // The slab is 2 metres thick and centred at 29, which puts its top at 30. It reaches 300
        // metres to each side, more than the longest way checked below.
        roof.Transform.Position = field.Start + Vector3.UnitY * (RoofMetres - 1);
        var camera = field.Player.Actor.playerController!.m_FpCamera!;
        // Close enough to the caster to be taken along.
        field.Battle.Place(field.Mate, field.Start + Vector3.UnitX * 1.2f);
        HudRig.Tap(EKey.Q);

        TestBattle.RunUntil(() => HudRig.FindView("TransferSkillView") != null, "the transfer", seconds: 3);
        // False needs both parts false: the camera is off, and the server refuses a second
        // transfer for somebody who is already on his way.
        Assert.False(camera.Enabled || SkillTransferHandler.ServerTransfer(field.Mate));
        field.Battle.Run(SkillTransferHandler.Seconds + 0.3);
        Assert.Contains(Scenes.FindComponents<ParticleSystem>(), light => light.ToString().Contains("csm7") && Vector3.Distance(light.Transform.Position, field.Mate.Transform.Position) < 2);
        var way = field.Mate.Transform.Position - field.Start;
        // The landing search must stop at the roof's top and not go on to the ground 30 metres
        // below it.
        Assert.Equal(RoofMetres, way.Y, tolerance: 0.1f);
        // The height is taken out, as the range holds for the horizontal way.
        Assert.InRange((way with { Y = 0 }).Length(), 118, 202);
        // They stood 1.2 metres apart and keep about that distance, so they are moved as a group
        // and not each to a place of his own.
        Assert.InRange(Vector3.Distance(field.Player.Transform.Position, field.Mate.Transform.Position), 0.9f, 1.5f);
        Assert.True(camera.Enabled && HudRig.FindView("TransferSkillView") == null && SkillTransferHandler.ServerTransfer(field.Mate));
    }

    [Fact]
    public void Who_dies_on_his_way_leaves_his_box_on_the_ground_and_sees_it()
    {
        var field = new SkillField(Portal);
        field.Battle.Give(field.Player, HudRig.Bandage);
        HudRig.Tap(EKey.Q, thenSeconds: 3);
        // On the way a traveller is kept more than 1000 metres up, so a box dropped simply where
        // he dies would hang in the sky.
        Assert.True(field.Player.Transform.Position.Y > 1000);
        field.Player.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        field.Battle.Run(seconds: 0.2);
        var box = Scenes.FindComponent<ExpressBox>()!.Transform.Position;
        Assert.InRange(box.Y, -1, 1);
        field.Battle.Run(SkillTransferHandler.Seconds);
        // The view must have come down to the box by the time the transfer would have ended.
        Assert.InRange(Vector3.Distance(box, field.Player.Actor.playerController!.m_FpCamera!.Transform.Position), 0, 10);
    }

    [Fact]
    public void Whoever_watches_a_mate_sees_no_more_of_his_way_than_he()
    {
        var field = new SkillField(Portal);
        field.Player.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        // The dead player becomes a spectator, and from then on the mate counts as the local
        // character.
        TestBattle.RunUntil(() => CharacterManager.GetLocalCharacter() == field.Mate, "him to watch", seconds: 10);
        BeginUse(field.Mate, field.Row.ReleaseStage);
        Send(field.Mate, "Cmd_RequeseCreateSkillEntity");
        TestBattle.RunUntil(() => HudRig.FindView("TransferSkillView") != null, "the transfer", seconds: 3);
        field.Battle.Run(SkillTransferHandler.Seconds);
        // The view outlasts the nominal time slightly and must be gone half a second later, for
        // the watcher as for the traveller.
        Assert.NotNull(HudRig.FindView("TransferSkillView"));
        field.Battle.Run(seconds: 0.5);
        Assert.Null(HudRig.FindView("TransferSkillView"));
    }

    [Fact]
    public void Without_ground_to_land_on_he_stays_and_is_released()
    {
        // This range, with a goal 100,000 metres away, sends the search to where there is no
        // ground.
        ConfigOverrides.Add("SkillRange.3002.SkillValue=90000|80000|30");
        var field = new SkillField(Portal);
        field.MoveGoal(metres: 100_000);
        HudRig.Tap(EKey.Q, thenSeconds: 2.5);
        // The expected text has 26 characters, so the slice drops whatever stands before it in the
        // log. Distinct allows the error to be repeated.
        Assert.Equal(["Can not find ground point."], GameWorld.TakeErrors().Select(static error => error[^26..]).Distinct());
        Assert.InRange(Vector3.Distance(field.Start, field.Player.Transform.Position), 0, 0.5f);
        // A server that accepts him again has not left him marked as travelling.
        Assert.True(SkillTransferHandler.ServerTransfer(field.Player));
    }

    [Fact]
    public void A_bush_is_worn_for_its_time_or_until_it_breaks_and_the_next_one_is_as_the_first()
    {
        var field = new SkillField(Camouflage);
        // Takes the whole cooldown away, so that the second bush can follow at once.
        field.Player.CharDataOwner.changeSkillCDRate(-1);
        HudRig.Tap(EKey.Q, thenSeconds: 10);
        Assert.True(WearsBush());
        // Kept to compare with the second use, which must draw the same object from the pool.
        var dancer = Assert.Single(Entities).SkillEntityComp.SkillDancer;
        // The event carries the wearer's id. One that names the mate must leave the player's bush
        // alone.
        EventCenter.fire(Events.SERVER_SUMMON_DESTROY_ITEM, field.Mate.NetId);
        Assert.Single(Entities);
        // The item goes before the event, as it does when a bush breaks; the skill then has
        // nothing left to take off.
        field.Player.CharData.RemoveEqpData(CharEqpItemType.Special);
        EventCenter.fire(Events.SERVER_SUMMON_DESTROY_ITEM, field.Player.NetId);
        Assert.Empty(Entities);

        field.Battle.Run(seconds: 0.5);
        HudRig.Tap(EKey.Q, thenSeconds: 15);
        Assert.Same(dancer, Assert.Single(Entities).SkillEntityComp.SkillDancer);
        // What the pool hands out now must be another object, or two bushes would share one state.
        Assert.NotSame(dancer, BattleHelper.GetNetManager<SkillMgr>()!.RecoverClass<SkillSummonComp>(SkillPoolType.SummonSkill));
        Assert.True(WearsBush());
        // Still worn 15 seconds after the key and gone after 16, so the second bush gets its full
        // time although the first was cut short.
        field.Battle.Run(seconds: 1);
        Assert.Equal((false, 0), (WearsBush(), Entities.Count));

        bool WearsBush() => field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null;
    }

    [Theory]
    [InlineData(Camouflage, false), InlineData(Shoes, false), InlineData(Updraft, false), InlineData(Shield, false)]
    [InlineData(Camouflage, true), InlineData(Shoes, true), InlineData(Updraft, true), InlineData(Shield, true)]
    public void A_released_skill_ends_in_its_time_when_its_caster_dies_or_disconnects(int skillId, bool dies)
    {
        var field = new SkillField(skillId);
        var user = field.Enemy;
        // Keeps another opponent in the battle when the user drops out.
        field.Battle.AddPlayer("survivor");
        BeginUse(user, field.Row.ReleaseStage);
        Send(user, "Cmd_RequeseCreateSkillEntity");
        field.Battle.Run(seconds: 1);
        // Some skills leave an entity and others only a buff, so either counts as a sign that it
        // works.
        Assert.True(Entities.Count + user.Buffer.bufferList.Count > 0);
        // The cooldown that its card names counts from the use.
        Assert.Equal(SkillExpressionUseStateType.CD_STATE, SkillOf(user).m_SkillUseType);
        if (dies) Characters.Arena.Fell(user, by: field.Player);
        else field.Battle.GuestOf(user).Disconnect();

        // Longer than the longest of these skills lasts. What belongs to the user must go even
        // though he is no longer there to end it.
        field.Battle.Run(seconds: 16);
        Assert.Equal((0, 0, 0), (Entities.Count, Hands.Count, user.Buffer.bufferList.Count));
        Assert.Null(user.CharData.GetEqpDataOrin(CharEqpItemType.Special));
        Assert.Equal(SkillExpressionUseStateType.CD_STATE, SkillOf(user).m_SkillUseType);
    }

    [Fact]
    public void A_summon_may_dress_him_anew_at_intervals_and_at_its_end()
    {
        // With an interval of 2000 in 5000 milliseconds, things are given after about 2 and 4
        // seconds, and the end gives one more: 2 in the bag at the first count and 3 at the
        // second.
        foreach (var cell in (string[])["ActiveTime=5000", "IntervalTime=2000", "EndAccountID=1", "TargetType=1", "TargetID=30400001"])
            Assert.True(ConfigOverrides.Add("SkillSummon.4001." + cell));
        var field = new SkillField(Camouflage);
        HudRig.Tap(EKey.Q, thenSeconds: 5);
        Assert.Equal(2, field.Player.CharDataOwner.bagItemData.Sum(static record => record.Count));
        field.Battle.Run(seconds: 1);
        Assert.Equal(3, field.Player.CharDataOwner.bagItemData.Sum(static record => record.Count));
        Assert.Equal((true, 0), (field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null, Entities.Count));
    }

    [Fact]
    public void A_portal_carries_a_bot_too_and_never_beyond_the_middle_of_the_safe_area()
    {
        var field = new SkillField(Portal);
        // Nearer than the portal would otherwise go, so the way is cut to these 50 metres. The
        // bot's place beside the caster accounts for the spread in the check.
        field.MoveGoal(metres: 50);
        var bot = field.Battle.AddBot("bot");
        if (!bot.HasAuthority) bot.Identity.AssignOwner(field.Player.PlayedBy!);
        field.Battle.Place(bot, field.Start + Vector3.UnitX * 1.2f);
        HudRig.Tap(EKey.Q, thenSeconds: 6);
        var way = bot.Transform.Position - field.Start;
        Assert.InRange(way.Length(), 48, 52);
        Assert.Equal(0, way.Y, tolerance: 0.5f);
    }

    [Fact]
    public void Whom_a_mates_portal_carries_off_while_he_aims_arrives_with_his_own_eyes()
    {
        var field = new SkillField(Portal);
        field.Battle.Give(field.Player, Shooter.Rifle);
        field.Battle.Run(seconds: 1.5);
        var (actor, rig) = (field.Player.Actor, field.Player.Actor.playerController!);
        HudRig.Hold(EKey.MouseRight);
        field.Battle.Run(seconds: 0.5);
        Assert.True(actor.IsAim);

        field.Battle.Place(field.Mate, field.Start + Vector3.UnitX * 1.2f);
        BeginUse(field.Mate, field.Row.ReleaseStage);
        Send(field.Mate, "Cmd_RequeseCreateSkillEntity");
        TestBattle.RunUntil(() => HudRig.FindView("TransferSkillView") != null, "the transfer", seconds: 3);
        // The button is still held here: it is the transfer that ends the aim, and letting go on
        // the way must not upset anything.
        Assert.False(actor.IsAim);
        HudRig.Hold(EKey.MouseRight, isDown: false);
        field.Battle.Run(SkillTransferHandler.Seconds + 0.5);
        // The field of view has to match exactly, because a zoom that was kept from before would
        // show in it.
        Assert.Equal((false, rig.defaultFOV), (actor.IsAim, rig.m_FpCamera!.FieldOfView));
        HudRig.Hold(EKey.MouseRight);
        field.Battle.Run(seconds: 0.5);
        Assert.True(actor.IsAim);
    }

    [Fact]
    public void Whom_a_mates_portal_carries_off_while_he_loads_his_empty_gun_goes_on_with_that()
    {
        var field = new SkillField(Portal);
        field.Battle.Give(field.Player, Shooter.Rifle);
        field.Battle.Run(seconds: 1.5);
        var gun = field.Player.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        field.Battle.Give(field.Player, gun.GetAmmoId(), 60);
        field.Battle.Place(field.Mate, field.Start + Vector3.UnitX * 1.2f);
        // The mate's stages are reported beforehand, so that a single command is left to start the
        // transfer in the middle of the reload.
        BeginUse(field.Mate, field.Row.ReleaseStage);
        // One round is left. The tap fires it and the empty gun begins to load, with 60 rounds in
        // the bag to draw on.
        gun.InitAmmo(1);
        HudRig.Tap(EKey.MouseLeft, thenSeconds: 0.2);
        Send(field.Mate, "Cmd_RequeseCreateSkillEntity");
        TestBattle.RunUntil(() => HudRig.FindView("TransferSkillView") != null, "the transfer", seconds: 3);
        // He is carried off before the reload is done, otherwise the check after landing would
        // prove nothing.
        Assert.Equal(0, gun.CurAmmo);
        field.Battle.Run(SkillTransferHandler.Seconds + 3.5);
        Assert.NotEqual(0, gun.CurAmmo);
    }

    /// <summary>Both whoever goes on firing and whoever only presses then.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Whom_a_portal_carries_off_fires_when_he_arrives(bool isFiring)
    {
        var field = new SkillField(Portal);
        field.Battle.Give(field.Player, Shooter.Rifle);
        field.Battle.Run(seconds: 1.5);
        var gun = field.Player.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        field.Battle.Place(field.Mate, field.Start + Vector3.UnitX * 1.2f);
        BeginUse(field.Mate, field.Row.ReleaseStage);
        Send(field.Mate, "Cmd_RequeseCreateSkillEntity");
        gun.InitAmmo(30);
        if (isFiring) HudRig.Hold(EKey.MouseLeft);
        TestBattle.RunUntil(() => HudRig.FindView("TransferSkillView") != null, "the transfer", seconds: 3);
        field.Battle.Run(seconds: 0.1);
        // Read a moment after the departure, when the last shots have been counted. The number is
        // below 30 only for the one who was firing.
        var rounds = gun.CurAmmo;
        Assert.Equal(isFiring, rounds < 30);
        // From here on both hold the trigger, so the two cases differ only in whether it was
        // already down at departure.
        HudRig.Hold(EKey.MouseLeft);
        // With the 0.1 seconds above, this stops 0.2 seconds short of the end: no round may leave
        // the gun on the way. The next 0.7 seconds reach half a second past it.
        field.Battle.Run(SkillTransferHandler.Seconds - 0.3);
        Assert.Equal(rounds, gun.CurAmmo);
        field.Battle.Run(seconds: 0.7);
        Assert.NotEqual(rounds, gun.CurAmmo);
        HudRig.Hold(EKey.MouseLeft, isDown: false);
    }

    [Fact]
    public void A_bush_of_his_own_stays_when_the_summoned_one_would_wither()
    {
        const int Bush = 30400001;
        var field = new SkillField(Camouflage);
        HudRig.Tap(EKey.Q, thenSeconds: 2);
        // A bush of the same kind, but with an id of its own, by which the last check tells it
        // from the summoned one.
        var own = Items.Goods.Lay(Bush, field.Player.Transform.Position).NetId;
        TestBattle.Command(field.Player.SyncNetComp, "Cmd_DisTakeSpecialItem", 0u, CharEqpItemType.Special);
        TestBattle.Command(field.Player.SyncNetComp, "Cmd_TakeSpecialItem", own, CharEqpItemType.Special);
        // Past the time of the summoned bush. Its end may take off only what the skill itself put
        // on.
        field.Battle.Run(seconds: 16);
        Assert.Equal((own, 0), (field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special)?.NetID, Entities.Count));
    }

    [Fact]
    public void A_bush_that_is_shot_to_pieces_ends_its_skill()
    {
        var field = new SkillField(Camouflage);
        HudRig.Tap(EKey.Q, thenSeconds: 2);
        // At most 30 shots at 0.1 seconds each, about 5 seconds with the start. That is far less
        // than a bush lasts, so only the damage can have removed it.
        for (var shot = 0; shot < 30 && field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special) != null; shot++)
        {
            // Refilled before each shot, so that the bush gives way and not its wearer.
            field.Player.CharDataOwner.SetCurrentHealth(100);
            field.Player.SyncNetComp.TakeDamage(field.Start, DamagePart.Body, field.Enemy.NetId, Shooter.Rifle, finalDamageRate: 1);
            field.Battle.Run(seconds: 0.1);
        }
        Assert.Null(field.Player.CharData.GetEqpDataOrin(CharEqpItemType.Special));
        Assert.Equal((0, SkillExpressionUseStateType.CD_STATE), (Entities.Count, SkillOf(field.Player).m_SkillUseType));
    }
}
