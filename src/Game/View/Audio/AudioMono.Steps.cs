using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.View;

// Steps, landings and swimming strokes.
public sealed partial class AudioMono
{
    /// <summary>Seconds between two steps, at home too. The gaits' clips last two of them.</summary>
    public const float m_StandMoveTime = 0.38f, m_StandRunTime = 0.3f;
    const float m_SquatMoveTime = 0.4f, m_SquatRunTime = 0.25f;
    const float m_ProneMoveTime = 0.5f, m_ProneRunTime = 0.4f;

    // Metres a second.
    const float SlowestSpeed = 0.1f, FastSwimSpeed = 2.5f;

    /// <summary>Beside an enemy's steps, which one must hear.</summary>
    public const float OwnStepVolume = 0.45f;
    const float MateStepVolume = 0.4f;

    /// <summary>How far above and below his feet the ground is looked for.</summary>
    const float GroundMetres = 0.3f;

    /// <summary>Somebody else who has not moved on for so long only seems to run: nothing is heard of him for a moment.</summary>
    const float LongestPauseSeconds = 0.3f;

    /// <summary>After a longer one, shuffles count anew.</summary>
    const float LongestRestSeconds = 1;

    // How high above the feet a hand is when its stroke is heard.
    const float SlowStrokeMetres = 0.15f, FastStrokeMetres = 1;
    /// <summary>On its way up and down a hand also moves back by less than that.</summary>
    const float TrembleMetres = 0.1f;

    /// <summary>While both hands are that high, each frame would be a stroke.</summary>
    const float ShortestStrokeSeconds = 0.45f;

    static readonly int deadState = Animator.Hash(AnimHelper.BASE_LAYER_DEAD);

    eActorState m_SaveState;
    bool m_IsJumpBoo;

    /// <summary>Seconds until the next step, and between two.</summary>
    float m_MoveTime, m_MoveSaveTime;
    int m_MoveSoundID;
    bool hasStepped;

    Vector3 lastPlace;
    double movedTime;

    FootType m_FootType;
    double nextStrokeTime;

    /// <summary>The height of the hand that was measured last; backwards, the highest or lowest since it turned.</summary>
    float m_Dis;
    bool m_BackSwimUpBoo;

    // Looked up when they are needed: the avatar brings its bones later, and new ones with new clothes.
    Transform? m_LeftHand => m_Actor.CharBone.GetBone(CharacterBonePartType.LeftHand);

    Transform? m_RightHand => m_Actor.CharBone.GetBone(CharacterBonePartType.RightHand);

    /// <summary>The sound of a step, and the seconds between two.</summary>
    static (int Sound, float Seconds) GaitOf(eActorState pose, bool runs) => (pose, runs) switch
    {
        (eActorState.Stand, true) => (AudioConst.LandSprint, m_StandRunTime),
        (eActorState.Stand, false) => (AudioConst.LandWalk, m_StandMoveTime),
        (eActorState.Squat, true) => (AudioConst.LandSprint, m_SquatRunTime),
        (eActorState.Squat, false) => (AudioConst.LandWalk, m_SquatMoveTime),
        (_, true) => (AudioConst.LandCrawl, m_ProneRunTime),
        (_, false) => (AudioConst.LandCrawl, m_ProneMoveTime),
    };

    void UpdateSteps(Animator animator)
    {
        if (animator.CurrentState(AnimHelper.BaseLayer).FullHash == deadState) return;
        var isJumping = animator.GetBool(AnimHelper.isJumpAnimHashId) || animator.GetBool(AnimHelper.superJumpHashId);
        m_IsJumpBoo |= isJumping;
        if (isJumping || animator.GetBool(AnimHelper.isFallAnimHashId))
        {
            Halt();
            return;
        }
        if (m_IsJumpBoo && animator.GetBool(AnimHelper.isGroundHashId))
        {
            m_IsJumpBoo = false;
            PlayStep(OnGround(AudioConst.LandJump));
        }

        var speed = animator.GetFloat(AnimHelper.speedAnimHashId);
        if (speed < SlowestSpeed || !(MovesOn() || m_Actor.IsLocal))
        {
            Halt();
            return;
        }
        m_SaveState = (eActorState)animator.GetInt(AnimHelper.poseStateAnimHashId);
        if (m_SaveState == eActorState.Swimming) Swim(speed, isBackward: animator.GetFloat(AnimHelper.moveZAnimHashId) < 0);
        else if (m_SaveState is eActorState.Stand or eActorState.Squat or eActorState.Prone) Step(speed, animator.GetBool(AnimHelper.runningHashId));
    }

