/*
 * Rebuilds the landscape in a Jitter2 world, which is only asked for rays and never stepped. The
 * constructor puts the ground's triangles on one body and gives each box its own, with the layer
 * in the body's Tag, where the ray filter reads it.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Tavrin.Engine;
using RigidBody = Jitter2.Dynamics.RigidBody;

namespace Tavrin.Bench;

/// <summary>The same landscape as static bodies of the physics library.</summary>
sealed class LibraryWorld : IDisposable
{
    readonly World world = new();
    readonly DynamicTree.RayCastFilterPre filter;

    public LibraryWorld(Mesh mesh, Landscape.Box[] boxes)
    {
        // Shifts the mask right by the layer's number and tests the lowest bit. The cast unboxes
        // Tag, so a body without a layer there would throw.
        filter = static proxy => (Landscape.Layers >> (int)(ELayer)((RigidBodyShape)proxy).RigidBody.Tag! & 1) != 0;
        world.DynamicTree.Filter = static (_, _) => false;
        var triangles = TriangleMesh.Create<Vector3>(mesh.Vertices, mesh.Triangles, ignoreDegenerated: true);
        var ground = Add(Vector3.Zero, Quaternion.Identity, ELayer.Terrain);
        // Counts the library's own triangles, since degenerate ones were left out. Preserve avoids
        // working out a mass, which a static body does not need.
        for (var i = 0; i < triangles.Indices.Length; i++) ground.AddShape(new TriangleShape(triangles, i), MassInertiaUpdateMode.Preserve);
        foreach (var box in boxes) Add(box.Center, box.Rotation, box.Layer).AddShape(new BoxShape(box.Size), MassInertiaUpdateMode.Preserve);
    }

    public bool Raycast(Vector3 origin, Vector3 direction, float length) =>
        world.DynamicTree.RayCast(origin, direction, length, filter, null, out _, out _, out _);

    public void Dispose() => world.Dispose();

    RigidBody Add(Vector3 position, Quaternion rotation, ELayer layer)
    {
        var body = world.CreateRigidBody();
        body.MotionType = MotionType.Static;
        body.SetActivationState(false);
        body.Position = position;
        body.Orientation = rotation;
        body.Tag = layer;
        return body;
    }
}
