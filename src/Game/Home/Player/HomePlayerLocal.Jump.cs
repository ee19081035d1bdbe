using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Home;

// On the ground, in a jump, or falling. While a jump lasts, the ground does not count.
public sealed partial class HomePlayerLocal
{
    const int JumpSound = 1, SuperJumpSound = 29;
    const int SuperJumpStyles = 3;
    /// <summary>A press so soon after the last one is taken for a bounce of the button.</summary>
    const float BounceSeconds = 0.1f;
    const float SuperJumpSeconds = 0.4f;

    HomeJumpConfig jump;
    double startJumpTime, startSuperJumpTime;
    long lastCharacterIsGroundFrame;

    public bool IsGround { get; private set; } = true;
    public bool IsJump { get; private set; }
    /// <summary>In the flip of the second jump.</summary>
    public bool isSuperJump { get; private set; }
    public bool IsFalling { get; private set; }
    /// <summary>Jumps since he last stood.</summary>
    public int curJumpCount { get; private set; }
    public float m_VelocityY { get; private set; }

    void Jump()
    {
        if (curJumpCount >= CharacterActor.maxJumpCount || (curJumpCount > 0 && Time.Now - startJumpTime <= BounceSeconds)) return;
        inMotionAnim = false;
        IsGround = false;
        IsJump = true;
        curJumpCount++;
        startJumpTime = Time.Now;
        isSuperJump = curJumpCount == CharacterActor.maxJumpCount;
        m_VelocityY = isSuperJump ? jump.jumpTwoStartSpeed : jump.jumpOneStartSpeed;
        audioPlayCacheCom?.PlayAudio(isSuperJump ? SuperJumpSound : JumpSound);
        if (!isSuperJump) return;
        startSuperJumpTime = Time.Now;
        animator?.SetFloat(AnimHelper.superJumpFloatHashId, Randoms.Range(0, SuperJumpStyles));
    }

    void ReadGround()
    {
        if (IsJump)
        {
            IsGround = IsFalling = false;
            return;
        }
        if (charController is { IsGrounded: true }) lastCharacterIsGroundFrame = Time.Frame;
        // One frame without ground is a step down, and no fall.
        IsGround = Time.Frame - lastCharacterIsGroundFrame <= 1;
        IsFalling = !IsGround;
        if (IsFalling) return;
        isSuperJump = false;
        m_VelocityY = 0;
        curJumpCount = 0;
    }

    float RiseInJump()
    {
        var upPower = curJumpCount == 1 ? jump.jumpOneUpPower : jump.jumpTwoUpPower;
        var rise = Accelerate(m_VelocityY >= 0 ? upPower : jump.jumpDownPower);
        if (Time.Now - startJumpTime > CharacterActor.JumpSeconds) IsJump = false;
        if (Time.Now - startSuperJumpTime > SuperJumpSeconds) isSuperJump = false;
        return IsJump ? rise : 0;
    }

    /// <summary>Gives the metres that he rises in this frame.</summary>
    float Accelerate(float power)
    {
        var speed = m_VelocityY;
        var rise = MovementRules.Fall(ref speed, power, jump.jumpDownMaxSpeed, Time.Delta);
        m_VelocityY = speed;
        return rise;
    }
}
