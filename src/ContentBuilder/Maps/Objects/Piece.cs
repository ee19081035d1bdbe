using System.Numerics;
using Tavrin.ContentBuilder.Models;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A model as a map uses it: something to see, to run into and to find things in.</summary>
sealed class Piece
{
    const float LowCoverMetres = 0.9f;
    /// <summary>Whatever stands on such long legs can be seen from below.</summary>
    const float LegMetres = 3;

    public Piece(string name, Mesh mesh, ModelSource source)
    {
        Name = name;
        Mesh = mesh;
        Solids = source.Solids;
        Points = source.Points;
        for (var level = mesh; level != null; level = level.Far) DropUndersides(level);
        var cube = Bounds.Around(Vector3.Zero, Vector3.One);
        Footprint = Solids.Count == 0 ? mesh.Bounds : Solids.Select(solid => cube.Transform(solid.Place)).Aggregate(static (all, one) => all.With(one));
    }

    public string Name { get; }
    public Mesh Mesh { get; }
    public List<SolidPart> Solids { get; }
    public List<(string Name, Matrix4x4 Place)> Points { get; }

    /// <summary>Around its colliders, or its mesh where it has none: trees may share their crowns.</summary>
    public Bounds Footprint { get; }

    /// <summary>It has a collider that somebody can crouch behind.</summary>
    public bool GivesCover => Solids.Count > 0 && Footprint.Max.Y >= LowCoverMetres;

    /// <summary>How far it reaches from its origin along the ground.</summary>
    public float Radius => Vector3.Max(-Footprint.Min, Footprint.Max).XZ().Length();

    /// <summary>An object for each collider, since the game measures "indoors" to their origins. Planks and paving count as ground.</summary>
    public IEnumerable<TemplateNode> Colliders(Matrix4x4 place) => Solids.Select(solid =>
    {
        var box = solid.Place * place;
        var size = new Vector3(box.X.Length(), box.Y.Length(), box.Z.Length());
        var node = new TemplateNode
        {
            Name = Name,
            Tag = solid.Tag,
            Layer = solid.Tag is ETag.Planks or ETag.Paving ? ELayer.Terrain : ELayer.Default,
            Position = box.Translation,
            Rotation = Maths.LookRotation(box.Z.AsVector3(), box.Y.AsVector3()),
        };
        return solid.IsRound ? node.With<CapsuleCollider>(("Radius", size.X / 2), ("Height", size.Y)) : node.With<BoxCollider>(("Size", size));
    });

    /// <summary>What looks into the ground is never seen.</summary>
    static void DropUndersides(Mesh mesh) => mesh.Triangles =
    [
        .. mesh.Triangles.Chunk(3).Where(triangle =>
        {
            var (a, b, c) = (mesh.Vertices[triangle[0]], mesh.Vertices[triangle[1]], mesh.Vertices[triangle[2]]);
            var top = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
            return top > 0.01f || top > mesh.Bounds.Min.Y + LegMetres || Maths.Normalize(Vector3.Cross(b - a, c - a)).Y > -0.9f;
        }).SelectMany(static triangle => triangle),
    ];
}
