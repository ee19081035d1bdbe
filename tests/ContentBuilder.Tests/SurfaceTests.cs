/*
 * Builds a prefab whose collider refers to a surface file, places it in the world and checks that
 * the values written in both files arrive in its components and in the physics.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class SurfaceTests
{
    [Fact]
    public void A_template_holds_colliders_with_their_shape_and_surface()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/rubber.surface", "bounciness: 0.9");
        folder.Write("Assets/ball.prefab", """
            object: ball
            components:
              - SphereCollider: { Center: [0, 1, 0], Radius: 0.25, Material: Assets/rubber.surface }
              - RigidBody: { Mass: 3, Freeze: Rotation }
            """);
        Assert.Equal("", folder.Build().Errors);
        var ball = Assets.Load<SceneObject>("Assets/ball.prefab")!.Instantiate(new(5, 0, 0), Quaternion.Identity);
        var sphere = ball.Get<SphereCollider>()!;
        // The surface file gives only the bounciness, so 0.6 is the friction of a surface that
        // names none.
        Assert.Equal((0.9f, 0.6f), (sphere.Material!.Bounciness, sphere.Material.Friction));
        Assert.Equal((3f, EFreeze.Rotation), (ball.Get<RigidBody>()!.Mass, ball.Get<RigidBody>()!.Freeze));
        Assert.True(Physics.Raycast(new(5, 1, -2), Vector3.UnitZ, out var hit));
        // The sphere's centre is at (5, 1, 0), the object's place plus Center, so the ray from z =
        // -2 meets it at z = -0.25, after 1.75.
        Assert.Equal(1.75f, hit.Distance, 1e-4f);
    }
}
