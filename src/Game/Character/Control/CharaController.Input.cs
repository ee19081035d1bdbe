using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Skills;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

public sealed partial class CharaController
{
    /// <summary>A drag longer than this in one go is a swipe, and turns farther.</summary>
    public const float SwipePixels = 60;
    public const float SwipeBoost = 1.9f;
    const int CannotLieText = 291, CannotLieWithBowText = 314;
    const int CannotCrouchText = 312;
    /// <summary>For how long a key still counts that comes in the air, also in an updraft, or during a change of pose. Who jumps too early means the landing that he sees.</summary>
    const float PosePatience = 2, JumpPatience = 0.25f;

    /// <summary>Looking turns only the camera, not the character.</summary>
    public bool IsFreeView;
    /// <summary>Looking does nothing.</summary>
    public bool IsFreezeView;

    /// <summary>He looks around for a moment, and means to come back.</summary>
    public bool LooksAside { get; private set; }

    (Action Move, double Until)? awaitedMove;

    bool IsInverted => isBaffleControl && Agent is { IsLocalPlayer: true };

    /// <summary>One fixed step of the stick. Bots steer through it too.</summary>
    public void OnJoystickMove(Vector2 stick, bool isRun)
    {
        if (Agent is not { } actor || stick == Vector2.Zero || HasWon) return;
        var way = Maths.Normalize(IsInverted ? -stick : stick);
        actor.Move(way.X, way.Y, isRun);
        actor.projectleObjectTrackUpdate();
    }

    /// <summary>The stick is let go. While the sprint is locked, the character runs on.</summary>
    public void OnJoystickUp(bool isSprintLocked)
    {
        if (isSprintLocked || Agent is not { } actor) return;
        actor.ResetSpeed();
    }

    public void OnJumpHandler()
    {
        if (Agent is not { IsOnMount: false } actor || HasWon) return;
        if (Awaits(OnJumpHandler, actor.isChangingState || actor.HasNoJumpLeft, JumpPatience)) return;
        actor.Jump();
        if (actor.IsJumping) actor.LeaveAim();
    }

    void OnSquatHandler()
    {
        if (Agent is not { } actor) return;
        if (actor.LowestPose == eActorState.Stand || actor.PoseState == eActorState.Swimming || actor.IsOnMount) actor.ShowRefusal(CannotCrouchText);
        else if (!Awaits(OnSquatHandler, !actor.IsFreeToMove, PosePatience) && !actor.RefuseBySkill(SkillOperationLimitConditionType.POST_TYPE))
            TakePose(actor, actor.PoseState == eActorState.Prone ? eActorState.Stand : eActorState.Squat);
    }

    void OnProneHandler()
    {
        if (Agent is not { } actor) return;
        // He still puts his bow away.
        if (actor is { HoldsBow: true, ChangeWeapon: true } && Awaits(OnProneHandler, isTooEarly: true, PosePatience)) return;
        if (actor.LowestPose != eActorState.Prone || actor.PoseState == eActorState.Swimming || actor.IsOnMount) actor.ShowRefusal(actor.HoldsBow ? CannotLieWithBowText : CannotLieText);
        else if (!Awaits(OnProneHandler, !actor.IsFreeToMove, PosePatience) && !actor.RefuseBySkill(SkillOperationLimitConditionType.POST_TYPE)) TakePose(actor, eActorState.Prone);
    }

    /// <summary>Whether the move has to wait for the body. It comes as soon as it can, unless the player wants another one by then.</summary>
    bool Awaits(Action move, bool isTooEarly, float seconds)
    {
        awaitedMove = isTooEarly ? (move, Time.Now + seconds) : null;
        return isTooEarly;
    }

    /// <summary>He begins something that the move or the loot which he still waits for would break off.</summary>
    public void ForgetWishes()
    {
        awaitedMove = null;
        AgentProxy?.ForgetLoot();
    }

    void FollowMove()
    {
        if (awaitedMove is not var (move, until) || Agent is not { } actor) return;
        if (!actor.IsOnLand || Time.Now >= until) awaitedMove = null;
        if (!actor.IsFreeToMove || awaitedMove == null) return;
        awaitedMove = null;
        move();
    }

    void TakePose(CharacterActor actor, eActorState pose)
    {
        actor.ChangePoseState(pose);
        // A turn by nothing brings the view inside the new pose's limits.
        if (pose != eActorState.Stand) m_CamControl?.PitchArround(Transform.Position, 0);
    }

    void EventRegister()
    {
        actorListeners.Add(Events.HUD_FREE_JOYSTICK_UP, _FreeSeeJoysticUp);
        actorListeners.Add(Events.HUD_FREE_DRAY_EVENT, _FreeSeeJoysticMove);
        actorListeners.Add(Events.HUD_CONTROL_JOYSTICK_UP, OnJoystickUp);
        actorListeners.Add(Events.HUD_CONTROL_JOYSTICK_MOVE, OnJoystickMove);
        actorListeners.Add(Events.HUD_FIRE_RIGHT_MOVE, OnRotateHandler);
    }

    void OnJoystickClose(bool isOpen)
    {
        if (isOpen || Agent is not { } actor) return;
        actor.ChangePoseState(eActorState.Stand);
        actor.ResetSpeed();
    }

    void OnRotateHandler(Vector2 drag)
    {
        if (IsFreezeView || Agent is not { } actor || m_CamControl is not { } camera) return;
        EventCenter.fire(Events.MSG_GUIDE_ROTATE);
        var settings = GameSettings.Instance.SensitivitySetting;
        if (MathF.Abs(drag.X) > SwipePixels) drag.X *= SwipeBoost;
        if (IsInverted) drag = -drag;
        var sensitivity = settings.GetSensitivity(actor);
        var yaw = drag.X * settings.DragSensitivityX * sensitivity;
        var pitch = -drag.Y * settings.DragSensitivityY * sensitivity;
        if (IsFreeView)
        {
            LookAround(pitch, yaw);
            return;
        }

        camera.StopFreeView();
        if (actor.AgentState == AgentState.Draw) return;
        actor.Turnaround(yaw);
        if (!actor.IsServer && actor.Core.StateComp.CheckCurState(EStateType.ParachutingState)) EventCenter.fire(Events.UPDATE_CHARA_ROTATE, yaw);
        camera.PitchArround(actor.GetCameraFolloPoint(), pitch);
        camera.OnRotate(yaw, pitch);
    }

    void _FreeSeeJoysticMove(Vector2 drag)
    {
        LooksAside = true;
        LookAround(-drag.Y, drag.X);
    }

    void _FreeSeeJoysticUp(bool _)
    {
        LooksAside = false;
        m_CamControl?.StopFreeView();
    }

    void LookAround(float pitch, float yaw)
    {
        DropPress();
        m_CamControl?.DoFreeView(pitch, yaw);
    }

    void onAutoAiming(float helpYaw, float helpPitch)
    {
        if (Agent is not { } actor) return;
        m_CamControl?.PitchArround(actor.GetCameraFolloPoint(), helpPitch);
        actor.Turnaround(helpYaw);
    }
}
