/*
 * Checks that destroyed ground can be collected after a body lay on it, a character walked on it
 * and a sphere was cast at it. The helper does all that and returns only a weak reference; the
 * test then runs some frames, collects and looks whether the ground is gone.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using static Tavrin.Engine.Tests.Build;

namespace Tavrin.Engine.Tests;

public class LeftoverTests
{
    [Fact]
    public void Destroyed_ground_is_not_kept_by_what_walked_lay_or_was_cast_on_it()
    {
        var ground = UseGroundAndDestroyAll();
        GameWorld.RunFrames(5);
        GC.Collect();
        Assert.False(ground.IsAlive);
    }

    /// <summary>
    /// Kept out of line, so that its locals are gone from the stack before the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference UseGroundAndDestroyAll()
    {
        var ground = Ground<TerrainCollider>(10);
        var crate = Box(new(3, 0.5f, 0), Vector3.One).SceneObject.Add<RigidBody>();
        var walker = At<CharacterController>(new(0, 1, 0));
        GameWorld.RunFrames(5);
        walker.Move(-Vector3.UnitY);
        Assert.True(walker.IsGrounded);
        Assert.True(Physics.SphereCast(new(-3, 2, 0), 0.5f, -Vector3.UnitY, out _));
        // The ground goes first, while the crate and the walker still exist.
        foreach (var used in new Component[] { ground, crate, walker }) used.SceneObject.DestroyNow();
        return new WeakReference(ground);
    }
}
