using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Skills;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    /// <summary>Before one has to land again, at home too.</summary>
    public const int maxJumpCount = 2;
    const float LeastSecondsBetweenJumps = 0.1f;
    /// <summary>After this a jump that has found no ground goes on as a fall.</summary>
    public const float JumpSeconds = 0.8f;
    const float SomersaultSeconds = 0.4f;
    const int SomersaultKinds = 3;

    /// <summary>The row of <c>SkillRange</c> whose first value is the updraft's speed.</summary>
    const int skillId = 3001;
    const int UpdraftSound = 149;
    const float UpdraftSeconds = 1;
    const float UpdraftMostMetresPerFrame = 5;

    public bool IsJumping;
    public bool isSuperJumping;
    /// <summary>Jumps since the last landing.</summary>
    public int curJumpCount;
    public float m_VelocityY;

    JumpConfig jumps;
    double startJumpTime;
    double startSuperJumpTime;
    double startSkillUpTime;
    float m_SkillVelocityY;
    Vector3 m_JumpMotion;
    Vector3 m_FallingMotion;
    Vector3 m_SkillMotion;

    /// <summary>An updraft lifts the character.</summary>
    public bool IsUpSkilling { get; private set; }

    /// <summary>Metres a second, upward, in a jump or fall.</summary>
    public float VelocityY => m_VelocityY;

    public bool HasNoJumpLeft => curJumpCount >= maxJumpCount;

    /// <summary>Jumps, or jumps again in the air. Whoever crouches or lies stands up instead.</summary>
    public void Jump()
    {
        var isTooSoon = curJumpCount > 0 && Time.Now - startJumpTime < LeastSecondsBetweenJumps;
        if (isTooSoon || HasNoJumpLeft || isChangingState) return;
        if (RefuseBySkill(SkillOperationLimitConditionType.POST_TYPE) || IsSwimming || IsUpSkilling) return;
        if (IsLow)
        {
            ChangePoseState(eActorState.Stand);
            return;
        }

        curJumpCount++;
        IsJumping = true;
        IsGrounded = false;
        _SetFootEffectShow(false);
        startJumpTime = Time.Now;
        m_FallingMotion = Vector3.Zero;
        m_VelocityY = jumps.FirstSpeed;
        if (curJumpCount == maxJumpCount) BeginSomersault();
        OnJumpStart?.Invoke();
    }

    /// <summary>An updraft throws the character up from the ground.</summary>
    public void SkillUp()
    {
        var isTooFast = (m_Movemotion + m_JumpMotion + m_FallingMotion + alwaysDown + m_SkillMotion).Length() > UpdraftMostMetresPerFrame;
        if (IsJumping || IsUpSkilling || isTooFast || !IsGrounded || IsSwimming) return;
        if (IsLow) ChangePoseState(eActorState.Stand);
        PlaySound(UpdraftSound);
        IsUpSkilling = true;
        IsGrounded = false;
        m_SkillMotion = m_FallingMotion = Vector3.Zero;
        startSkillUpTime = Time.Now;
        m_SkillVelocityY = Configs.SkillRange.GetValueOrDefault(skillId)?.SkillValue is [var speed, ..] ? speed : 0;
    }

    void BeginSomersault()
    {
        isSuperJumping = true;
        m_VelocityY = jumps.SecondSpeed;
        startSuperJumpTime = Time.Now;
        m_AudioMono?.PlaySuperJumpAudio();
        m_Animator?.SetFloat(AnimHelper.superJumpFloatHashId, Randoms.Range(0, SomersaultKinds));
    }

    /// <summary>Something else carries him down. Where it lets go of him he is seen to fall, and not to run in the air.</summary>
    public void BeginFall()
    {
        IsGrounded = false;
        IsFalling = true;
    }

    /// <summary>Water has caught the character.</summary>
    void StopInWater()
    {
        IsFalling = IsJumping = isSuperJumping = false;
        curJumpCount = 0;
        m_VelocityY = 0;
        m_JumpMotion = Vector3.Zero;
    }

    void doJumping()
    {
        m_JumpMotion = Vector3.Zero;
        if (!IsJumping) return;
        var gravity = m_VelocityY < 0 ? jumps.FallGravity : curJumpCount == 1 ? jumps.FirstGravity : jumps.SecondGravity;
        m_JumpMotion = Transform.Up * MovementRules.Fall(ref m_VelocityY, gravity, jumps.FastestFall, Time.Delta);
        if (Time.Now - startSuperJumpTime > SomersaultSeconds) isSuperJumping = false;
        if (Time.Now - startJumpTime > JumpSeconds) EndJump();
    }

    /// <summary>A ceiling ends the rise, and ground ends the jump, also before its time.</summary>
    void EndJumpAt(ECollisionSides touched)
    {
        if ((touched & ECollisionSides.Above) != 0) m_VelocityY = MathF.Min(m_VelocityY, 0);
        if ((touched & ECollisionSides.Below) != 0) EndJump();
    }

    void EndJump()
    {
        IsJumping = false;
        _SetFootEffectShow(true);
    }

    void doFalling()
    {
        m_FallingMotion = Vector3.Zero;
        if (!IsFalling) return;
        if (IsLow)
        {
            TakePose(eActorState.Stand);
            EventCenter.targetFire(this, Events.ON_POSE_STATE_CHANGED, eActorState.Stand);
        }
        m_FallingMotion.Y = MovementRules.Fall(ref m_VelocityY, jumps.FallGravity, jumps.FastestFall, Time.Delta);
    }

    void doSkillUp()
    {
        m_SkillMotion = Vector3.Zero;
        if (!IsUpSkilling) return;
        m_SkillMotion.Y = MovementRules.Fall(ref m_SkillVelocityY, -JumpConfig.UsualGravity, JumpConfig.UsualFastestFall, Time.Delta);
        if (Time.Now - startSkillUpTime > UpdraftSeconds) IsUpSkilling = false;
    }
}