    bool MovesOn()
    {
        var place = m_Actor.Transform.Position;
        if (Vector3.Distance(place, lastPlace) > SlowestSpeed * Time.Delta) movedTime = Time.Now;
        lastPlace = place;
        return Time.Now - movedTime < LongestPauseSeconds;
    }

    void Step(float speed, bool runs)
    {
        if (speed > SlowestSpeed)
        {
            (m_MoveSoundID, var seconds) = GaitOf(m_SaveState, runs);
            if (seconds != m_MoveSaveTime) m_MoveTime = m_MoveSaveTime = seconds;
        }
        if (m_MoveSoundID == 0) return;
        m_MoveTime -= Time.Delta;
        if (m_MoveTime > 0) return;
        // What the frame took too long counts toward the next step, or the sound would fall behind the feet.
        m_MoveTime += m_MoveSaveTime;
        PlayStep(OnGround(m_MoveSoundID));
        hasStepped = true;
    }

    /// <summary>Behind the row of each gait on land are those on wood, metal and cement.</summary>
    int OnGround(int sound)
    {
        var above = m_Actor.Transform.Position + Vector3.UnitY * GroundMetres;
        if (!Physics.Raycast(above, -Vector3.UnitY, out var ground, 2 * GroundMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false)) return sound;
        return sound + ground.SceneObject.Tag switch
        {
            ETag.Wood or ETag.Planks => 1,
            ETag.Metal => 2,
            ETag.Stone or ETag.Wall or ETag.Paving => 3,
            _ => 0,
        };
    }

    void PlayStep(int sound)
    {
        var volume = m_Actor.IsLocalPlayer ? OwnStepVolume
            : CharacterManager.CheckPlayerInTeam(m_Actor.NetId) ? MateStepVolume
            : 1;
        m_Actor.audioPlayCacheCom?.PlayAudio(sound, m_Actor.SoundTrack, parent: m_Actor.Transform, rate: volume);
    }

    /// <summary>The gait's clip will begin anew, and so does the countdown. Shuffles too short for a step still add up to one.</summary>
    void Halt()
    {
        if (hasStepped || Time.Now - movedTime > LongestRestSeconds) m_MoveTime = m_MoveSaveTime;
        hasStepped = false;
    }

    void Swim(float speed, bool isBackward)
    {
        if (m_LeftHand is not { } left || m_RightHand is not { } right) return;
        if (speed >= FastSwimSpeed && isBackward)
        {
            SwimBackward(HeightOf(left));
            return;
        }
        m_Dis = HeightOf(m_FootType == FootType.LEFT ? left : right);
        if (m_Dis < (speed < FastSwimSpeed ? SlowStrokeMetres : FastStrokeMetres) || Time.Now < nextStrokeTime) return;
        nextStrokeTime = Time.Now + ShortestStrokeSeconds;
        m_FootType = m_FootType == FootType.LEFT ? FootType.RIGHT : FootType.LEFT;
        PlayStep(AudioConst.Swimming);
    }

    /// <summary>A stroke is heard when the hand has passed its highest point.</summary>
    void SwimBackward(float handHeight)
    {
        if (handHeight > m_Dis == m_BackSwimUpBoo)
        {
            m_Dis = handHeight;
        }
        else if (MathF.Abs(handHeight - m_Dis) > TrembleMetres)
        {
            if (m_BackSwimUpBoo) PlayStep(AudioConst.Swimming);
            m_BackSwimUpBoo = !m_BackSwimUpBoo;
        }
    }

    float HeightOf(Transform hand) => hand.Position.Y - m_Actor.Transform.Position.Y;
}
