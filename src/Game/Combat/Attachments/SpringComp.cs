using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>
/// Sways its object about the local pose that it starts with. Rotations are Euler angles in degrees. No object of the game
/// has one: aimed guns sway by their clips.
/// </summary>
public sealed class SpringComp : CompBase
{
    const float WalkRadiansPerSecond = 6;
    const float WalkRollDegrees = 0.5f;
    const float WalkSwayMetres = 0.01f;

    public bool m_bEnable = true;
    /// <summary>How fast each kind of offset dies down, in parts a second.</summary>
    public float m_SoftBounceForce = 10;
    public float m_InstantBounceForce = 20;
    public float m_WalkBounceForce = 2;

    Vector3 m_StartLocalPos;
    Quaternion m_StartLocalRot = Quaternion.Identity;
    Vector3 m_SoftDeltaPos;
    Vector3 m_SoftDeltaRot;
    Vector3 m_InstantDeltaPos;
    Vector3 m_InstantDeltaRot;
    Vector3 m_WalkDeltaPos;
    Vector3 m_WalkDeltaRot;
    SpringMode m_CurSpringMode;

    public void SetEnable(bool enable)
    {
        m_bEnable = enable;
        if (!enable) Reset();
    }

    public void SetSpringMode(SpringMode mode) => m_CurSpringMode = mode;

    /// <summary>Goes back to the start pose at once.</summary>
    public void Reset() => Transform.SetLocal(m_StartLocalPos, m_StartLocalRot, Transform.LocalScale);

    public void AddSoftForceToPosition(Vector3 force, float strength) => m_SoftDeltaPos = Maths.Lerp(m_SoftDeltaPos, force, Time.Delta * strength);

    public void AddSoftForceToRotation(Vector3 force, float strength) => m_SoftDeltaRot = Maths.Lerp(m_SoftDeltaRot, force, Time.Delta * strength);

    public void AddInstantForceToPosition(Vector3 force) => m_InstantDeltaPos = force;

    public void AddInstantForceToRotation(Vector3 force) => m_InstantDeltaRot = force;

    /// <summary>Rolls with steps to the side, and bobs with steps forward or back.</summary>
    public void AddWalkForceToPosAndRot(Vector3 direction)
    {
        var way = Maths.Normalize(direction);
        var stride = (float)Math.Abs(Math.Sin(WalkRadiansPerSecond * Time.Now));
        var isSideways = MathF.Abs(way.X) >= 0.5f;
        var isStraight = MathF.Abs(way.Z) >= 0.5f;
        if (isSideways && !isStraight) m_WalkDeltaRot = new Vector3(0, 0, -WalkRollDegrees * way.X * stride);
        else if (isStraight && !isSideways) m_WalkDeltaPos = WalkSwayMetres * stride * way;
    }

    public void ResetWalkRecoil() => m_WalkDeltaPos = m_WalkDeltaRot = Vector3.Zero;

    protected override void OnCreated()
    {
        m_StartLocalPos = Transform.LocalPosition;
        m_StartLocalRot = Transform.LocalRotation;
    }

    protected override void OnFrame()
    {
        DieDown(ref m_SoftDeltaPos, ref m_SoftDeltaRot, m_SoftBounceForce);
        DieDown(ref m_InstantDeltaPos, ref m_InstantDeltaRot, m_InstantBounceForce);
        DieDown(ref m_WalkDeltaPos, ref m_WalkDeltaRot, m_WalkBounceForce);
        if (!m_bEnable || m_CurSpringMode != SpringMode.local) return;
        Transform.LocalPosition = m_StartLocalPos + m_SoftDeltaPos + m_InstantDeltaPos + m_WalkDeltaPos;
        Transform.LocalRotation = m_StartLocalRot * Maths.Euler(m_SoftDeltaRot + m_InstantDeltaRot + m_WalkDeltaRot);
    }

    static void DieDown(ref Vector3 position, ref Vector3 rotation, float force)
    {
        position = Maths.Lerp(position, Vector3.Zero, Time.Delta * force);
        rotation = Maths.Lerp(rotation, Vector3.Zero, Time.Delta * force);
    }
}
