using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;

namespace Tavrin.Skills;

/// <summary>A box that turns with its entity, given by width, depth and height: x, z, y.</summary>
public sealed class SkillBoxBounds : SkillBounds
{
    BoxBounds bounds;

    public override SkillPoolType PoolType => SkillPoolType.BoxSkill;

    protected override int SizeCount => 3;

    protected override void SetSize(ReadOnlySpan<float> numbers) => bounds.scale = new(numbers[0], numbers[2], numbers[1]);

    protected override void UpdateTransform(Vector3 centre, Quaternion rotation) => bounds = BodyBoxes.At(centre, bounds.scale, rotation);

    protected override bool IsIntersect(in BoxBounds box) => CollisionDetection.IntersectBoxBox(box, bounds);
}
