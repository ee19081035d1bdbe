using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using FireState = Tavrin.World.ParachutingAerocraft.FireState;

namespace Tavrin.View;

// The sounds that the manager plays by itself, on events of a battle.
public sealed partial class AudioMgr
{
    static readonly Vector3 playground = new(252, 13, 927);

    // Play ids of the loops, 0 for one that is not playing.
    int m_AirPlaneGuid, m_AirshipNormalGuid, m_AirshipSpeedUpGuid;
    int AmbientSoundInt, PlaygroundAmbientInt;
    FireState lastFireState;

    /// <summary>Begins the battle's ambience anew.</summary>
    public void OnLocalPlayerReady(bool isWatching)
    {
        StopAmbience();
        AmbientSoundInt = PlayAudio(AudioConst.AmbientSound);
        PlaygroundAmbientInt = PlayAudioByVesk(AudioConst.PlaygroundAmbient, playground);
    }

    void AddBattleListeners()
    {
        listeners.Add(Events.BAG_ABANDON_CLOTHES_ITEM, (_, _, _) => PlayAudio(AudioConst.DiscardItems));
        listeners.Add(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, OnLocalStateChanged);
        listeners.Add(Events.CLIENT_AIRSHIP_FIRE_STATE_CHANGE, OnFireStateChanged);
        listeners.Add(Events.MSG_PARTICLE_COLLISION, OnParticleCollision);
        listeners.Add(Events.BAG_ABANDON_ITEM, (_, _) => PlayAudio(AudioConst.DiscardItems));
        listeners.Add(Events.CLIENT_ON_START_GAME, OnLocalPlayerReady);
    }

    void OnLocalStateChanged(EStateType state, ESubStateType subState)
    {
        switch (subState)
        {
            case ESubStateType.Airplane:
                Hold(ref m_AirPlaneGuid, AudioConst.SpacecraftBGM);
                break;
            case ESubStateType.AirshipJump:
                Release(ref m_AirPlaneGuid);
                Hold(ref m_AirshipNormalGuid, AudioConst.AircraftFlight1);
                break;
            case ESubStateType.AirshipOpen:
                break;
            default:
                StopFlight();
                break;
        }
    }

    void OnFireStateChanged(FireState state)
    {
        if (lastFireState == FireState.Over) return;
        lastFireState = state;
        switch (state)
        {
            case FireState.Normal or FireState.SpeedDown:
                Release(ref m_AirshipSpeedUpGuid);
                Hold(ref m_AirshipNormalGuid, AudioConst.AircraftFlight1);
                break;
            case FireState.SpeedUp or FireState.Falling:
                Release(ref m_AirshipNormalGuid);
                Hold(ref m_AirshipSpeedUpGuid, AudioConst.AircraftFlight2);
                break;
            case FireState.Over:
                Release(ref m_AirshipNormalGuid);
                Release(ref m_AirshipSpeedUpGuid);
                break;
        }
    }

    void OnParticleCollision(string effect, SceneObject hit, Vector3 point)
    {
        if (effect == BATTLE_EFFECT.SHELL_VFX) PlayAudioByVesk(AudioConst.BulletFall, point);
    }

    void ResetBattleSounds()
    {
        StopAmbience();
        StopFlight();
        lastFireState = FireState.Normal;
    }

    void StopAmbience()
    {
        Release(ref AmbientSoundInt);
        Release(ref PlaygroundAmbientInt);
    }

    void StopFlight()
    {
        Release(ref m_AirPlaneGuid);
        Release(ref m_AirshipNormalGuid);
        Release(ref m_AirshipSpeedUpGuid);
    }

    void Hold(ref int playId, int soundId)
    {
        if (playId == 0) playId = PlayAudio(soundId);
    }

    void Release(ref int playId)
    {
        StopAudio(playId);
        playId = 0;
    }
}
