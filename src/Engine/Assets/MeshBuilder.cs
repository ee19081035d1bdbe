using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Puts a low-poly mesh together from simple shapes. Colour, place and bone count for the shapes added afterwards.</summary>
public sealed partial class MeshBuilder
{
    readonly List<Vector3> vertices = [];
    readonly List<uint> colors = [];
    readonly List<byte> bones = [];
    readonly List<int> triangles = [];

    public Color Color { get; set; } = Color.White;
    public EGrain Grain { get; set; }
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;
    public byte Bone { get; set; }

    /// <summary>A box around the origin.</summary>
    public MeshBuilder Box(Vector3 size) => Block(size, size.X);

    /// <summary>A ramp that rises toward +z from the floor of its box.</summary>
    public MeshBuilder Wedge(Vector3 size)
    {
        var (x, y, z) = (size.X / 2, size.Y / 2, size.Z / 2);
        var first = Add([new(-x, -y, -z), new(x, -y, -z), new(x, -y, z), new(-x, -y, z), new(-x, y, z), new(x, y, z)]);
        Face(first, 0, 1, 2, 3);
        Face(first, 0, 4, 5, 1);
        Face(first, 3, 2, 5, 4);
        Face(first, 0, 3, 4);
        Face(first, 1, 5, 2);
        return this;
    }

    /// <summary>A box whose top has another width and depth: a roof, a trunk, a rock.</summary>
    public MeshBuilder Block(Vector3 size, float topWidth, float? topDepth = null)
    {
        var (x, y, z) = (size.X / 2, size.Y / 2, size.Z / 2);
        var (u, w) = (topWidth / 2, (topDepth ?? size.Z) / 2);
        var first = Add([new(-x, -y, -z), new(x, -y, -z), new(x, -y, z), new(-x, -y, z), new(-u, y, -w), new(u, y, -w), new(u, y, w), new(-u, y, w)]);
        Face(first, 0, 1, 2, 3);
        Face(first, 4, 7, 6, 5);
        Face(first, 0, 4, 5, 1);
        Face(first, 1, 5, 6, 2);
        Face(first, 2, 6, 7, 3);
        Face(first, 3, 7, 4, 0);
        return this;
    }

    public MeshBuilder Cylinder(float radius, float height, int sides = 8) =>
        Lathe([new(radius, -height / 2), new(radius, height / 2)], sides);

    public MeshBuilder Cone(float radius, float height, int sides = 8, bool closesFirst = true) =>
        Lathe([new(radius, -height / 2), new(0, height / 2)], sides, closesFirst);

    /// <summary>Turns a profile of (radius, height) points about the y axis and closes its ends.</summary>
    public MeshBuilder Lathe(ReadOnlySpan<Vector2> profile, int sides = 8, bool closesFirst = true, bool closesLast = true)
    {
        // The side that looks outward depends on whether the profile runs up or down.
        var area = 0f;
        for (var i = 1; i < profile.Length; i++) area += (profile[i].X + profile[i - 1].X) * (profile[i].Y - profile[i - 1].Y);
        var first = vertices.Count;
        var ring = new Vector3[sides];
        for (var i = 0; i < profile.Length; i++)
        {
            var point = area >= 0 ? profile[i] : profile[^(i + 1)];
            for (var side = 0; side < sides; side++)
            {
                // Half a side further, so that a wall of four sides stands square.
                var (sin, cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
                ring[side] = new Vector3(cos * point.X, point.Y, sin * point.X);
            }
            Add(ring);
        }
        for (var i = 1; i < profile.Length; i++)
            for (var side = 0; side < sides; side++)
            {
                var (low, next) = ((i - 1) * sides, (side + 1) % sides);
                Face(first, low + side, low + sides + side, low + sides + next, low + next);
            }
        var top = (profile.Length - 1) * sides;
        var (closesFoot, closesTop) = area >= 0 ? (closesFirst, closesLast) : (closesLast, closesFirst);
        for (var side = 2; side < sides; side++)
        {
            if (closesFoot) Face(first, 0, side - 1, side);
            if (closesTop) Face(first, top, top + side, top + side - 1);
        }
        return this;
    }

    /// <summary>What was added so far. With bones, vertices are in the space of theirs.</summary>
    public Mesh ToMesh(bool hasBones = false)
    {
        var mesh = new Mesh
        {
            Vertices = [.. vertices],
            Colors = [.. colors],
            Bones = hasBones ? [.. bones] : [],
            Triangles = [.. triangles],
        };
        mesh.RecalculateBounds();
        return mesh;
    }

    int Add(ReadOnlySpan<Vector3> corners)
    {
        var first = vertices.Count;
        foreach (var corner in corners)
        {
            vertices.Add(Vector3.Transform(corner, Place));
            colors.Add(Grain == EGrain.None ? Color.ToRgba() : Grains.Mark(Color.ToRgba(), Grain));
            bones.Add(Bone);
        }
        return first;
    }

    void Face(int first, int a, int b, int c, int d)
    {
        Face(first, a, b, c);
        Face(first, a, c, d);
    }

    void Face(int first, int a, int b, int c)
    {
        (a, b, c) = (first + a, first + b, first + c);
        // Poles and pointed tops have corners that fall together.
        if (vertices[a] == vertices[b] || vertices[b] == vertices[c] || vertices[c] == vertices[a]) return;
        triangles.AddRange(Place.GetDeterminant() < 0 ? [a, c, b] : [a, b, c]);
    }
}
