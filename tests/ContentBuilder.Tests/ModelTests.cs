using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class ModelTests
{
    static Mesh Build(string parts)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.model", "parts:\n" + parts);
        Assert.Equal("", folder.Build().Errors);
        return Assets.Load<Mesh>("Assets/a.model")!;
    }

    [Theory]
    [InlineData("box: [2, 4, 6]", 12, 2, 4, 6)]
    [InlineData("box: { size: [2, 4, 6], top: [1, 1] }", 12, 2, 4, 6)]
    [InlineData("wedge: [2, 4, 6]", 8, 2, 4, 6)]
    [InlineData("cylinder: { radius: 1, height: 3, sides: 4 }", 12, 1.414f, 3, 1.414f)]
    [InlineData("cone: { radius: 1, height: 3, sides: 4 }", 6, 1.414f, 3, 1.414f)]
    [InlineData("lathe: { profile: [[0, 2], [1, 1], [0, 0]], sides: 4 }", 8, 1.414f, 2, 1.414f)]
    [InlineData("scale: [-1, 1, 1]\n    box: [2, 4, 6]", 12, 2, 4, 6)]
    public void A_shape_is_closed_and_looks_outward(string shape, int triangles, float width, float height, float depth)
    {
        var mesh = Build($"  - color: brick\n    {shape}");
        Assert.Equal(triangles * 3, mesh.Triangles.Length);
        Assert.True(Vector3.Distance(new(width, height, depth), mesh.Bounds.Size) < 0.01f, $"{mesh.Bounds.Size}");
        Assert.All(mesh.Colors, c => Assert.Equal(Palette.Of("brick").ToRgba(), c));

        // All these shapes are convex, so each triangle has the middle behind it, and together they enclose a volume.
        var middle = mesh.Vertices.Aggregate(Vector3.Add) / mesh.Vertices.Length;
        foreach (var t in mesh.Triangles.Chunk(3))
        {
            var (a, b, c) = (mesh.Vertices[t[0]], mesh.Vertices[t[1]], mesh.Vertices[t[2]]);
            Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), a - middle) > 0);
        }
        var edges = mesh.Triangles.Chunk(3).SelectMany(t => new[] { (t[0], t[1]), (t[1], t[2]), (t[2], t[0]) })
            .Select(e => (mesh.Vertices[e.Item1], mesh.Vertices[e.Item2])).ToHashSet();
        Assert.All(edges, e => Assert.Contains((e.Item2, e.Item1), edges));
    }

    [Fact]
    public void Parts_have_a_place_and_can_hang_on_bones()
    {
        var mesh = Build("""
              - { box: [1, 1, 1], color: wood, at: [0, 5, 0], bone: Head }
              - { box: [1, 1, 1], color: skin, rotation: [0, 0, 45], bone: Arm }
              - { box: [1, 1, 1], color: skin, bone: Head }
            """);
        Assert.Equal(["Head", "Arm"], mesh.BoneNames);
        Assert.Equal([.. Enumerable.Repeat((byte)0, 8), .. Enumerable.Repeat((byte)1, 8), .. Enumerable.Repeat((byte)0, 8)], mesh.Bones);
        Assert.Equal(5.5f, mesh.Bounds.Max.Y);
        Assert.Equal(MathF.Sqrt(0.5f), mesh.Vertices[8..16].Max(v => v.X), 0.001f);
    }
}
