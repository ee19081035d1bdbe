using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Audio;

/// <summary>What comes out of the mixer with the shipped sounds.</summary>
public sealed class HearingTests : IDisposable
{
    readonly Ears ears = new();

    static AudioMgr Manager => AudioMgr.instance!;

    public void Dispose() => ears.Dispose();

    static Playground InSilence()
    {
        var ground = new Playground();
        EventCenter.fire(Events.RETURN_LOBBY);
        return ground;
    }

    Recording Shot(Vector3 from, int guns = 1)
    {
        var gun = new SceneObject("gun") { Transform = { Position = Playground.InWorld(from) } };
        for (var i = 0; i < guns; i++) Manager.PlayAudio(AudioConst.FireSound_101, StateTrackType.OUT_OTHER, "fire_rifle.ogg", parent: gun.Transform);
        return ears.Listen(1.2);
    }

    [Fact]
    public void A_shot_is_heard_from_its_side_and_distance()
    {
        InSilence();
        var near = Shot(new(-15, 1, 0));
        var far = Shot(new(-90, 1, 0));
        Assert.True(near.Left > 10 * near.Right);
        Assert.InRange(far.Left / near.Left, 0.01f, 0.05f);
        Assert.Equal(0, Shot(new(-190, 1, 0)).Peak);
        Assert.Empty(Ears.InUse);
    }

    [Fact]
    public void No_gun_beside_one_is_louder_than_ones_own()
    {
        InSilence();
        Manager.PlayAudio(AudioConst.FireSound_101, url: "fire_rifle.ogg");
        var own = ears.Listen(1);
        Assert.InRange(Shot(new(0, 1, 2)).Left / own.Left, 0.1f, 1);
    }

    [Fact]
    public void An_enemys_steps_are_louder_than_a_mates_and_end_at_45_metres()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        battle.Begin();
        EventCenter.fire(Events.RETURN_LOBBY);
        Assert.InRange(Steps(mate, 8) / Steps(enemy, 8), 0.05f, 0.4f);
        Assert.True(Steps(enemy, 40) > 0);
        Assert.Equal(0, Steps(enemy, 46));

