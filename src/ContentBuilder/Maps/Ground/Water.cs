using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A level sheet of water. All ground below it is under water.</summary>
/// <param name="HorizonMetres">So far it goes on beyond its area, only to be seen.</param>
sealed record Water(string Name, Rect Area, float Level, float HorizonMetres)
{
    /// <summary>Its centre says nothing of how near it is.</summary>
    const int BeforeOtherTransparents = -2;
    const float Thickness = 0.1f;
    /// <summary>From this depth on the bed does not show, so the water is drawn solid, which costs far less.</summary>
    const float OpaqueDepth = 5;
    const float WaveHeight = 0.25f;
    const int MostCells = 32;
    const float SmallestCell = 2.5f;

    public static Water Read(TextNode text)
    {
        text.AllowOnly("object", "rect", "level", "horizon");
        return new Water(text.Need("object").Text, Maps.Area.ReadRect(text.Need("rect")), text.Need("level").Float(), text["horizon"]?.Float() ?? 0);
    }

    public static Color ColorAt(float depth) => Color.Lerp(Palette.Of("lagoon"), Palette.Of("water"), depth / 2.5f);

    public TemplateNode ToNode(MapFiles files)
    {
        var node = new TemplateNode { Name = Name, Layer = ELayer.Water, Position = new Vector3(Area.Center.X, Level, Area.Center.Y) }
            .With<BoxCollider>(("IsTrigger", true), ("Center", new Vector3(0, -Thickness / 2, 0)), ("Size", new Vector3(Area.Width, Thickness, Area.Height)));
        // On the ground's layer, which cameras see farthest.
        node.Children.Add(new TemplateNode { Name = "shallows", Layer = ELayer.Terrain }.With<MeshRenderer>(
            ("Mesh", new AssetPath(files.Shallows(Name))), ("SharedMaterial", new AssetPath(MapFiles.WaterMaterial)), ("CastsShadows", false),
            ("SortingOrder", BeforeOtherTransparents)));
        node.Children.Add(new TemplateNode { Name = "deeps", Layer = ELayer.Terrain }.With<MeshRenderer>(
            ("Mesh", new AssetPath(files.Deeps(Name))), ("SharedMaterial", new AssetPath(MapFiles.DeepWaterMaterial)), ("CastsShadows", false), ("ReceivesShadows", false)));
        return node;
    }

    /// <summary>The squares of the surface that are not buried: those over deep ground, or the others.</summary>
    public Mesh ToMesh(Terrain terrain, bool isDeep)
    {
        var cells = Math.Clamp((int)(MathF.Max(Area.Width, Area.Height) / SmallestCell), 1, MostCells);
        var size = Area.Size / cells;
        var vertices = new List<Vector3>();
        var colors = new List<uint>();
        var triangles = new List<int>();
        for (var z = 0; z <= cells; z++)
        {
            for (var x = 0; x <= cells; x++)
            {
                var point = Area.Min + new Vector2(x, z) * size;
                var outward = new Vector2(Outward(x), Outward(z));
                var i = vertices.Count;
                var local = point + outward - Area.Center;
                vertices.Add(new Vector3(local.X, 0, local.Y));
                colors.Add(ColorAt(Level - terrain.HeightAt(point)).ToRgba());
                if (x == cells || z == cells) continue;
                var depths = Enumerable.Range(0, 25).Select(n => Level - terrain.HeightAt(point + new Vector2(n % 5, n / 5) * size / 4)).ToArray();
                if (depths.Max() > -WaveHeight && depths.Min() >= OpaqueDepth == isDeep) triangles.AddRange(i, i + cells + 1, i + 1, i + 1, i + cells + 1, i + cells + 2);
            }
        }
        return new Mesh { Vertices = [.. vertices], Colors = [.. colors], Triangles = [.. triangles] };

        float Outward(int corner) => corner == 0 ? -HorizonMetres : corner == cells ? HorizonMetres : 0;
    }
}
