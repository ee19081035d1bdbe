using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;
using Tavrin.World;
using static Tavrin.Battle.Tests.Playground;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Battle.Tests.Actions;

public sealed class ActionTests
{
    const int Wave = 80101001;
    const int Heron = 10101002;

    [Fact]
    public void Walking_and_jumping_leave_a_reload_alone_and_cancelling_it_puts_the_arms_back()
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle, RifleAmmo, RifleAmmo);
        HudRig.Tap(EKey.R, thenSeconds: 0.3);
        Assert.Equal(AgentState.Idle, ground.Actor.AgentState);
        FireOnce(ground);

        EventCenter.targetFire(ground.Actor, Events.ACTION_RELOAD);
        ground.Steer(0, 1, run: true);
        ground.Press(Events.JumpAction);
        Assert.Equal((AgentState.Reload, false), (ground.Actor.AgentState, ground.Actor.Running));
        Assert.True(ground.Actor.m_Animator!.IsInState(AnimHelper.UPPER_LAYER_QUICK_RELOAD, AnimHelper.UpperLayer));
        Assert.Equal(2.167 / gun.Row.BattleReloadTime, ground.Actor.m_Animator.GetFloat(AnimHelper.reloadSpeedHashId), tolerance: 0.001);

        ground.Stop();
        ground.Press(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL, thenSeconds: 0.2);
        Assert.Equal((AgentState.Idle, gun.Magazine - 1), (ground.Actor.AgentState, gun.CurAmmo));
        Assert.True(ground.Actor.m_Animator.IsInState(AnimHelper.UPPER_LAYER_EMPTY, AnimHelper.UpperLayer));

        EventCenter.targetFire(ground.Actor, Events.ACTION_RELOAD);
        ground.Battle.Run(0.3);
        HudRig.Tap(EKey.X, thenSeconds: 0.15);
        Assert.True(ground.Actor.m_Animator.IsInState("ChangeWeapon", AnimHelper.UpperLayer), "He does not reach for his back.");
    }

    /// <summary>While he works the bolt, it lies in his left hand.</summary>
    [Fact]
    public void A_rifle_whose_bolt_is_left_does_not_turn_over_in_his_hand()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.BoltRifle, spareRounds: 5).transform!;
        shooter.Fire(0.5);
        HudRig.Tap(EKey.X, thenSeconds: 0);
        var ahead = rifle.Forward;
        Watch(0.25, () => Assert.InRange(Maths.Angle(ahead, ahead = rifle.Forward), 0, 60));
    }

    [Fact]
    public void The_end_of_a_reload_keeps_an_action_that_began_meanwhile()
    {
        var ground = new Playground();
        ground.Arm(Rifle, RifleAmmo, RifleAmmo);
        FireOnce(ground);
        EventCenter.targetFire(ground.Actor, Events.ACTION_RELOAD);
        ground.Battle.Run(0.2);

        ground.Actor.AgentState = AgentState.Attack;
        TestBattle.RunUntil(() => ground.Battle.Player.StateComp.CheckCurSubState(ESubStateType.Normal), "the reload to end");
        Assert.Equal(AgentState.Attack, ground.Actor.AgentState);
    }

    [Fact]
    public void A_show_off_puts_the_gun_away_until_the_player_moves()
    {
        var ground = new Playground();
        var gun = ground.Arm(Rifle);
        var hand = ground.Actor.CharBone.GetBone(CharacterBonePartType.RightHand)!;
        var (place, leap) = (hand.Position, 0f);
        void FollowHand() => (place, leap) = (hand.Position, MathF.Max(leap, Vector3.Distance(place, hand.Position)));
        EventCenter.fire(Events.MSG_MOTION_SHOW, Wave);
        Watch(1, FollowHand);
        Assert.Null(ground.Actor.m_WeaponsManger!.GetActiveWeapon());
        Assert.True(ground.Actor.m_Animator!.IsInState("Display", AnimHelper.OverrideLayer));

        ground.Steer(0, 1);
        Watch(1, FollowHand);
        Assert.InRange(leap, 0, 0.4f);
        Assert.Equal((AgentState.Idle, gun), (ground.Actor.AgentState, ground.Actor.m_WeaponsManger.GetActiveWeapon()));
        Assert.False(ground.Actor.m_Animator.IsInState("Display", AnimHelper.OverrideLayer));
    }

    [Fact]
    public void One_bandage_leads_to_the_next_with_the_gun_away_and_a_jump_ends_that()
    {
        var ground = new Playground();
        var player = ground.Battle.Player;
        var gun = ground.Arm(Rifle);
        ground.Battle.Give(player, Const.BandageId, count: 5);
        player.CharDataOwner.SetCurrentHealth(10);
        var uses = 0;
        EventCenter.register(Events.MSG_GUIDE_USEITEM, () => uses++);

        EventCenter.fire(Events.BAG_USE_ITEM, player.CharDataOwner.bagItemData.First(entry => entry.ItemID == Const.BandageId).NetID, Const.BandageId);
        ground.Battle.Run(1);
        TestBattle.RunUntil(() => uses == 2 || ground.Actor.m_WeaponsManger!.GetActiveWeapon() != null, "the second bandage", seconds: 10);
        ground.Battle.Run(0.5);
        Assert.Equal((2, true), (uses, ground.Actor.m_Animator!.GetBool(AnimHelper.useBandageHashId)));

        ground.Press(Events.JumpAction, thenSeconds: 1.5);
        Assert.Equal((2, gun), (uses, ground.Actor.m_WeaponsManger!.GetActiveWeapon()));
        Assert.False(ground.Actor.m_Animator.GetBool(AnimHelper.useBandageHashId));
    }

    [Theory, InlineData(EKey.C, false, 312), InlineData(EKey.Z, false, 291), InlineData(EKey.Z, true, 314)]
    public void Whoever_cannot_crouch_or_lie_stays_on_his_feet_and_reads_why(EKey key, bool holdsBow, int text)
    {
        const int Bow = 10107002;
        var ground = new Playground();
        if (holdsBow) ground.Arm(Bow);
        else Flood(depth: 0.8f);
        ground.Battle.Run(0.5);
        HudRig.Tap(key, thenSeconds: 0.5);
        Assert.Equal((eActorState.Stand, LanguageUtil.GetDescTextByKey(text)), (ground.Actor.PoseState, HudRig.FindView("FlowMsgView")?.GetInChildren<Text>()!.Value));
    }

    [Fact]
    public void A_blow_lands_half_way_through_its_time()
    {
        var ground = new Playground();
        var seconds = Configs.MeleeWeapon[Const.RiotId].FireRate;
        var start = Time.Now;
        var landed = 0.0;
        EventCenter.register(Events.MSG_GUIDE_FIRE, () => landed = Time.Now - start);

        EventCenter.fire(Events.MSG_ACTION_NORMAL_ATTACK, Const.RiotId);
        TestBattle.RunUntil(() => ground.Actor.AgentState == AgentState.Idle, "the blow to end");
        Assert.Equal(seconds / 2, landed, tolerance: 0.04);
        Assert.Equal(seconds, Time.Now - start, tolerance: 0.06);
    }

    [Theory, InlineData(EKey.D2), InlineData(EKey.H)]
    public void A_third_rifle_takes_the_place_of_the_one_in_hand_also_while_he_heals_himself(EKey then)
    {
        var ground = new Playground();
        var weapons = ground.Actor.m_WeaponsManger!;
        ground.Arm(Rifle, Rifle, Const.BandageId, HudRig.Frag);
        ground.Battle.Player.CharDataOwner.SetCurrentHealth(10);
        HudRig.Tap(EKey.D2, thenSeconds: 1);
        var inHand = weapons.GetActiveWeapon()!;
        HudRig.Tap(then, thenSeconds: 1);
        var third = Drop(Heron, at: ground.Feet);

        EventCenter.fire(Events.BAG_PICK_UP_ITEM, third.NetId, 1);
        ground.Battle.Run(1.5);
        Assert.Equal(2, weapons.mainWeaponCount);
        Assert.Null(weapons.GetWeaponByNetId(inHand.NetId));
        Assert.NotNull(weapons.GetWeaponByNetId(third.NetId));
    }

    [Fact]
    public void A_melee_weapon_that_he_takes_from_the_ground_fills_an_empty_hand_and_replaces_the_one_before()
    {
        const int Bat = 10301002, Sword = Const.EnergySwordId;
        var ground = new Playground();
        var before = 0u;
        foreach (var id in (int[])[Bat, Sword])
        {
            var found = Drop(id, at: ground.Feet).NetId;
            EventCenter.targetFire(ground.Actor, Events.ACTION_TAKE_MELEE_WEAPON, found, before);
            ground.Battle.Run(0.5);
            Assert.Equal(found, ground.Battle.Player.CharData.GetEqpDataOrin(CharEqpItemType.MeleeWeapon)?.NetID);
            before = found;
        }
    }

    [Fact]
    public void What_is_worth_having_is_picked_up_by_priority_five_a_second()
    {
        const int Helmet = 30200001, Armour = 30100001, ShotgunShells = 40100004;
        foreach (var (id, priority) in new[] { (Helmet, 1), (Armour, 2), (Rifle, 3) }) ConfigOverrides.Add($"BattleItemRefresh.{id}.PickupPriority={priority}");
        var ground = new Playground(TestBattle.Survival().Begin());
        GameSettings.Instance.PickupSetting.AutoPickupOn = false;
        var goods = Array.ConvertAll([Helmet, ShotgunShells, Rifle, Armour], id => Drop(id, at: ground.Feet));
        ground.Battle.Run(1);
        GameSettings.Instance.PickupSetting.AutoPickupOn = true;
        ground.Battle.Player.CharDataOwner.UpdateGoods();
        var taken = new List<(int Id, double Time)>();
        Watch(2, () => taken.AddRange(goods.Where(item => item.OwnerId >= 0 && taken.TrueForAll(entry => entry.Id != item.ConfigId)).Select(item => (item.ConfigId, Time.Now))));

        Assert.Equal([Rifle, Armour, Helmet], taken.Select(entry => entry.Id));
        Assert.Equal(0.4, taken[2].Time - taken[0].Time, tolerance: 0.05);
    }

    [Theory, InlineData(Rifle, 1), InlineData(Heron, 2)]
    public void Of_two_guns_side_by_side_he_picks_up_the_second_only_if_it_is_unlike_the_first(int second, int taken)
    {
        var ground = new Playground(TestBattle.Survival().Begin());
        Drop(Rifle, at: ground.Feet);
        Drop(second, at: ground.Feet);
        ground.Battle.Run(3);
        Assert.Equal(taken, ground.Actor.m_WeaponsManger!.mainWeaponCount);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_he_stands_by_while_he_aims_is_picked_up_afterwards(bool isHiddenMeanwhile)
    {
        var ground = new Playground(TestBattle.Survival().Begin());
        ground.Battle.Give(ground.Battle.Player, Rifle);
        ground.Battle.Run(1.5);
        Input.FeedKey(EKey.MouseRight, true);
        ground.Battle.Run(0.5);
        var helmet = Drop(30200001, at: ground.Feet);
        ground.Battle.Run(1);
        Assert.True(helmet.CheckCanCollect());
        if (isHiddenMeanwhile)
        {
            ground.Actor.SceneObject.Active = false;
            ground.Actor.SceneObject.Active = true;
            ground.Battle.Player.CharDataOwner.UpdateGoods();
        }
        Input.FeedKey(EKey.MouseRight, false);
        ground.Battle.Run(1.5);
        Assert.False(helmet.CheckCanCollect());
    }

    static Item Drop(int itemId, Vector3 at) =>
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(itemId, InWorld(at), Vector3.Zero, 0)!.Get<Item>()!;

    static void FireOnce(Playground ground)
    {
        EventCenter.targetFire(ground.Actor, Events.ACTION_START_FIRE);
        GameWorld.RunFrames(2);
        EventCenter.targetFire(ground.Actor, Events.ACTION_STOP_FIRE);
        ground.Battle.Run(1);
    }

    [Fact]
    public void An_emote_has_the_voice_of_whoever_plays_it_and_no_other_gesture_repeats_its_line()
    {
        const int Woman = 2;
        var ground = new Playground();
        ground.Battle.Player.CharData.curSex = Woman;
        int Lines() => Scenes.FindComponents<AudioSource>().Count(static source => source is { IsPlaying: true, Clip.Name: { } name } && name.Contains("Expression_Loli_Wave"));

        EventCenter.fire(Events.MSG_MOTION_SHOW, Wave);
        ground.Battle.Run(0.5);
        Assert.Equal(1, Lines());
        ground.Battle.Run(10);
        ground.Actor.avatar!.SkillPlay("Show_Wave", blend: true);
        ground.Battle.Run(0.5);
        Assert.Equal(0, Lines());
    }
}
