/*
 * Plays buffs out in a running battle and checks what players would notice: damage, speed, screen
 * effects, sounds, keys and mouse. Each test builds its own battle or rig, hands out buffs, mostly
 * by row id through ServerDoAddBuffer, lets game time pass and compares the state. The waits are
 * part of the checks, since many assertions lie shortly before or after the moment a buff must
 * end, and changing one wait shifts all that follow in that test. CountShown answers whether a
 * visual effect is on a figure or on the screen.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public sealed class BuffEffectTests
{
    const int Blink = 60121208, BlastExpert = 60801001, Tracker = 60121022, Adrenaline = 60121023, Tinker = 60121026, Charge = 60121030;
    const int Bleeding = 60130005, Spotted = 60130003, Twitchy = 60130008;

    [Fact]
    public void Real_hits_mark_the_enemy_spend_a_charge_speed_up_the_victim_and_mend_his_armour()
    {
        var arena = new Arena();
        var (red, blue) = (arena.Red, arena.Blue);
        arena.Arm(red, Arena.Rifle);
        foreach (var id in (int[])[Tracker, Charge]) red.Buffer.ServerDoAddBuffer(id);
        // Sent once Charge is held and before any shot, so that the bonus of 15 read below is
        // there for the first hit to spend.
        Arena.Send(red, "Cmd_InFiveSprint");
        blue.Buffer.ServerDoAddBuffer(Adrenaline);
        blue.Buffer.ServerDoAddBuffer(Tinker);
        var helmet = blue.CharData.GetEqpData<CharEqpItemArmor>(arena.Battle.Give(blue, Arena.Helmet).NetId)!;
        arena.Battle.Give(blue, Arena.Armor);
        helmet.Durability = 10;
        // Taken with the buffs already on him but before any hit, so the factor 1.15 below
        // measures the hit's effect alone.
        var running = blue.CharDataOwner.StandRunSpeed;
        Assert.Equal(15, red.CharDataOwner.firstAddDamage);

        for (var shot = 0; shot < 2; shot++)
        {
            arena.Shoot(blue, CharacterBonePartType.Spine);
            arena.Battle.Run(seconds: 0.9);
        }

        // Both shots struck the spine, and still the helmet rose from 10 to 14: the mending comes
        // from being hit, not from where.
        Assert.Equal((0f, 14f), (red.CharDataOwner.firstAddDamage, helmet.Durability));
        Assert.True(arena.Red2.CharDataOwner.playerSeeDic.ContainsKey(blue.NetId));
        // Two hits leave one Spotted, not two, placed behind the buffs he already had.
        Assert.Equal([Adrenaline, Tinker, Spotted], blue.Buffer.bufferList);
        // Being spotted slows him down, at each hit anew.
        red.Buffer.ServerDoRemoveBuffer(Tracker);
        // Tracker is gone by now, so the shot further down cannot bring the slowdown back into the
        // speeds compared.
        blue.Buffer.ServerDoRemoveBuffer(Spotted);
        arena.Battle.Run(seconds: 0.6);
        Assert.Equal(running * 1.15, blue.CharDataOwner.StandRunSpeed, 3);
        // Three seconds from the first hit: the second has not put the end off.
        arena.Battle.Run(seconds: 0.8);
        // The waits add up to 0.9 + 0.9 + 0.6 + 0.8 = 3.2 seconds. Had the second hit restarted
        // the time, the boost would run to about 3.9 and he would still be fast here.
        Assert.Equal(running, blue.CharDataOwner.StandRunSpeed, 3);
        arena.Shoot(blue, CharacterBonePartType.Spine);
        arena.Battle.Run(0.2);
        Assert.Equal(running * 1.15, blue.CharDataOwner.StandRunSpeed, 3);
    }

    [Fact]
    public void A_blink_ends_before_a_wall()
    {
        var player = new HudRig().Player;
        var (from, forward) = (player.Transform.Position, player.Transform.Forward);
        var wall = new SceneObject("wall");
        wall.Transform.Position = from + forward * 3;
        // Turned like the player, so that the box's depth of 1 lies along his view. Its near face
        // is then at 3 - 0.5 = 2.5 metres, and the 2 metres expected below leave half a metre
        // before the wall.
        wall.Transform.Rotation = player.Transform.Rotation;
        wall.Add<BoxCollider>().Size = new Vector3(4, 6, 1);
        GameWorld.RunFrames(3);

        player.Buffer.ServerDoAddBuffer(Blink);
        HudRig.Tap(EKey.D6);

        Assert.Contains(Configs.Buff_Data[Blink].SoundId, Ears.InUse);
        Assert.Equal(2, Vector3.Dot(player.Transform.Position - from, forward), 1);
        var flash = Assert.Single(Scenes.Active.Roots, static root => root.SceneObject.Active && root.Name.Contains("fx_buff_blink"));
        // The flash belongs where he left, not where he arrived 2 metres on.
        Assert.InRange(Vector3.Distance(from, flash.Position), 0, 0.1f);
    }

    [Fact]
    public void A_sprint_blurs_the_window_of_the_runner_alone()
    {
        const int Sprint = 60130001;
        var arena = new Arena();
        // The order matters: a blur of the local player would still be on the screen half a second
        // later and spoil the check of a runner who is not local.
        foreach (var runner in (CharacterNetCore[])[arena.Red, arena.Battle.Player])
        {
            runner.Buffer.ServerDoAddBuffer(Sprint);
            arena.Battle.Run(0.5);
            Assert.Equal(runner.IsLocalPlayer, IsBlurred());
        }
        arena.Battle.Run(5);
        Assert.False(IsBlurred());

        // Leaves in the middle of a sprint, when the blur has not run out by itself, so leaving
        // has to remove it.
        arena.Battle.Player.Buffer.ServerDoAddBuffer(Sprint);
        arena.Battle.Run(0.5);
        arena.Battle.Leave();
        Assert.False(IsBlurred());

        static bool IsBlurred() => CountShown(GameMain.instance!.UIRootCanvas!.Transform, "fx_buff_speed_screen") > 0;
    }

    [Fact]
    public void What_two_buffs_show_stays_until_the_second_ends()
    {
        const int Sprint = 60130001, Dizzy = 60130007;
        var battle = TestBattle.Training();
        var (figure, screen, buffs) = (battle.Player.Transform, GameMain.instance!.UIRootCanvas!.Transform, battle.Player.Buffer);
        foreach (var id in (int[])[Dizzy, Twitchy, Sprint, Blink]) buffs.ServerDoAddBuffer(id);
        buffs.useSkill();
        battle.Run(2.5);
        Assert.Equal([Twitchy, Sprint, Blink], buffs.bufferList);
        // Dizzy has left the list, yet the dazed effect is still there because Twitchy goes on.
        // One of each means that the end of one buff neither took the effect away nor left a
        // double.
        Assert.Equal((1, 1), (CountShown(figure, "fx_buff_dazed"), CountShown(screen, "fx_buff_speed_screen")));
        battle.Run(3);
        Assert.Equal((0, 0), (CountShown(figure, "fx_buff_dazed"), CountShown(screen, "fx_buff_speed_screen")));
    }

    [Fact]
    public void Who_comes_late_sees_the_scouts_bird_and_hears_the_shield()
    {
        const int Bird = 60121013, Shield = 70123456, HumSound = 151;
        var battle = TestBattle.Training();
        var (buffs, effects) = (battle.Player.Buffer, battle.Player.EffectComp);
        foreach (var id in (int[])[Shield, Bird]) buffs.ServerDoAddBuffer(id);
        buffs.useSkill();
        battle.Run(0.5);
        // Clears only the client side. The buffs themselves are not removed, so what is shown can
        // be built again from them.
        foreach (var component in (CharacterNetCompoentBase[])[effects, buffs]) component.onClientClear();
        battle.Run(0.1);
        Assert.Equal((0, false), (Scenes.FindComponents<ScoutBird>().Count, Ears.InUse.Contains(HumSound)));

        // Only the effects component starts again; it has to find the buffs already held, as no
        // new adding announces them.
        effects.onClientStart();
        battle.Run(0.5);
        Assert.Equal((1, true), (Scenes.FindComponents<ScoutBird>().Count, Ears.InUse.Contains(HumSound)));
        foreach (var id in (int[])[Shield, Bird]) buffs.ServerDoRemoveBuffer(id);
        battle.Run(0.5);
        Assert.Equal((0, false), (Scenes.FindComponents<ScoutBird>().Count, Ears.InUse.Contains(HumSound)));
    }

    [Fact]
    public void A_blink_over_an_edge_ends_on_the_ground_below()
    {
        var ground = new Playground();
        // Centred at height 0.5 and 1 high, the box has its top at 1, where he is placed, and its
        // edge 2 metres ahead.
        Playground.Box(new Vector3(0, 0.5f, 0), new Vector3(4, 1, 4));
        ground.Place(Vector3.UnitY);
        ground.Battle.Player.Buffer.ServerDoAddBuffer(Blink);
        // The wait is kept short on purpose. Falling 1 metre under ordinary gravity takes about
        // 0.45 seconds, so after 0.05 he can be on the ground only if the blink itself put him
        // there.
        HudRig.Tap(EKey.D6, thenSeconds: 0.05);
        Playground.AssertNear(new Vector3(0, 0, 8), ground.Feet, metres: 0.1f);
    }

    [Fact]
    public void An_expert_picks_up_a_frag_as_a_cluster_grenade_and_drops_it_as_a_frag()
    {
        const int Cluster = 10401002;
        var battle = TestBattle.Training();
        battle.Player.Buffer.ServerDoAddBuffer(BlastExpert);

        var grenade = battle.Give(battle.Player, HudRig.Frag, count: 1);
        Assert.Equal(Cluster, grenade.ItemId);
        Arena.Send(battle.Player, "Cmd_AbandonItem", grenade.NetId, 1);
        // The same record is read again after the drop: its ItemId changes both ways.
        Assert.Equal(HudRig.Frag, grenade.ItemId);
    }

    [Fact]
    public void Confusion_gives_its_orders_while_it_lasts_and_its_looping_sound_ends_with_it()
    {
        const int LoopingSound = 183;
        // The row is changed before the buff is given, so that the buff runs with these values.
        foreach (var cell in new[] { $"SoundId={LoopingSound}", "SoundLoop=1", "Value2_1=1|0|0" }) Assert.True(ConfigOverrides.Add($"Buff_Data.{Twitchy}.{cell}"));
        var hud = new HudRig().Armed();
        var player = hud.Player;
        List<bool> fire = [];
        List<int> rounds = [];
        List<eBaffleAct> acts = [];
        EventCenter.register(Events.CLIENT_BAFFLE_FIRE, isOn =>
        {
            fire.Add(isOn);
            // Noted at each order to fire or stop, so that rounds and fire run in step, index by
            // index.
            rounds.Add(hud.Rounds);
        });
        EventCenter.register(Events.CLIENT_BAFFLE_ACT, acts.Add);

        player.Buffer.ServerDoAddBuffer(Twitchy);
        GameWorld.Run(seconds: 0.7);
        Assert.Empty(fire);
        Assert.Contains(LoopingSound, Ears.InUse);
        // Listening is also what lets the six seconds pass; the orders checked below arrive
        // meanwhile.
        var crouching = Ears.Starts(seconds: 6).Where(static start => start.Clip == "crouch").Select(static start => start.Time).ToList();

        Assert.InRange(fire.Count(static fires => fires), 2, 5);
        Assert.False(fire[^1]);
        // Rounds must differ between orders, the last aside, and none may be spent after the last.
        // With 30, 29, 28 there are two different values before the last, which equals three
        // orders less one; 30, 30, 29 would give one and fail, as the first order fired nothing.
        Assert.Equal((30, fire.Count - 1, hud.Rounds), (rounds[0], rounds[..^1].Distinct().Count(), rounds[^1]));
        Assert.InRange(acts.Count, 1, 4);
        Assert.NotEmpty(crouching);
        Assert.Distinct(crouching);
        Assert.All(acts, static act => Assert.Equal(eBaffleAct.Squat, act));
        Assert.DoesNotContain(LoopingSound, Ears.InUse);
    }

    [Fact]
    public void Bans_take_gun_and_bandage_from_him_and_dizziness_turns_his_steps_and_his_mouse_until_they_end()
    {
        const int NumbFingers = 60130006, Dizzy = 60130007;
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, HudRig.Bandage, 2);
        hud.Hurt(50);
        foreach (var id in (int[])[NumbFingers, Dizzy, Bleeding]) hud.Player.Buffer.ServerDoAddBuffer(id);
        GameWorld.Run(seconds: 0.2);
        // Try itself takes over 1.7 seconds, so the bans have to hold for about 2 before the
        // longer wait ends them.
        Assert.Equal((false, false, -1, -1), Try());
        GameWorld.Run(seconds: 5);
        Assert.Equal((true, true, 1, 1), Try());

        (bool Draws, bool Bandages, int Way, int Turn) Try()
        {
            var yaw = hud.Player.Transform.Euler.Y;
            Input.FeedLook(new(100, 0));
            GameWorld.RunFrames(3);
            // The sign is 1 if the view follows the mouse and -1 if it turns against it; way does
            // the same for steps along the camera's view.
            var turn = Math.Sign(Maths.DeltaAngle(yaw, hud.Player.Transform.Euler.Y));
            var from = hud.Player.Transform.Position;
            HudRig.Hold(EKey.W);
            GameWorld.Run(seconds: 0.4);
            HudRig.Hold(EKey.W, isDown: false);
            var way = Math.Sign(Vector3.Dot(hud.Player.Transform.Position - from, hud.Actor.playerController!.m_FpCamera!.Transform.Forward));
            HudRig.Tap(EKey.D1, thenSeconds: 1);
            var draws = hud.Actor.m_WeaponsManger!.GetActiveWeapon() != null;
            HudRig.Tap(EKey.H, thenSeconds: 0.3);
            return (draws, hud.Player.StateComp.CheckCurSubState(ESubStateType.UseItem), way, turn);
        }
    }

    [Fact]
    public void The_dead_get_no_buff_for_their_energy()
    {
        var arena = new Arena();
        var data = arena.Blue.CharDataOwner;
        data.EneryModify(100);
        GameWorld.RunFrames(2);
        Assert.Single(arena.Blue.Buffer.bufferList);
        // Blue2 falls first, so that Blue has no mate standing when his turn comes; CheckIsDie
        // below makes sure that he is dead.
        Arena.Fell(arena.Blue2, by: arena.Red);
        Arena.Fell(arena.Blue, by: arena.Red);
        // The energy changes once more after death, which must not bring its buff back.
        data.EneryModify(-50);
        GameWorld.RunFrames(2);
        Assert.True(data.CheckIsDie());
        Assert.Empty(arena.Blue.Buffer.bufferList);
    }

    [Fact]
    public void Numb_fingers_lower_his_sights_and_leave_him_the_bat()
    {
        const int NumbFingers = 60130006;
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Arena.Bat);
        HudRig.Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Actor.IsAim);
        hud.Player.Buffer.ServerDoAddBuffer(NumbFingers);
        GameWorld.Run(seconds: 0.8);
        // The right button is still down, so the buff and not the player lowered the sights.
        Assert.Equal((false, Arena.Bat), (hud.Actor.IsAim, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId));
    }

    /// <summary>
    /// Looks at direct children only and skips hidden ones, so an effect that is switched off but
    /// kept counts as 0. Part of the name is enough.
    /// </summary>
    static int CountShown(Transform parent, string effect) => parent.Children.Count(shown => shown.SceneObject.Active && shown.Name.Contains(effect));
}
