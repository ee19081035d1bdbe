/*
 * Tests players' boxes against a ball that the base class sizes once in Init and centres on the
 * entity plus its offset before each check; rotation is ignored, as turning changes nothing.
 */
using System.Numerics;
using Tavrin.Combat;

namespace Tavrin.Skills;

/// <summary>A ball, given by its radius.</summary>
public sealed class SkillSphereBounds : SkillBounds
{
    SphereBounds bounds;

    public override SkillPoolType PoolType => SkillPoolType.SphereSkill;

    protected override int SizeCount => 1;

    protected override void SetSize(ReadOnlySpan<float> numbers) => bounds.radius = numbers[0];

    protected override void UpdateTransform(Vector3 centre, Quaternion rotation) => bounds.position = centre;

    protected override bool IsIntersect(in BoxBounds box) => CollisionDetection.IntersectBoxSphere(box, bounds);
}
