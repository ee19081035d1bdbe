/*
 * Builds the scenery of the sample from meshes made in code: land and water in tiles, then trees,
 * rocks, a hut, crates and a camp fire. Build runs once and seeds the random numbers before
 * anything draws from them. HeightAt is the one source of ground height, so ground, water, trees,
 * rocks and the figures that SampleScene places agree with each other. The makers paint and join
 * simple shapes in a MeshBuilder, with Put choosing where the next shape goes, and Show or
 * ShowSolid turns the finished mesh into an object.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>A bay with a hut, trees, crates and a camp fire.</summary>
static class Landscape
{
    /// <summary>The land is cut into tiles, so that those behind the camera cost nothing.</summary>
    const int Tiles = 6;
    const int TileCells = 12;
    /// <summary>
    /// Twelve cells of 2.5 make a tile 30 units wide, and six tiles make land from -90 to 90 on
    /// both axes. Trees are strewn up to 85, so a smaller land would leave them beyond its edge.
    /// </summary>
    const float CellSize = 2.5f;
    const float WaterLevel = -0.6f;

    public static void Build()
    {
        // The same seed gives the same land on each run. Every draw moves the sequence on, so a
        // draw added or left out changes all colours, trees and rocks that come after it.
        Randoms.Seed(7);
        var sun = new SceneObject("sun");
        sun.Transform.Euler = new(36, 168, 0);
        sun.Add<Light>();
        (Atmosphere.FogStart, Atmosphere.FogEnd) = (25, 190);

        var water = new Material(Shaders.Water) { Color = Palette.Of("water").WithAlpha(0.82f) };
        for (var z = 0; z < Tiles; z++)
            for (var x = 0; x < Tiles; x++)
            {
                ShowSolid("ground", Ground(x, z)).CastsShadows = false;
                // Water is laid wherever a corner of the ground is below -0.3, which is 0.3 above
                // the water itself. The sheet thus runs on under the shore and leaves no gap. A
                // tile without such a corner has no triangles and gets no object.
                var surface = Grid(x, z, static (_, _) => WaterLevel, static (x, z) => HeightAt(x, z) < WaterLevel + 0.3f);
                if (surface.Triangles.Length > 0) Show("water", surface).SharedMaterial = water;
            }
        Trees();
        Rocks();
        // These three stand at height 0 because HeightAt is exactly 0 within ten units of the
        // middle. Further out they would need its height, as trees and rocks do.
        Hut(new(-8, 0, 3));
        Crates(new(6, 0, 2));
        Fire(new(0.5f, 0, -1));
    }

    /// <summary>Hills around a shallow bay.</summary>
    public static float HeightAt(float x, float z)
    {
        // Long and short waves together stay between -3.6 and 3.6.
        var hills = MathF.Sin(x * 0.045f + 1) * MathF.Cos(z * 0.05f) * 3 + MathF.Sin(x * 0.13f + z * 0.09f) * 0.6f;
        var away = MathF.Sqrt(x * x + z * z);
        // Flat up to 10 units from the middle, full hills from 28 on.
        var place = Maths.Clamp01((away - 10) / 18);
        // The bay lies towards negative z and positive x and is at most 4.5 deep.
        var bay = Maths.Clamp01((z * -0.7f + x * 0.45f - 14) / 16) * 4.5f;
        // A rim rises by up to 14 between 45 and 95 units away, and the last term fills the bay
        // again between 70 and 90, so that the land closes around it. At (0, -50) the hills give
        // about -1.4, the rim 1.4 and the bay -4.5: the ground is near -4.5, well under water.
        return hills * place + Maths.Clamp01((away - 45) / 50) * 14 - bay + Maths.Clamp01((away - 70) / 20) * bay;
    }

    static MeshRenderer Show(string name, Mesh mesh, Vector3 at = default, float yaw = 0, float scale = 1)
    {
        var o = new SceneObject(name);
        o.Transform.SetLocal(at, Maths.Euler(0, yaw, 0), new(scale));
        var renderer = o.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        return renderer;
    }

    /// <summary>The same, and nobody walks through it.</summary>
    static MeshRenderer ShowSolid(string name, Mesh mesh, Vector3 at = default, float yaw = 0, float scale = 1)
    {
        var renderer = Show(name, mesh, at, yaw, scale);
        renderer.Add<MeshCollider>().Mesh = mesh;
        return renderer;
    }

    /// <summary>
    /// Grid shares its corners between triangles, which would blend their colours. Here each
    /// triangle gets three vertices of its own, so the new index list just counts up: 288 triangles
    /// a tile, 864 vertices.
    /// </summary>
    static Mesh Ground(int tileX, int tileZ)
    {
        var mesh = Grid(tileX, tileZ, HeightAt, static (_, _) => true);
        // Each triangle has one colour, by its height and slope.
        var (vertices, colors) = (new Vector3[mesh.Triangles.Length], new uint[mesh.Triangles.Length]);
        for (var i = 0; i < vertices.Length; i += 3)
        {
            for (var j = 0; j < 3; j++) vertices[i + j] = mesh.Vertices[mesh.Triangles[i + j]];
            var (a, b, c) = (vertices[i], vertices[i + 1], vertices[i + 2]);
            // The upward part of the unit normal: 1 on level ground, 0.86 at a slope of about 31
            // degrees. It relies on Grid winding its triangles so that normals point up; otherwise
            // all land above the sand would be stone.
            var slope = Maths.Normalize(Vector3.Cross(b - a, c - a)).Y;
            var height = (a.Y + b.Y + c.Y) / 3 + Randoms.Range(-0.25f, 0.25f);
            // The first match wins, so a steep shore is still sand and a steep top is stone, not
            // moss. The random quarter unit in the height makes the borders ragged.
            var name = height < WaterLevel + 0.9f ? "sand" : slope < 0.86f ? "stone" : height > 4 ? "moss" : height > 1.2f ? "grass" : "meadow";
            var color = Color.Lerp(Palette.Of(name), Palette.Of("grass"), name == "sand" ? 0 : Randoms.Range(0f, 0.35f)).ToRgba();
            colors[i] = colors[i + 1] = colors[i + 2] = color;
        }
        (mesh.Vertices, mesh.Colors, mesh.Triangles) = (vertices, colors, [.. Enumerable.Range(0, vertices.Length)]);
        return mesh;
    }

    /// <summary>The cells of a tile that have a corner where <paramref name="isWanted"/> says so.</summary>
    static Mesh Grid(int tileX, int tileZ, Func<float, float, float> height, Func<float, float, bool> isWanted)
    {
        var (vertices, wanted, triangles) = (new List<Vector3>(), new List<bool>(), new List<int>());
        for (var z = 0; z <= TileCells; z++)
            for (var x = 0; x <= TileCells; x++)
            {
                // Subtracting half of all cells centres the land. Corner 12 of one tile and corner
                // 0 of the next get the same position, so tiles meet without a gap.
                var (px, pz) = ((tileX * TileCells + x - Tiles * TileCells / 2) * CellSize, (tileZ * TileCells + z - Tiles * TileCells / 2) * CellSize);
                vertices.Add(new Vector3(px, height(px, pz), pz));
                wanted.Add(isWanted(px, pz));
            }
        for (var z = 0; z < TileCells; z++)
            for (var x = 0; x < TileCells; x++)
            {
                // A row has 13 corners. The cell at x 2, z 1 has a = 15, b = 16, c = 28 and d =
                // 29.
                var a = z * (TileCells + 1) + x;
                var (b, c, d) = (a + 1, a + TileCells + 1, a + TileCells + 2);
                // The diagonal changes from cell to cell like a chessboard, so the land shows no
                // grain in one direction. Both ways keep the same winding.
                if (wanted[a] || wanted[b] || wanted[c] || wanted[d]) triangles.AddRange((x + z) % 2 == 0 ? [a, c, d, a, d, b] : [a, c, b, b, c, d]);
            }
        var mesh = new Mesh { Vertices = [.. vertices], Triangles = [.. triangles] };
        mesh.RecalculateBounds();
        return mesh;
    }

    static void Trees()
    {
        Mesh[] kinds = [Fir("pine"), Fir("moss"), Broadleaf()];
        for (var i = 0; i < 260; i++)
        {
            var at = new Vector3(Randoms.Range(-85f, 85f), 0, Randoms.Range(-85f, 85f));
            at.Y = HeightAt(at.X, at.Z);
            // Skips beach, water and the camp, so there are fewer trees than the 260 tries.
            if (at.Y < 0.3f || new Vector2(at.X, at.Z).Length() < 13) continue;
            // Sunk by 0.1, so that the foot doesn't hang in the air on a slope.
            var tree = Show("tree", kinds[Randoms.Range(0, kinds.Length)], at - Vector3.UnitY * 0.1f, Randoms.Range(0f, 360f), Randoms.Range(0.8f, 1.5f));
            var trunk = tree.Add<CapsuleCollider>();
            (trunk.Center, trunk.Radius, trunk.Height) = (Vector3.UnitY, 0.2f, 3);
        }
    }

    static Mesh Fir(string green)
    {
        var builder = new MeshBuilder { Color = Palette.Of("timber") };
        Put(builder, new(0, 0.5f, 0)).Cylinder(0.16f, 1, 5);
        builder.Color = Palette.Of(green);
        Put(builder, new(0, 1.7f, 0)).Cone(1.15f, 1.7f, 6);
        // Six sides are 60 degrees apart; the turn by 30 puts the corners of the middle cone
        // between those of its neighbours.
        Put(builder, new(0, 2.7f, 0), 30).Cone(0.9f, 1.5f, 6);
        Put(builder, new(0, 3.6f, 0)).Cone(0.6f, 1.3f, 6);
        return builder.ToMesh();
    }

    static Mesh Broadleaf()
    {
        var builder = new MeshBuilder { Color = Palette.Of("wood") };
        Put(builder, new(0, 0.7f, 0)).Cylinder(0.17f, 1.4f, 5);
        builder.Color = Palette.Of("grass");
        Put(builder, new(0, 2.4f, 0)).Lathe([new(0.3f, -1.1f), new(1.2f, -0.4f), new(1.1f, 0.5f), new(0.4f, 1.1f)], 7);
        return builder.ToMesh();
    }

    static void Rocks()
    {
        var builder = new MeshBuilder { Color = Palette.Of("stone") };
        Put(builder, new(0, 0.3f, 0)).Lathe([new(0.8f, -0.5f), new(0.9f, 0), new(0.45f, 0.5f)], 5);
        var rock = builder.ToMesh();
        for (var i = 0; i < 60; i++)
        {
            var at = new Vector3(Randoms.Range(-45f, 45f), 0, Randoms.Range(-45f, 45f));
            at.Y = HeightAt(at.X, at.Z);
            if (new Vector2(at.X, at.Z).Length() > 11) ShowSolid("rock", rock, at, Randoms.Range(0f, 360f), Randoms.Range(0.4f, 1.6f));
        }
    }

    static void Hut(Vector3 at)
    {
        var builder = new MeshBuilder { Color = Palette.Of("plaster") };
        Put(builder, new(0, 1.5f, 0)).Box(new(6, 3, 4.5f));
        builder.Color = Palette.Of("brick");
        Put(builder, new(0, 3.75f, 0)).Block(new(7, 1.5f, 5.5f), 7, 0.2f);
        builder.Color = Palette.Of("stone");
        Put(builder, new(2, 4.2f, 0.9f)).Box(new(0.7f, 1.8f, 0.7f));
        Put(builder, new(0, 0.15f, -2.7f)).Box(new(1.8f, 0.3f, 1));
        builder.Color = Palette.Of("timber");
        Put(builder, new(0, 1.2f, -2.26f)).Box(new(1.1f, 2.1f, 0.1f));
        foreach (var x in (float[])[-2, 2])
        {
            builder.Color = Palette.Of("timber");
            Put(builder, new(x, 1.8f, -2.26f)).Box(new(1.2f, 1.1f, 0.08f));
            builder.Color = Palette.Of("denim");
            // The wall ends at z -2.25. The pane sits 0.03 further out than its frame, so the
            // frame doesn't cover it.
            Put(builder, new(x, 1.8f, -2.29f)).Box(new(0.95f, 0.85f, 0.08f));
        }
        ShowSolid("hut", builder.ToMesh(), at, 190);
    }

    static void Crates(Vector3 at)
    {
        var crate = Crate();
        // Three stand below and three above. Number 4 is at (1.15, 1, 0.1) and turned by 18
        // degrees; a crate is exactly 1 high, so the upper ones rest on the lower.
        for (var i = 0; i < 6; i++)
            ShowSolid("crate", crate, at + new Vector3(i % 3 * 1.15f, i / 3 * 1.0f, i / 3 * 0.1f), i * 7 - 10);
        ShowSolid("crate", crate, at + new Vector3(-1.6f, 0, -1.2f), 35);
    }

    /// <summary>Stands on the ground, a metre wide.</summary>
    public static Mesh Crate()
    {
        var builder = new MeshBuilder { Color = Palette.Of("wood") };
        Put(builder, new(0, 0.5f, 0)).Box(new(0.92f, 0.92f, 0.92f));
        builder.Color = Palette.Of("timber");
        foreach (var y in (float[])[0.06f, 0.94f])
            foreach (var side in (float[])[-0.44f, 0.44f])
            {
                Put(builder, new(0, y, side)).Box(new(1, 0.12f, 0.12f));
                // These beams are 0.76 long because they fit between the two others, each 0.12
                // thick.
                Put(builder, new(side, y, 0)).Box(new(0.12f, 0.12f, 0.76f));
            }
        return builder.ToMesh();
    }

    static void Fire(Vector3 at)
    {
        var builder = new MeshBuilder { Color = Palette.Of("timber") };
        for (var i = 0; i < 3; i++)
        {
            // The order matters: the log is laid flat first, then turned by 0, 60 or 120 degrees
            // about the upright axis, then lifted. Put can't do this, since it only turns about
            // that axis.
            builder.Place = Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateRotationY(i * MathF.PI / 3) * Matrix4x4.CreateTranslation(0, 0.12f, 0);
            builder.Cylinder(0.1f, 1.2f, 5);
        }
        builder.Color = Palette.Of("slate");
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            Put(builder, new(cos * 0.9f, 0.08f, sin * 0.9f), i * 40).Block(new(0.35f, 0.25f, 0.3f), 0.2f, 0.2f);
        }
        var fire = Show("fire", builder.ToMesh(), at).SceneObject;

        var flames = NewEffect("flames", fire, Shaders.Additive);
        (flames.Rate, flames.Life, flames.Speed, flames.Size) = (26, new(0.4f, 0.9f), new(0.9f, 1.8f), new(0.35f, 0.6f));
        (flames.EndSize, flames.Spread, flames.Radius, flames.Spin) = (0.1f, 14, 0.22f, new(-90, 90));
        (flames.StartColor, flames.EndColor) = (Palette.Of("amber"), Palette.Of("red").WithAlpha(0));

        var smoke = NewEffect("smoke", fire, Shaders.Transparent);
        (smoke.Rate, smoke.Life, smoke.Speed, smoke.Size) = (5, new(3, 4.5f), new(0.8f, 1.2f), new(0.4f, 0.6f));
        (smoke.EndSize, smoke.Spread, smoke.Radius, smoke.Spin) = (4, 8, 0.15f, new(-30, 30));
        (smoke.StartColor, smoke.EndColor) = (Palette.Of("slate").WithAlpha(0.35f), Palette.Of("haze").WithAlpha(0));
        // A local position counts in the axes of the fire, not in those of the turned effect, so
        // this is a unit straight up.
        smoke.Transform.LocalPosition = Vector3.UnitY;
    }

    static ParticleSystem NewEffect(string name, SceneObject parent, string shader)
    {
        var o = new SceneObject(name, parent);
        o.Transform.LocalEuler = new(-90, 0, 0);
        var effect = o.Add<ParticleSystem>();
        effect.SharedMaterial = new Material(shader);
        return effect;
    }

    static MeshBuilder Put(MeshBuilder builder, Vector3 at, float yaw = 0)
    {
        // Turn first, then move, so a shape spins about its own middle instead of swinging around
        // the origin. The place holds for later shapes too, until it is set again.
        builder.Place = Matrix4x4.CreateRotationY(yaw * Maths.ToRadians) * Matrix4x4.CreateTranslation(at);
        return builder;
    }
}