        float Steps(CharacterNetCore walker, float metres)
        {
            battle.Place(walker, battle.Player.Transform.Position + Vector3.UnitZ * metres);
            ears.Listen(1);
            var energy = 0f;
            for (var step = 0; step < 8; step++)
            {
                walker.Actor.m_Animator!.SetBool(AnimHelper.isJumpAnimHashId, true);
                GameWorld.RunFrames(1);
                walker.Actor.m_Animator!.SetBool(AnimHelper.isJumpAnimHashId, false);
                walker.Actor.m_Animator!.SetBool(AnimHelper.isGroundHashId, true);
                var heard = ears.Listen(0.5);
                energy += heard.Left + heard.Right;
            }
            return energy;
        }
    }

    [Fact]
    public void Ten_guns_at_once_do_not_clip()
    {
        InSilence();
        var volley = Shot(new(3, 1, 0), guns: 10);
        Assert.InRange(volley.Peak, 0.9f, 0.96f);
        Assert.InRange(volley.Samples.Count(static sample => MathF.Abs(sample) > 0.93f), 1, 100);
    }

    [Fact]
    public void A_near_blast_dulls_the_ears_until_ten_seconds_after_the_last_or_the_battle_ends()
    {
        var ground = InSilence();
        var ahead = new Vector3(0, 1, 10);
        var sharp = Shot(ahead).Brightness;
        for (var blast = 0; blast < 2; blast++)
        {
            Blast();
            ears.Listen(0.2);
            Assert.True(Shot(ahead).Brightness < sharp / 3);
            ears.Listen(4);
        }
        ears.Listen(5.2);
        Assert.InRange(Shot(ahead).Brightness / sharp, 0.6f, 1.6f);
        Assert.False(AudioListener.Current!.Get<AudioLowPass>()!.Enabled);

        Blast();
        ears.Listen(0.2);
        ground.Battle.Leave();
        Assert.False(AudioListener.Current!.Get<AudioLowPass>()!.Enabled);

        void Blast() => ground.Battle.Player.CharDataOwner.TakeDamageByOther(1, BattleDamageType.GrenadeDamege, ground.Actor.NetId, HudRig.Frag, DamagePart.Body);
    }

    [Theory]
    [InlineData(701, 0.5f, 0.5f, 0.5f)]
    [InlineData(702, 0.5f, 1, 1)]
    [InlineData(703, 1, 0.5f, 1)]
    [InlineData(704, 1, 1, 0.5f)]
    public void A_setting_turns_its_own_sounds_down(int setting, float music, float buttons, float effects)
    {
        const int LobbyMusic = 210;
        InSilence();
        var world = Manager.m_AudioMixer!.FindBus("World")!;
        var (before, gain) = (Peaks(), world.Gain);
        GameSettings.Instance.AudioSetting.updateVoice(setting, GameSettingOf(setting) / 2, isOpen: true);
        Assert.Equal(effects, world.Gain / gain, tolerance: 0.01f);
        Assert.Equal([music, buttons, effects], Peaks().Zip(before, static (now, then) => MathF.Round(now / then, 1)));

        float[] Peaks() => Array.ConvertAll([LobbyMusic, AudioConst.Click, AudioConst.TakeGun], (int sound) =>
        {
            var playId = Manager.PlayAudio(sound);
            var peak = ears.Listen(0.4).Peak;
            Manager.StopAudio(playId);
            ears.Listen(0.1);
            return peak;
        });

        static float GameSettingOf(int id) => id switch
        {
            701 => Manager.m_MainVolume,
            702 => Manager.m_BgmAudioVolume,
            703 => Manager.m_UIVolume,
            _ => Manager.m_EffectAudioVolume,
        };
    }

    [Fact]
    public void The_target_at_100_metres_rings_over_the_gun_that_hit_it()
    {
        var battle = TestBattle.Training();
        var target = Scenes.FindObject("Targets/100m")!.GetInChildren<Target>()!.Transform.Position + Vector3.UnitY;
        battle.Place(battle.Player, target with { Y = 0, Z = target.Z - 100 });
        battle.Give(battle.Player, Playground.Rifle);
        ears.Listen(3);
        var miss = FireAt(target + Vector3.UnitY * 30);
        var hit = FireAt(target);
        Assert.True(miss > 100 && hit > 1.2f * miss, $"{hit} beside {miss}");

        float FireAt(Vector3 point)
        {
            battle.Shoot(battle.Player, Playground.Rifle, point, range: 200);
            battle.Player.SyncNetComp.Cmd_FireEffect(2);
            return ears.Listen(1).Left;
        }
    }

    [Theory]
    [InlineData(ETag.Wood, AudioConst.HitTheWood)]
    [InlineData(ETag.Metal, AudioConst.HitTheMetal)]
    [InlineData(ETag.Stone, AudioConst.HitTheCement)]
    [InlineData(ETag.Planks, AudioConst.HitTheWood, ELayer.Terrain)]
    [InlineData(ETag.Paving, AudioConst.HitTheCement, ELayer.Terrain)]
    [InlineData(ETag.Untagged, AudioConst.HitTheLand)]
    [InlineData(ETag.Untagged, AudioConst.HitTheWater, ELayer.Water)]
    public void A_bullet_sounds_like_what_it_strikes(string tag, int sound, ELayer layer = ELayer.Default)
    {
        var ground = InSilence();
        ground.Arm(Playground.Rifle);
        var wall = Playground.Box(new Vector3(0, 1, 10), new Vector3(4, 4, 0.2f));
        (wall.Tag, wall.Layer) = (tag, layer);
        ground.Battle.Shoot(ground.Battle.Player, Playground.Rifle, wall.Transform.Position, range: 200);
        Assert.Contains(sound, Ears.InUse);
    }

    [Fact]
    public void After_a_battle_only_the_lobby_music_plays()
    {
        var battle = TestBattle.Training();
        Manager.PlayAudio(AudioConst.shieldLoop, parent: battle.Player.Transform);
        Assert.True(ears.Listen(0.5).Peak > 0.01f);
        Assert.DoesNotContain(Manager.PlayersInUse, static player => player is { VolumeType: AudioVolumeType.BGM, m_AudioSou.IsPlaying: true });
        battle.Leave();
        Assert.True(ears.Listen(1).Peak > 0.05f);
        Assert.Equal(AudioVolumeType.BGM, Assert.Single(Manager.PlayersInUse).VolumeType);
    }
}
