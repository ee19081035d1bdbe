/*
 * Checks how places, turns and scales pass from parent to child and back, and how they survive a
 * change of parent. Angles are in degrees, and Near compares results that rounding may shift a
 * little.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public class TransformTests
{
    [Fact]
    public void A_child_follows_a_turned_parent()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Position = new(10, 0, 5);
        parent.Euler = new(0, 90, 0);
        var child = new SceneObject("child", parent.SceneObject).Transform;
        child.LocalPosition = Vector3.UnitX;
        // A yaw of 90 turns +x into -z, so the child's offset (1, 0, 0) becomes (0, 0, -1).
        Near(new(10, 0, 4), child.Position);
        // The child's place was read just before, so a remembered value must be dropped when the
        // parent moves.
        parent.Position += Vector3.UnitY;
        Near(new(10, 1, 4), child.Position);
        Near(Vector3.UnitX, parent.Forward);
        Near(Vector3.UnitX, parent.InverseTransformPoint(child.Position));
    }

    [Fact]
    public void A_child_turns_within_the_turn_of_its_parent()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Euler = new(0, 90, 0);
        var child = new SceneObject("child", parent.SceneObject).Transform;
        child.LocalEuler = new(90, 0, 0);
        // The child's own pitch comes first and turns forward to straight down, which the parent's
        // yaw leaves alone. Up goes to +z by the pitch and on to +x by the yaw.
        Near(-Vector3.UnitY, child.Forward);
        Near(Vector3.UnitX, child.Up);
        Near(Vector3.UnitY, child.InverseTransformDirection(Vector3.UnitX));

        child.Euler = new(30, 0, 0);
        Near(new(30, 0, 0), child.Euler);
    }

    /// <summary>
    /// The same turn can be written with two sets of angles. These come back unchanged because each
    /// pitch is within 90 of level; 300 counts as -60.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(300, 200, 100)]
    [InlineData(0, 359, 0)]
    public void Euler_angles_come_back(float pitch, float yaw, float roll) =>
        Near(new(pitch, yaw, roll), Maths.ToEuler(Maths.Euler(pitch, yaw, roll)));

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world_or_the_local_values()
    {
        var parent = new SceneObject("parent").Transform;
        parent.SetLocal(new(5, 0, 0), Maths.Euler(0, 90, 0), new(2));
        var child = new SceneObject("child").Transform;
        child.Position = new(1, 2, 3);
        child.SetParent(parent);
        Near(new(1, 2, 3), child.Position);
        // Below a parent of scale 2 the child keeps its world size only if its local scale becomes
        // a half.
        Near(Vector3.One, child.WorldScale);
        child.SetParent(null);
        Near(new(1, 2, 3), child.Position);
        child.SetParent(parent, keepLocal: true);
        Near(new(1, 2, 3), child.LocalPosition);
    }

    [Fact]
    public void Below_a_parent_without_a_size_nothing_becomes_infinite()
    {
        var parent = new SceneObject("parent").Transform;
        parent.LocalScale = Vector3.Zero;
        var child = new SceneObject("child").Transform;
        child.SetParent(parent);
        child.Position = new(1, 2, 3);
        // A scale of 0 cannot be divided by, so the local place becomes zero and the local scale
        // stays as it was.
        Assert.Equal(Vector3.Zero, child.LocalPosition);
        Assert.Equal(Vector3.One, child.LocalScale);
    }
}
