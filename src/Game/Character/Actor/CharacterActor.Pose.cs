using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    PoseChange? poseChange;

    /// <summary>The pose as the simulating client knows it. Everybody else reads <see cref="Server_PoseState"/>.</summary>
    public eActorState PoseState { get; set; }

    /// <summary>The pose as the animator shows it, on any peer.</summary>
    public eActorState Server_PoseState => m_Animator.IsAlive() ? (eActorState)m_Animator.GetInt(AnimHelper.poseStateAnimHashId) : eActorState.Stand;

    /// <summary>The body is on its way from one pose to another, and can neither jump nor take a third.</summary>
    public bool isChangingState => poseChange != null;

    /// <summary>He stands, crouches or lies there, or jumps, and can change that by himself.</summary>
    public bool IsOnLand => PoseState is eActorState.Stand or eActorState.Squat or eActorState.Prone;

    /// <summary>He is on the ground, and through with his last change of pose.</summary>
    public bool IsFreeToMove => IsGrounded && !IsFalling && !isChangingState && !IsJumping;

    /// <summary>How low he can get: in ankle-deep water or with the bow in hand nobody lies down, and in deeper water nobody crouches.</summary>
    public eActorState LowestPose => WalkOnShoalWater ? eActorState.Stand : WalkOnWater || HoldsBow ? eActorState.Squat : eActorState.Prone;

    public bool HoldsBow => m_WeaponsManger?.GetActiveWeapon()?.IsBowSpecialType() == true;

    bool IsLow => PoseState is eActorState.Squat or eActorState.Prone;

    /// <summary>Asks for a pose. Asking for the one that the character has stands it up.</summary>
    public void ChangePoseState(eActorState pose)
    {
        var isForced = PoseState is eActorState.Swimming or eActorState.Weak or eActorState.Dead || pose is eActorState.Swimming or eActorState.Weak;
        if (!isForced && !IsFreeToMove) return;

        if (pose == PoseState)
        {
            if (IsLow) TakePose(eActorState.Stand);
            EventCenter.targetFire(this, Events.ON_POSE_STATE_CHANGED, eActorState.Stand);
            return;
        }
        // Whoever goes down in such water is on all fours all the same.
        if (LowestPose == eActorState.Stand && pose is not (eActorState.Stand or eActorState.Weak)) return;

        TakePose(pose);
        EventCenter.targetFire(this, Events.ON_POSE_STATE_CHANGED, pose);
    }

    void TakePose(eActorState pose)
    {
        var settings = GameSettings.Instance.BattleSetting;
        var wasLow = IsLow;
        PoseState = pose;
        if (IsLow != wasLow) Core.SyncNetComp.Cmd_SneakyState(IsLow);
        m_Controller?.StepOffset = IsSwimming ? settings.SwimmingStepOffset : CONTROLLER_STEP_OFFSET;
        if (IsSwimming) StopInWater();
        _SetFootEffectShow(pose is not (eActorState.Prone or eActorState.Swimming or eActorState.Weak));
        poseChange = pose switch
        {
            eActorState.Stand => BeginPoseChange(StandHeight, STAND_CONTROLLER_HEIGHT),
            eActorState.Squat => BeginPoseChange(SquatHeight, SQUAT_CONTROLLER_HEIGHT),
            eActorState.Prone => BeginPoseChange(ProneHeight, PRONE_CONTROLLER_HEIGHT),
            eActorState.Swimming => BeginPoseChange(ProneHeight, settings.SwimmingWaterDepth + ControllerRadius),
            _ => null,
        };
    }

    PoseChange? BeginPoseChange(float cameraHeight, float capsuleHeight) =>
        m_AttachNode.IsAlive() && m_Controller.IsAlive() ? new PoseChange(m_AttachNode, cameraHeight, m_Controller, capsuleHeight) : null;

    /// <summary>Who lies where he can't any more gets up as soon as he is through with lying down.</summary>
    public void LeaveGround()
    {
        if (PoseState == eActorState.Prone && LowestPose != eActorState.Prone) ChangePoseState(LowestPose);
    }

    void AdvancePoseChange()
    {
        if (poseChange?.Advance(Time.Delta) == false) poseChange = null;
    }
}
