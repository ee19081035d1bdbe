using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Skills;
using Tavrin.World;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    // The ways that bots find are built for these, too.
    public const float STAND_CONTROLLER_HEIGHT = 1.8f;
    public const float CONTROLLER_STEP_OFFSET = 0.5f;
    public const float ControllerRadius = 0.5f;
    public const float SlopeDegrees = 55;

    const float SQUAT_CONTROLLER_HEIGHT = 1.6f;
    const float PRONE_CONTROLLER_HEIGHT = 1.0f;
    /// <summary>Presses a walker to the ground, in metres a second: what a fall has reached once the capsule is round an edge.</summary>
    const float PressDownSpeed = 4;
    /// <summary>Ground this near below the feet still carries.</summary>
    const float NearGroundMetres = 0.2f;
    const float m_GroundCheckDistance = 0.5f;
    /// <summary>How fast a swimmer sinks or rises to his depth. A plunge would else skip more than a metre.</summary>
    const float FloatSpeed = 6;
    const float StandstillSpeed = 0.1f;
    /// <summary>Who runs passes a post, a door frame or a wall's end that is this near beside him. Who walks may want its cover.</summary>
    const float RunnersReach = 1.1f;
    /// <summary>From his middle to where his whole body fits through a door whose left edge is under his crosshair.</summary>
    const float DoorReach = 1.3f;
    const float SmoothTurnRate = 15;

    public bool IsGrounded = true;
    public bool IsFalling;
    /// <summary>He wades, but need not swim yet.</summary>
    public bool WalkOnShoalWater;
    /// <summary>His feet are in water, however shallow.</summary>
    public bool WalkOnWater;
    /// <summary>A blast has thrown the character to the ground.</summary>
    public bool IsRepelledGround;
    public bool IsOnRoller;
    public bool IsOnCableway;
    public bool IsOnMount;
    public bool Running;
    public float MoveSpeed;
    public float moveX;
    public float moveZ;
    /// <summary>The height at which the feet are held while swimming; the lowest float for none.</summary>
    public float swimmingPosY = float.MinValue;

    readonly List<ForceMotion> forceMotionList = [];
    Vector2 movementInput;
    Vector3 m_Movemotion;
    Vector3 alwaysDown;
    Vector3 m_GroundNormal;
    int lastCharacterIsGroundFrame;
    Rush? rush;

    /// <summary>Only the local player and bots have one.</summary>
    public CharacterController? m_Controller { get; private set; }

    /// <inheritdoc cref="m_Controller"/>
    public CharacterController? Controller => m_Controller;

    /// <summary>Jumping, falling or lifted by a skill.</summary>
    public bool IsOnSky { get; private set; }

    /// <summary>What the weapon in hand and slowing effects leave of the speed.</summary>
    float moveRate { get; set; } = 1;

    public bool IsStandingStill => MoveSpeed <= StandstillSpeed;

    bool IsOnRide => IsOnRoller || IsOnCableway;

    bool IsSwimming => PoseState == eActorState.Swimming;

    WeaponBase? RigWeapon => playerController?.m_Weapon;

    /// <summary>One fixed step of stick input, x to the right and z ahead. The character goes on so until <see cref="ResetSpeed"/>.</summary>
    public void Move(float x, float z, bool isRun)
    {
        if (RefuseBySkill(SkillOperationLimitConditionType.MOVE_TYPE)) return;
        if (m_Controller is not { Enabled: true } || !CanMove(AgentState) || IsOnRide) return;
        var weaponIsBusy = RigWeapon?.CanSprint() == false;
        if (PoseState == eActorState.Prone && (weaponIsBusy || IsReloading(AgentState))) return;
        if (IsOnMount || Died)
        {
            if (!IsStandingStill) ResetSpeed();
            return;
        }

        movementInput = new Vector2(x, z);
        m_Movemotion = Transform.Right * x + Transform.Forward * z;
        moveX = x;
        moveZ = z;
        Running = isRun && !IsAim && !(IsRealPlayer && weaponIsBusy) && CanSprint(AgentState);
        MoveSpeed = getCurAllowedSpeed(Running);
        if (IsAim && RigWeapon != null) MoveSpeed *= RigWeapon.WeaponData.Gun.AimMoveAdditive;

        var facesItsWay = Running && AgentState != AgentState.Charge;
        TurnModelTo(facesItsWay ? Maths.Euler(0, MovementRules.Yaw(movementInput), 0) : Quaternion.Identity);
        Core.SyncNetComp.CallChangeMoveState(true, modelTarget);
        PlayMoveAnimation();
        OnMoved?.Invoke();
    }

    /// <summary>Stops walking.</summary>
    public void ResetSpeed()
    {
        Core.SyncNetComp.CallChangeMoveState(false, Quaternion.Identity);
        Running = false;
        MoveSpeed = 0;
        m_Movemotion = Vector3.Zero;
        TurnModelTo(Quaternion.Identity);
        if (IsRealPlayer) StopAimWalkAnimation();
    }

    /// <summary>Turns to the right by so many degrees. A ride takes the turn for itself.</summary>
    public void Turnaround(float angle)
    {
        if (IsOnRide) EventCenter.fire(Events.CHARA_ROTATE_Y, angle);
        else Transform.LocalRotation = Maths.Normalize(Transform.LocalRotation * Maths.AngleAxis(angle, Vector3.UnitY));
    }

    /// <summary>Makes one frame's share of a turn.</summary>
    public void TurnaroundSmooth(float angle)
    {
        var target = Maths.Euler(Transform.LocalEuler + new Vector3(0, angle, 0));
        Transform.LocalRotation = Maths.Slerp(Transform.LocalRotation, target, Time.Delta * SmoothTurnRate);
    }

    public void AddForceMotion(ForceMotion push) => forceMotionList.Add(push);

    /// <summary>Gives the capsule back the size and centre of somebody who stands.</summary>
    public void ResetController()
    {
        if (m_Controller == null) return;
        m_Controller.Center = new Vector3(0, STAND_CONTROLLER_HEIGHT / 2, 0);
        m_Controller.Radius = ControllerRadius;
        m_Controller.Height = STAND_CONTROLLER_HEIGHT;
    }

    /// <summary>Whether a running skill forbids this kind of action.</summary>
    public bool IsForbiddenBySkill(SkillOperationLimitConditionType kind) => Core.GetNetComponent<SkillRoleSyncComp>()?.clientGetOpenrationLimitDicByType(kind) == true;

    /// <summary><inheritdoc cref="IsForbiddenBySkill"/> If it does, the local player is told.</summary>
    public bool RefuseBySkill(SkillOperationLimitConditionType kind)
    {
        const int SkillForbidsText = 1200;
        if (!IsForbiddenBySkill(kind)) return false;
        ShowRefusal(SkillForbidsText);
        return true;
    }

    /// <summary>Tells the local player why he cannot do something, by a row of <c>DescTxt</c>. A bot is told nothing.</summary>
    public void ShowRefusal(int textId)
    {
        if (IsLocalPlayer) LuaHelper.ShowFlowText(textId);
    }

    void AddController()
    {
        m_Controller = SceneObject.GetOrAdd<CharacterController>();
        m_Controller.SlopeLimit = SlopeDegrees;
        m_Controller.StepOffset = CONTROLLER_STEP_OFFSET;
        ResetController();
        IngoreActorCollision(m_Controller);
    }

    /// <summary>Characters walk through each other.</summary>
    static void IngoreActorCollision(CharacterController own)
    {
        if (CharacterManager.GetVisibleCharactersClient() is not { } characters) return;
        foreach (var other in characters.Values)
            if (other.IsAlive() && other.Actor.m_Controller is { } theirs && theirs != own) Physics.Ignore(own, theirs);
    }

    float getCurAllowedSpeed(bool isRun)
    {
        var data = Core.CharDataOwner;
        moveRate = 1;
        if (PoseState == eActorState.Weak) return data.WeakMoveSpeed;
        var speed = PoseState switch
        {
            eActorState.Stand when WalkOnShoalWater => isRun ? data.WaterRunSpeed : data.WaterMoveSpeed,
            eActorState.Swimming => isRun ? data.SwimmingRunSpeed : data.SwimmingMoveSpeed,
            eActorState.Stand when isRun => data.StandRunSpeed,
            eActorState.Squat when isRun => data.SquatRunSpeed,
            eActorState.Prone when isRun => data.ProneRunSpeed,
            eActorState.Stand or eActorState.Squat or eActorState.Prone => data.GetMoveSpeed(PoseState, MovementRules.Direction(movementInput)),
            _ => 0,
        };
        if (m_WeaponsManger is { CurWeaponType: not CurWeaponType.Riot } && RigWeapon != null) moveRate = RigWeapon.GetRate(isRun);
        moveRate = MathF.Max(0, moveRate - data.SpeedReduceFactor);
        return speed * moveRate;
    }

    void calculateMotionParam()
    {
        if (m_Controller is not { Enabled: true }) return;
        if (IsJumping)
        {
            IsGrounded = IsFalling = false;
            return;
        }

        IsGrounded = checkCharacterControllerIsGround(m_Controller) || IsCarried();
        if (!IsGrounded)
        {
            IsFalling = !IsSwimming && !IsOnRide && !IsOnMount && !IsUpSkilling;
            // A fall goes on as the body was sinking. From rest it would hang in the air just below the edge.
            if (IsFalling && m_VelocityY == 0) m_VelocityY = Math.Clamp(m_Controller.Velocity.Y, -PressDownSpeed, 0);
            return;
        }
        IsFalling = isSuperJumping = false;
        curJumpCount = 0;
        m_VelocityY = 0;
        m_JumpMotion = m_FallingMotion = m_SkillMotion = Vector3.Zero;
    }

    /// <summary>One frame without ground is forgiven.</summary>
    bool checkCharacterControllerIsGround(CharacterController controller)
    {
        if (controller.IsGrounded) lastCharacterIsGroundFrame = Time.Frame;
        return Time.Frame - lastCharacterIsGroundFrame < 2;
    }

    bool IsCarried() => AgentState == AgentState.Repelled
        ? IsRepelledGround
        : IsOnRide || AgentState == AgentState.Burst || FindGround(NearGroundMetres, out _);

    bool FindGround(float metres, out RayHit ground) =>
        Physics.Raycast(Transform.Position, -Vector3.UnitY, out ground, metres, LayerHelper.GetEnviromentLayerMask(), triggers: false);

    void checkGroundNormal()
    {
        if (!IsJumping) m_GroundNormal = FindGround(m_GroundCheckDistance, out var ground) ? ground.Normal : Vector3.Zero;
    }

    Vector3 AlongGround(Vector3 way) => m_GroundNormal == Vector3.Zero ? way : Maths.ProjectOnPlane(way, m_GroundNormal);

    /// <summary>The energy sword's rush. At its end the server hurts what stands ahead.</summary>
    void doBurst()
    {
        if (!IsRealPlayer || m_Controller == null) return;
        rush ??= new Rush(this, m_Controller);
        m_Movemotion = AlongGround(Transform.Forward);
        moveX = 0;
        moveZ = 1;
        if (rush.Advance(m_Movemotion)) return;
        rush = null;
        AgentState = AgentState.Idle;
        Core.SyncNetComp.Cmd_BurstDamage();
    }

    void applyMotion()
    {
        if (m_Controller is not { Enabled: true }) return;
        m_Movemotion = Maths.Normalize(AlongGround(m_Movemotion)) * MoveSpeed * Time.Delta;
        var isOffGround = IsSwimming || IsFalling || IsJumping || IsOnRide || IsUpSkilling;
        alwaysDown.Y = isOffGround ? 0 : -PressDownSpeed * Time.Delta;

        m_Controller.RoundingReach = Running ? RunnersReach : 0;
        // The camera looks past his right side, so he stands before the left post of a door that is under his crosshair.
        m_Controller.DoorReach = IsLocalPlayer && moveZ > 0 && moveX == 0 ? Transform.Right * DoorReach : Vector3.Zero;
        // The controller climbs slopes by itself. A move upward would lift it off them.
        var walk = m_Movemotion with { Y = isOffGround ? 0 : MathF.Min(m_Movemotion.Y, 0) };
        var total = walk + m_JumpMotion + m_FallingMotion + alwaysDown + m_SkillMotion;
        var touched = m_Controller.Move(Core.CharDataOwner.disableMove ? new Vector3(0, total.Y, 0) : total);
        if (IsLocalPlayer && MatchRules.IsSurvival && IslandSize.Keep(Transform.Position) is var kept && kept != Transform.Position) Transform.Position = kept;
        if (IsJumping) EndJumpAt(touched);
        updateIsOnSky();
    }

    void updateIsOnSky()
    {
        var isOnSky = IsJumping || IsFalling || IsUpSkilling;
        if (isOnSky == IsOnSky) return;
        IsOnSky = isOnSky;
        Core.CharDataOwner.Cmd_changeOnSkyState(isOnSky);
    }

    void keepVertical()
    {
        if (!IsSwimming || swimmingPosY == float.MinValue) return;
        var most = FloatSpeed * Time.Delta;
        m_Controller?.Move(Vector3.UnitY * Math.Clamp(swimmingPosY - Transform.Position.Y, -most, most));
    }

    void applyForceMotion()
    {
        for (var i = forceMotionList.Count - 1; i >= 0; i--)
        {
            var push = forceMotionList[i];
            if (push.Time > 0) m_Controller?.Move(push.Delta * MathF.Min(push.Time, Time.Delta));
            push.Time -= Time.Delta;
            if (push.Time <= 0) forceMotionList.RemoveAt(i);
        }
    }
}
