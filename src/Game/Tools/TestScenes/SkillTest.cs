/*
 * Rebuilds three hit volumes from the objects' transforms in each frame, tests each pair of them
 * and shows the results as colours. Each object stands for one pair: the first box for both boxes,
 * the ball for the first box and ball, the second box for itself and the ball.
 */
using Tavrin.Engine;
using Tavrin.Combat;
using Tavrin.Skills;

namespace Tavrin.Tools;

/// <summary>Shows the intersection tests of the skills' hit volumes on two boxes and a ball, whose models are one metre across.</summary>
public sealed class SkillTest : Component
{
    static readonly Color hitColor = new(1, 0, 0);

    public SceneObject? box, box1, sphere;

    BoxBounds _box, _box1;
    SphereBounds _sphere;

    public void IsIntersect() { }

    protected override void OnStart()
    {
        _box = _box1 = default;
        _sphere = default;
    }

    protected override void OnFrame()
    {
        if (!box.IsAlive() || !box1.IsAlive() || !sphere.IsAlive()) return;
        _box = VolumeOf(box.Transform);
        _box1 = VolumeOf(box1.Transform);
        // Only the Y scale counts: a ball scaled to 3 has a radius of 1.5.
        _sphere = new SphereBounds(sphere.Transform.Position, sphere.Transform.LocalScale.Y / 2);
        Paint(box, CollisionDetection.IntersectBoxBox(_box, _box1));
        Paint(sphere, CollisionDetection.IntersectBoxSphere(_box, _sphere));
        Paint(box1, CollisionDetection.IntersectBoxSphere(_box1, _sphere));
    }

    /// <summary>
    /// On a model one metre across the scale is also the size, so a scale of (2, 1, 4) gives half
    /// sizes of (1, 0.5, 2).
    /// </summary>
    static BoxBounds VolumeOf(Transform box) => new(box.Position, box.LocalScale, box.LocalScale / 2, box.Rotation);

    static void Paint(SceneObject shape, bool intersects) => shape.Get<MeshRenderer>()?.Material.Color = intersects ? hitColor : Color.White;
}
