using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Home;

public sealed partial class HomePlayerLocal
{
    const int RunStepSound = 5, WalkStepSound = 9;
    const float SlowestStepSpeed = 0.1f;
    const float m_GroundCheckDistance = 0.5f;
    /// <summary>Metres a second by which he is held to the ground.</summary>
    const float GravityVal = -9.8f;
    const float ModelTurnShare = 0.2f;

    /// <summary>The stick's last direction, and the same along the body's right and forward axes.</summary>
    Vector2 movementInput;
    float moveX, moveZ;
    /// <summary>The velocity of the walk. It holds until the stick moves again, or is let go.</summary>
    Vector3 m_Movemotion;
    int m_MoveSoundID;
    /// <summary>Seconds to the next footstep, and between two.</summary>
    float m_MoveTime, m_MoveSaveTime;

    /// <summary>In metres a second. It follows the direction one step late.</summary>
    public float MoveSpeed { get; private set; } = 4;
    /// <summary>1 while the stick is moved.</summary>
    float MoveFlag { get; set; }
    EMoveDir curMoveDir { get; set; } = EMoveDir.Forward;

    /// <summary>A frame of the footsteps.</summary>
    void updateAudio()
    {
        if (!IsGround || MoveFlag == 0) return;
        if (MoveSpeed >= HomeWalkRules.RunSpeed) UseFootsteps(RunStepSound, AudioMono.m_StandRunTime);
        else if (MoveSpeed > SlowestStepSpeed) UseFootsteps(WalkStepSound, AudioMono.m_StandMoveTime);
        m_MoveTime -= Time.Delta;
        if (m_MoveTime > 0) return;
        m_MoveTime = m_MoveSaveTime;
        audioPlayCacheCom?.PlayAudio(m_MoveSoundID, rate: AudioMono.OwnStepVolume);
    }

    void UseFootsteps(int sound, float seconds)
    {
        m_MoveSoundID = sound;
        if (seconds != m_MoveSaveTime) m_MoveTime = m_MoveSaveTime = seconds;
    }

    void Walk(Vector2 delta)
    {
        var direction = Maths.Normalize(delta);
        if (direction == Vector2.Zero) return;
        MoveFlag = 1;
        inMotionAnim = false;
        movementInput = direction;
        moveX = direction.X;
        moveZ = direction.Y;

        var way = Transform.Right * moveX + Transform.Forward * moveZ;
        if (Physics.Raycast(Transform.Position, -Vector3.UnitY, out var ground, m_GroundCheckDistance, LayerHelper.GetEnviromentLayerMask()))
            way = Maths.ProjectOnPlane(way, ground.Normal);
        m_Movemotion = Maths.Normalize(way) * MoveSpeed;
        curMoveDir = HomeWalkRules.Direction(Maths.Angle(m_Movemotion, Transform.Right), moveZ);
        MoveSpeed = HomeWalkRules.Speed(curMoveDir);
        updateOnMove();
    }

    void StopWalking()
    {
        MoveFlag = 0;
        curMoveDir = EMoveDir.None;
        m_Movemotion = Vector3.Zero;
    }

    /// <param name="rise">Metres upward in this frame, by a jump or a fall.</param>
    void Move(float rise)
    {
        if (charController == null) return;
        var walked = m_Movemotion * Time.Delta;
        if (IsJump || IsFalling) m_Movemotion.Y = 0;
        else rise += GravityVal * Time.Delta;
        charController.Move(walked + Vector3.UnitY * rise);

        // Only a run turns the model; sideways and backward he keeps facing ahead.
        var yaw = curMoveDir == EMoveDir.Forward ? MathF.Atan2(movementInput.X, movementInput.Y) * Maths.ToDegrees : 0;
        avatarRoot.LocalRotation = Maths.Lerp(avatarRoot.LocalRotation, Maths.Euler(0, yaw, 0), FrameBlend.Share(ModelTurnShare, Time.Delta));
    }
}
