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
        Assets.Unload("Assets/a.model");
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
    [InlineData("ball: { radius: 1, sides: 4 }", 8, 1.414f, 2, 1.414f)]
    [InlineData("loft: [[0, 2, 4], [3, 1, 1]]", 28, 2, 3, 4)]
    [InlineData("round: 0\n    along: z\n    loft: [[3, 2, 4], [0, 0, 0]]", 6, 2, 4, 3)]
    [InlineData("width: 1\n    outline: [[0, 0], [0, 2], [3, 0]]", 8, 1, 2, 3)]
    [InlineData("width: 1\n    bevel: 0.1\n    along: z\n    outline: [[0, 0], [3, 0], [3, 2], [0, 2]]", 28, 3, 2, 1)]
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

    [Fact]
    public void A_wall_and_a_hollow_outline_enclose_what_they_should()
    {
        var wall = Build("  - { wall: { size: [8, 3, 0.5], openings: [[-2, 0, 2, 2.5], [2, 1, 2, 1], [2.5, 2.2, 1, 0.5]] }, color: stone, at: [5, 5, 5] }");
        Assert.Equal((8 * 3 - 5 - 2 - 0.5f) * 0.5f, VolumeOf(wall), 0.01f);
        var trough = Build("  - { outline: [[0, 0], [3, 0], [3, 2], [2, 2], [2, 1], [1, 1], [1, 2], [0, 2]], width: 2, color: stone, at: [5, 5, 5] }");
        Assert.Equal(10, VolumeOf(trough), 0.01f);
        // The lids cover the outline and not its hollow.
        Assert.Equal(2 * 5 + 2 * 12, FacesOf(trough).Sum(static f => Vector3.Cross(f.B - f.A, f.C - f.A).Length()) / 2, 0.01f);

        static float VolumeOf(Mesh mesh) => FacesOf(mesh).Sum(static f => Vector3.Dot(f.A, Vector3.Cross(f.B, f.C))) / 6;

        static IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> FacesOf(Mesh mesh) =>
            mesh.Triangles.Chunk(3).Select(t => (mesh.Vertices[t[0]], mesh.Vertices[t[1]], mesh.Vertices[t[2]]));
    }

    [Fact]
    public void A_used_model_is_recoloured_repeated_and_mirrored_onto_the_other_bone()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/stripe.model", "parts: [{ loft: [[0, 1, 1], [1, 1, 1, snow], [2, 1, 1]], color: wood }]");
        folder.Write("Assets/a.model", """
            recolor: { rose: amber }
            parts:
              - { use: Assets/stripe.model, recolor: { wood: rose }, bone: B L Leg, at: [-3, 0, 0], mirror: true, repeat: { count: 2, step: [0, 0, 5] } }
            """);
        Assert.Equal("", folder.Build().Errors);
        var mesh = Assets.Load<Mesh>("Assets/a.model")!;
        Assert.Equal(["B L Leg", "B R Leg"], mesh.BoneNames);
        Assert.Equal(new Bounds(new(-3.5f, 0, -0.5f), new(3.5f, 2, 5.5f)), mesh.Bounds);
        Assert.Equal(mesh.Vertices.Select(static v => v.X < 0 ? 0 : 1), mesh.Bones.Select(static b => (int)b));
        Assert.Equal([Palette.Of("amber").ToRgba(), Palette.Of("snow").ToRgba()], mesh.Colors.Distinct());
    }

    [Fact]
    public void Detail_is_only_in_the_nearest_level_and_a_group_hands_down_its_grain()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/hut.model", """
            parts:
              - { grain: Boards, parts: [{ box: [4, 3, 4], color: wood }] }
              - { box: [1, 1, 1], color: wood, detail: true }
            far: [{ from: 120 }]
            """);
        Assert.Equal("", folder.Build().Errors);
        var mesh = Assets.Load<Mesh>("Assets/hut.model")!;
        Assert.Equal([24, 12, 12, 0], ((float[])[30, 40, 119, 120]).Select(metres => mesh.At(metres).Triangles.Length / 3));
        var wood = Palette.Of("wood").ToRgba();
        Assert.Equal([Grains.Mark(wood, EGrain.Boards), wood], mesh.Colors.Distinct());
    }

    [Fact]
    public void Leaves_are_lit_from_above_on_all_sides_and_need_no_lid()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/tuft.model", """
            leafy: 0.6
            parts: [{ cone: { radius: 0.1, height: 1, sides: 3 }, open: first, color: grass+moss }]
            """);
        Assert.Equal("", folder.Build().Errors);
        var mesh = Assets.Load<Mesh>("Assets/tuft.model")!;
        Assert.Equal(3, mesh.Triangles.Length / 3);
        Assert.All(mesh.Normals, static normal => Assert.InRange(normal.Y, 0.7f, 0.95f));
        Assert.Equal(3, mesh.Normals.Distinct().Count());
        Assert.Equal([Color.Lerp(Palette.Of("grass"), Palette.Of("moss"), 0.5f).ToRgba()], mesh.Colors.Distinct());
    }

    [Fact]
    public void A_garment_keeps_its_far_levels_when_it_is_made_rigid()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/bones.prefab", "{ object: root, children: [{ object: Head, position: [0, 2, 0], rotation: [0, 0, 90] }] }");
        folder.Write("Assets/hat.model", """
            skeleton: Assets/bones.prefab
            parts: [{ bone: Head, cylinder: { radius: 1, height: 4 }, color: wood }]
            far: [{ from: 20, boxes: 1 }, { from: 50 }]
            """);
        folder.Write("Assets/lying.model", "{ use: Assets/hat.model, rigid: true }");
        folder.Write("Assets/hat.bones", "model: Assets/hat.model");
        Assert.Equal("", folder.Build().Errors);
        var mesh = Assets.Load<Mesh>("Assets/lying.model")!;
        Assert.Equal([28, 12, 0], ((float[])[19, 20, 50]).Select(metres => mesh.At(metres).Triangles.Length / 3));
        Assert.Empty(mesh.Bones);
        Assert.Equal(0, mesh.Bounds.Min.Y, 0.001f);
        Assert.Equal(4, mesh.Bounds.Size.X, 0.001f);
        Assert.Equal("""{"bones":["Head"],"rootBone":"Head"}""", Assets.Load<TextAsset>("Assets/hat.txt")!.Text);
    }

    [Theory]
    [InlineData("{ box: [1, 1, 1], color: wood, bone: Haed }", "'Assets/bones.prefab' has no bone 'Haed'")]
    [InlineData("{ use: Assets/a.model }", "'Assets/a.model' uses itself")]
    [InlineData("{ box: [1, 1, 1], color: wood, recolor: { wood: pink } }", "The palette has no colour 'pink'")]
    [InlineData("{ loft: [[0, 1], [1, 1, 1]], color: wood }", "A ring is")]
    [InlineData("{ outline: [[0, 0], [2, 2], [2, 0], [0, 1]], width: 1, color: wood }", "The lines of this outline cross")]
    [InlineData("{ wall: { size: [4, 3, 1], openings: [[1.5, 0, 2, 2]] }, color: wood }", "This opening does not lie within its wall")]
    public void A_wrong_part_is_an_error_at_its_line(string part, string message)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/bones.prefab", "{ object: root, children: [object: Head] }");
        folder.Write("Assets/a.model", $"skeleton: Assets/bones.prefab\nparts:\n  - {part}");
        Assert.StartsWith($"Assets/a.model(3) {message}", folder.Build().Errors);
    }
}
