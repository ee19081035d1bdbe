using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Skills;

/// <summary>The arc of a skill that the local player aims, and a circle where it lands. One serves for one aim.</summary>
public sealed class SkillParabolic
{
    /// <summary>The upper body's state while he aims.</summary>
    public const string AimState = "Charge";
    /// <summary>Seconds between two points of the arc.</summary>
    const float m_Interval = 0.05f;
    const int m_MaxCount = 60;
    /// <summary>One cast covers this many steps of the arc.</summary>
    const int m_RayChecker = 3;
    const float m_RayRadius = 0.1f;
    const float WarningLiftMetres = 0.05f;
    /// <summary>A skill flies far, and its circle is seen at a flat angle.</summary>
    const float WarningScale = 2.5f;

    readonly Vector3[] m_TrajectoryPoints = new Vector3[m_MaxCount + 1];
    CharacterActor? m_Actor;
    LineRenderer? m_LineRenderer;
    SceneObject? m_CircleWarning;
    float m_Speed;
    Vector3 m_SendVector3, m_SendPosition;

    /// <summary>Where an arc first meets ground or wall. Its last stretch is not tested.</summary>
    /// <returns>How many of its points lie before that.</returns>
    public static int FindLanding(ReadOnlySpan<Vector3> arc, out Vector3 end, out Vector3 normal)
    {
        for (var last = m_RayChecker; last < arc.Length - 1; last += m_RayChecker)
        {
            var start = arc[last - m_RayChecker];
            var metres = Vector3.Distance(start, arc[last]);
            if (!Physics.SphereCast(start, m_RayRadius, (arc[last] - start) / metres, out var hit, metres, LayerHelper.GetEnviromentLayerMask())) continue;
            var count = last - m_RayChecker + (int)MathF.Ceiling(hit.Distance / (metres / m_RayChecker));
            if (count == 0) continue;
            end = hit.Point;
            normal = hit.Normal;
            return count;
        }
        end = arc[^1];
        normal = Vector3.UnitY;
        return arc.Length - 1;
    }

    public void init(CharacterActor actor)
    {
        m_Actor = actor;
        var red = new Color(1, 0, 0);
        m_LineRenderer = new SceneObject("SkillArc").Add<LineRenderer>();
        m_LineRenderer.SharedMaterial = new Material(Shaders.Ui);
        m_LineRenderer.StartWidth = 0.02f;
        m_LineRenderer.EndWidth = 0.1f;
        m_LineRenderer.StartColor = red.WithAlpha(200 / 255f);
        m_LineRenderer.EndColor = red;
        m_LineRenderer.CapVertices = 8;
        m_CircleWarning = ResHelper.LoadGameObject(GrenadeTrack.MarkerPath);
        m_CircleWarning?.Transform.LocalScale = new(WarningScale);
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
        if (!m_Actor.IsAlive() || !m_LineRenderer.IsAlive()) return;
        var body = m_Actor.Transform;
        m_SendPosition = (m_Actor.CharBone.GetBone(CharacterBonePartType.RightHand) ?? body).Position;
        m_SendVector3 = ThrowRules.Direction(body.Forward, body.Right, m_Actor.playerController?.CameraAngle ?? 0);
        var velocity = Maths.Normalize(m_SendVector3) * m_Speed;
        var gravity = Physics.Gravity.Length();
        for (var i = 0; i <= m_MaxCount; i++) m_TrajectoryPoints[i] = ThrowRules.PositionAfter(i * m_Interval, m_SendPosition, velocity, gravity);

        var count = FindLanding(m_TrajectoryPoints, out var end, out var normal);
        m_LineRenderer.SetPoints(m_TrajectoryPoints.AsSpan(0, count));
        m_CircleWarning?.Transform.SetPositionAndRotation(end + normal * WarningLiftMetres, Maths.FromTo(Vector3.UnitY, normal));
    }

    /// <summary>He lowers his arm, and arc and circle go.</summary>
    public void clear()
    {
        if (m_Actor.IsAlive()) m_Actor.m_Animator?.Play(AnimHelper.Empty, AnimHelper.UpperLayer);
        destroy();
    }

    public void destroy()
    {
        if (m_LineRenderer.IsAlive()) m_LineRenderer.SceneObject.Destroy();
        CommonExtension.Destroy(m_CircleWarning);
    }
}
