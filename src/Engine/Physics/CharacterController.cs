using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// An upright capsule that is moved by its owner: it slides along walls, climbs steps and slopes, and stays on
/// the ground. Others meet it as a collider, unless it is a trigger: then it is stopped, but stops nobody.
/// </summary>
public sealed class CharacterController : RoundCollider
{
    /// <summary>With both round ends.</summary>
    [Saved]
    public float Height
    {
        get;
        set { field = value; Change(); }
    } = 2;

    /// <summary>The steepest ground that it walks up, in degrees.</summary>
    [Saved] public float SlopeLimit { get; set; } = 45;

    /// <summary>The highest step that it climbs, in metres.</summary>
    [Saved] public float StepOffset { get; set; } = 0.3f;

    /// <summary>How far to a side the end of what blocks it may be for it to go round; 0: it stays.</summary>
    public float RoundingReach { get; set; }

    /// <summary>The side on which its player looks past it, and how far. Into a door that begins there it goes even without <see cref="RoundingReach"/>.</summary>
    public Vector3 DoorReach { get; set; }

    /// <summary>The longer of both.</summary>
    internal float FarthestEnd => MathF.Max(RoundingReach, DoorReach.Length());

    internal Rounding Rounding;

    /// <summary>It stood on something after the last move.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>What the last move came to, in metres a second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Where it stands when it is enabled again, its next move tells.</summary>
    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (IsGrounded, Velocity) = (false, Vector3.Zero);
    }

    /// <summary>Moves as far as the world lets it, and tells which sides touched. A disabled one stays.</summary>
    public ECollisionSides Move(Vector3 delta)
    {
        if (!IsRunning) return ECollisionSides.None;
        var walk = new Walk(this, delta);
        var sides = walk.Run();
        var moved = walk.Position - walk.Start;
        Transform.Position += moved;
        IsGrounded = walk.IsGrounded;
        Velocity = Time.Delta > 0 ? moved / Time.Delta : Vector3.Zero;
        return sides;
    }

    internal void GetCapsule(out Vector3 center, out Vector3 toEnd, out float radius) => Measure(out center, out toEnd, out radius);

    private protected override void Measure(out Vector3 center, out Vector3 toEnd, out float radius)
    {
        var scale = Vector3.Abs(Transform.WorldScale);
        center = Transform.TransformPoint(Center);
        radius = Radius * MathF.Max(scale.X, scale.Z);
        toEnd = new Vector3(0, MathF.Max(0, Height * scale.Y / 2 - radius), 0);
    }
}
