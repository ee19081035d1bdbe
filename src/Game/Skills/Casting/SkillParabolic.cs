using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>The arc of a skill that the local player aims, and a circle where it lands. One serves for one aim.</summary>
public sealed class SkillParabolic
{
    /// <summary>The upper body's state while he aims.</summary>
    public const string AimState = "Charge";
    const float m_RayRadius = 0.1f;

    CharacterActor? m_Actor;
    ThrowArc? arc;
    float m_Speed;
    Vector3 m_SendVector3, m_SendPosition;

    public void init(CharacterActor actor)
    {
        m_Actor = actor;
        arc = new ThrowArc();
    }

    public void initSpeed(float speed) => m_Speed = speed;

    /// <summary>Metres a second.</summary>
    public float getSpeed() => m_Speed;

    /// <summary>The way of the throw; it is longer than 1.</summary>
    public Vector3 getSendDir() => m_SendVector3;

    public Vector3 getSendPosition() => m_SendPosition;

    /// <summary>He swings his arm back.</summary>
    public void startTrack()
    {
        m_Actor?.m_Animator?.SetFloat(AnimHelper.chargeTypeHashId, WeaponsManger.ThrowChargeType);
        m_Actor?.m_Animator?.Play(AimState, AnimHelper.UpperLayer);
    }

    public void showTrack()
    {
        if (!m_Actor.IsAlive()) return;
        var body = m_Actor.Transform;
        m_SendPosition = ThrowRules.Origin(body.Position, (m_Actor.CharBone.GetBone(CharacterBonePartType.RightHand) ?? body).Position);
        m_SendVector3 = ThrowRules.Direction(body.Forward, body.Right, m_Actor.playerController?.CameraAngle ?? 0);
        arc?.Show(m_SendPosition, Maths.Normalize(m_SendVector3) * m_Speed, Physics.Gravity.Length(), m_RayRadius, LayerHelper.GetEnviromentLayerMask(), body);
    }

    /// <summary>He lowers his arm, and arc and circle go.</summary>
    public void clear()
    {
        if (m_Actor.IsAlive()) m_Actor.m_Animator?.Play(AnimHelper.Empty, AnimHelper.UpperLayer);
        destroy();
    }

    public void destroy() => arc?.Destroy();
}
