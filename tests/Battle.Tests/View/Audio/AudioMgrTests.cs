/*
 * Checks how AudioMgr hands out, reuses and frees its pooled players, and how music, distance,
 * fades and flight sounds behave. A test first calls OpenInSilence, after any ConfigOverrides it
 * needs, then plays sounds by id and keeps the play id that comes back. That id finds the player
 * again through SourceOf, while Ears.InUse gives the ids of the sounds that hold a player. Loading
 * takes frames, so game time has to run before a clip, a pitch or the playing state can be
 * checked.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.View;
using FireState = Tavrin.World.ParachutingAerocraft.FireState;

namespace Tavrin.Battle.Tests.Audio;

public sealed class AudioMgrTests
{
    const int LobbyMusic = 210, BattleMusic = 211;

    static AudioMgr Manager => AudioMgr.instance!;

    /// <summary>
    /// The lobby begins with sounds of its own. They are stopped so that Ears.InUse and the count
    /// of playing sources speak only of what the test starts.
    /// </summary>
    static void OpenInSilence()
    {
        TestBattle.OpenLobby();
        foreach (var player in Manager.PlayersInUse) Manager.StopAudio(player.m_Guid);
    }

    /// <summary>
    /// Single throws if the id has no player any more, so a sound that ended or was dropped fails
    /// here and not with a misleading value.
    /// </summary>
    static AudioSource SourceOf(int playId) => Manager.PlayersInUse.Single(player => player.m_Guid == playId).m_AudioSou!;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_sound_stopped_while_it_loads_stays_silent_also_when_its_player_is_reused(int frames)
    {
        // With 0, 1 or 2 frames in between, the stop falls on different moments of the loading.
        OpenInSilence();
        var stopped = Manager.PlayAudio(AudioConst.AmbientSound);
        GameWorld.RunFrames(frames);
        Manager.StopAudio(stopped);
        Assert.Empty(Ears.InUse);
        var next = Manager.PlayAudio(AudioConst.Seaside);
        // The old id is stopped a second time after its player may have gone to the next sound. A
        // stop that did not compare ids would silence the wrong one.
        Manager.StopAudio(stopped);
        GameWorld.Run(0.5);
        Assert.Same(Assets.Load<AudioClip>("Assets/GameAssets/Audio/AudioClips/Ambience/seaside.ogg"), SourceOf(next).Clip);
        // Counts all sources below the manager, including those of players not in use, so the
        // stopped clip cannot start unseen.
        Assert.Single(Manager.SceneObject.GetAllInChildren<AudioSource>(), static source => source.IsPlaying);
    }

    [Fact]
    public void Music_replaces_music_and_can_be_paused_and_stopped_even_while_it_loads()
    {
        OpenInSilence();
        Manager.PlayAudio(BattleMusic);
        // Comes before any frame has run, while the music is still loading; half a second later it
        // must not have started.
        Manager.StopBgAudio();
        GameWorld.Run(0.5);
        Assert.Empty(Ears.InUse);

        var playId = Manager.PlayAudio(LobbyMusic);
        GameWorld.Run(0.5);
        // New music takes over the player of the old and keeps its play id, so whoever holds the
        // id can still ask about the music.
        Assert.Equal(playId, Manager.PlayAudio(BattleMusic));
        GameWorld.Run(0.5);
        Assert.Equal([BattleMusic], Ears.InUse);
        Manager.PauseBgAudio();
        GameWorld.Run(0.5);
        // A paused track counts as not playing but is not given up: the same id plays again
        // straight after ResumeBgAudio.
        Assert.False(Manager.CheckAudioPlay(playId));
        Manager.ResumeBgAudio();
        Assert.True(Manager.CheckAudioPlay(playId));
        Manager.StopBgAudio();
        GameWorld.Run(0.5);
        Assert.False(Manager.CheckAudioPlay(playId));
    }

    [Fact]
    public void An_owner_stops_its_own_sounds_and_not_a_player_that_another_has_since()
    {
        OpenInSilence();
        var (first, second) = (Manager.GetAudioPlayCacheComFromPool(), Manager.GetAudioPlayCacheComFromPool());
        first.PlayAudio(AudioConst.FireType);
        first.PlayAudio(AudioConst.Seaside);
        GameWorld.Run(0.6);
        // A reference for the volume at full rate. The accumulate sound below must have exactly
        // half of it at rate 0.5.
        var volume = SourceOf(Manager.PlayAudio(AudioConst.FireType)).Volume;
        GameWorld.Run(0.6);

        var reused = second.PlayAudio(AudioConst.EnergySwordAccumulate, rate: 0.5f);
        // By now the short first sound is over and its player may serve the second owner.
        // Recycling must end the seaside loop, which is still the first owner's, and leave the
        // other alone.
        first.Recycle();
        // A recycled cache no longer plays anything and answers with 0.
        Assert.Equal(0, first.PlayAudio(AudioConst.Seaside));
        GameWorld.Run(0.5);
        Assert.Equal([AudioConst.EnergySwordAccumulate], Ears.InUse);
        Assert.Equal(volume / 2, SourceOf(reused).Volume);

        second.PlayAudio(AudioConst.Seaside);
        // The pool may return the cache that was just recycled. It must have forgotten its old
        // play ids, or this would stop a sound that now belongs to the second owner.
        Manager.GetAudioPlayCacheComFromPool().Recycle();
        Assert.Contains(AudioConst.Seaside, Ears.InUse);
    }

    /// <summary>
    /// At 0 s the object goes while the clip is loading, at 0.5 s while it plays.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void A_loop_whose_object_is_destroyed_frees_its_player(double afterSeconds)
    {
        OpenInSilence();
        var rider = new SceneObject("rider");
        var playId = Manager.PlayAudio(AudioConst.Zipline, parent: rider.Transform);
        GameWorld.Run(afterSeconds);
        rider.DestroyNow();
        GameWorld.Run(0.5);
        Assert.Empty(Ears.InUse);
        playId = Manager.PlayAudio(AudioConst.Zipline, parent: new SceneObject("next").Transform);
        GameWorld.Run(0.5);
        // The freed player must also work for a new owner, not just be missing from the list.
        Assert.True(Manager.CheckAudioPlay(playId));
    }

    [Fact]
    public void A_far_loop_begins_when_the_listener_comes_near_even_a_listener_made_anew()
    {
        OpenInSilence();
        var playId = Manager.PlayAudioByVesk(AudioConst.OilDrumFire, new Vector3(300, 0, 0));
        var doomed = new SceneObject("doomed");
        Manager.RefreshListener(doomed.Transform);
        GameWorld.Run(0.5);
        // Too far away to be heard, yet the request is remembered: the same id is expected to play
        // later.
        Assert.False(Manager.CheckAudioPlay(playId));
        doomed.DestroyNow();
        // Begun after the listener's object has been destroyed, so this sound starts with nobody
        // to measure the distance to.
        var begunUnheard = Manager.PlayAudioByVesk(AudioConst.OilDrumFire, new Vector3(300, 0, 0));
        GameWorld.Run(0.5);
        // Only 10 m from the two loops. Both must start now, the one that was refused for distance
        // and the one begun without a listener.
        Manager.RefreshListener(new SceneObject("walker") { Transform = { Position = new Vector3(290, 0, 0) } }.Transform);
        GameWorld.Run(0.3);
        Assert.True(Manager.CheckAudioPlay(playId) && Manager.CheckAudioPlay(begunUnheard));
        // The listener is kept 1 m above the transform it follows.
        Assert.Equal(new Vector3(290, 1, 0), AudioListener.Current!.Transform.Position);
    }

    [Fact]
    public void A_sounds_row_may_silence_it_raise_its_pitch_and_let_its_clip_go_with_the_battle()
    {
        const string path = "Assets/GameAssets/Audio/AudioClips/Ambience/seaside.ogg";
        ConfigOverrides.Add($"AudioSetting.{AudioConst.Seaside}.PitchChange=50");
        ConfigOverrides.Add($"AudioSetting.{AudioConst.Seaside}.PitchRandom=1|0");
        ConfigOverrides.Add($"AudioSetting.{AudioConst.Seaside}.MaxVolume=0");
        OpenInSilence();
        var playId = Manager.PlayAudio(AudioConst.Seaside);
        GameWorld.Run(0.5);
        // A change of 50 allows up to half as much again, hence 1.5. The lower bound lies just
        // above 1, so an unchanged pitch fails.
        Assert.InRange(SourceOf(playId).Pitch, 1.0001f, 1.5f);
        Assert.Equal(0, SourceOf(playId).Volume);

        Assert.Contains(path, ResManager.UsedAssets);
        EventCenter.fire(Events.RETURN_LOBBY);
        // The clip is let go while the event is being fired; no frame runs in between.
        Assert.DoesNotContain(path, ResManager.UsedAssets);
    }

    [Fact]
    public void What_cannot_be_played_keeps_no_player()
    {
        ConfigOverrides.Add("AudioTrack.6.Path=Assets/none.prefab");
        OpenInSilence();
        // These three calls are refused at once with 0: an id without a row, a reload sound
        // without its url, and a sound on no track.
        Assert.Equal(0, Manager.PlayAudio(9999));
        Assert.Equal(0, Manager.PlayAudio(AudioConst.Reload));
        Assert.Equal(0, Manager.PlayAudio(AudioConst.Click, StateTrackType.NONE));
        // This sound and the next are accepted but cannot load, one for the overridden track path
        // and one for its url. Their players must be given back within 0.15 s.
        Manager.PlayAudio(AudioConst.Seaside);
        Manager.PlayAudio(AudioConst.Reload, url: "Assets/none.ogg");
        GameWorld.Run(0.15);
        Assert.Empty(Ears.InUse);
        Assert.Contains(GameWorld.TakeErrors(), static error => error.Contains("获取不到9999音效配置"));
    }

    [Fact]
    public void Effects_fade_for_the_kill_cam_and_come_back_after_ten_seconds()
    {
        OpenInSilence();
        // Fixes a frame at no less than 25 ms, which explains the extra 0.05 s and the tolerance
        // in the checks of a running fade.
        Time.FrameCap = 40;
        Manager.startAudioEffect(AudioEffectType.BATTLE_FATE_OUT, 2000);
        // Half of a fade of 2000 ms down to −70 decibels. The times add up: the next checks are at
        // 9.05 s, still silent, and at 10.15 s, back at 0.
        Assert.Equal(-35, DecibelsAfter(1.05), 0.1f);
        Assert.Equal(-70, DecibelsAfter(8));
        Assert.Equal(0, DecibelsAfter(1.1));

        Manager.startAudioEffect(AudioEffectType.BATTLE_FATE_OUT, 2000);
        // The fade in replaces the fade out at once and climbs from −70, so it is at −35 halfway
        // through its 1000 ms.
        Manager.startAudioEffect(AudioEffectType.BATTLE_FATE_IN, 1000);
        Assert.Equal(-35, DecibelsAfter(0.55), 0.1f);
        // At 2.55 s the replaced fade out would have reached −70; 0 shows that it was really
        // dropped.
        Assert.Equal(0, DecibelsAfter(2));

        static float DecibelsAfter(double seconds)
        {
            GameWorld.Run(seconds);
            return Manager.m_AudioMixer!.FindBus("Effect")!.Volume;
        }
    }

    [Fact]
    public void The_sounds_of_a_flight_follow_one_another()
    {
        OpenInSilence();
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, default, ESubStateType.Airplane);
        Assert.Equal([AudioConst.SpacecraftBGM], Ears.InUse);
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, default, ESubStateType.AirshipJump);
        Assert.Equal([AudioConst.AircraftFlight1], Ears.InUse);
        Assert.Equal([AudioConst.AircraftFlight2], After(FireState.SpeedUp));
        Assert.Equal([AudioConst.AircraftFlight1], After(FireState.SpeedDown));
        Assert.Equal([AudioConst.AircraftFlight2], After(FireState.Falling));
        Assert.Empty(After(FireState.Over));
        // Once the flight is over, a late change of speed must not start the engine again. The
        // return to the lobby lifts this, as the last check shows.
        Assert.Empty(After(FireState.SpeedUp));
        EventCenter.fire(Events.RETURN_LOBBY);
        Assert.Equal([AudioConst.AircraftFlight2], After(FireState.SpeedUp));

        // No time runs here: the sound has to be exchanged while the event is fired.
        static int[] After(FireState state)
        {
            EventCenter.fire(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE, state);
            return Ears.InUse;
        }
    }
}
