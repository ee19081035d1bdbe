/*
 * Checks ground and props: collision against a height grid, the pieces chosen for a camera, and
 * the level of detail they are drawn with. NewHills builds a large ground from the wave function
 * Hills, and Choose places a camera, looking along +z, and returns the pieces a renderer picks for
 * it. Some tests turn those pieces into colliders or count their triangles, so they judge the
 * meshes themselves.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public class SceneryTests
{
    /// <summary>
    /// Takes grid corners, not metres. The height stays between -5 and 5.
    /// </summary>
    static float Hills(int x, int z) => MathF.Sin(x * 0.3f) * 2 + MathF.Cos(z * 0.23f) * 3;

    [Fact]
    public void Walking_the_grid_meets_what_the_triangles_would()
    {
        // The same ground twice, on two layers: as a height grid and as plain triangles. The mask
        // of each cast picks one, and both must give the same distance.
        Build.Ground<TerrainCollider>(21, Hills).SceneObject.Layer = ELayer.Terrain;
        Build.Ground<MeshCollider>(21, Hills);
        var hits = 0;
        for (var i = 0; i < 3000; i++)
        {
            // Every third runs exactly along a line of the grid.
            var from = Randoms.InsideSphere() * new Vector3(35, 8, 35) + Vector3.UnitY * 6;
            var way = Randoms.OnSphere();
            if (i % 3 == 0) (from.X, way.X) = (MathF.Round(from.X * 0.5f), 0);
            // Odd runs cast a sphere and even ones a thin ray. As every third follows a grid line,
            // both kinds meet that case.
            var radius = i % 2 == 0 ? 0 : 0.4f;
            var onGrid = Cast(from, way, radius, ELayer.Terrain);
            Assert.Equal(Cast(from, way, radius, ELayer.Default), onGrid, 0.01);
            if (onGrid > 0) hits++;
        }
        // Two misses also agree, so enough true hits are needed for the comparison to mean
        // anything.
        Assert.True(hits > 300);

        // A miss gives 0, so a hit on one ground and a miss on the other shows up as a difference.
        static float Cast(Vector3 from, Vector3 way, float radius, ELayer layer) =>
            (radius == 0 ? Physics.Raycast(from, way, out var hit, layers: 1 << (int)layer) : Physics.SphereCast(from, radius, way, out hit, 60, 1 << (int)layer)) ? hit.Distance : 0;
    }

    [Fact]
    public void Ground_in_view_is_drawn_once_and_near_its_true_height()
    {
        var ground = NewHills();
        var pieces = Choose(ground, new Vector3(500, 10, 20), fieldOfView: 55);
        foreach (var piece in pieces) Build.At<MeshCollider>(default).Mesh = piece.Mesh;

        var hits = new RayHit[4];
        for (var metres = 30.3f; metres < 380; metres += 7)
        {
            var point = new Vector2(501.1f + metres / 5, 20 + metres);
            // Exactly one hit straight down means neither a gap nor two pieces lying over each
            // other; the array has room for more so that doubles are noticed.
            Assert.Equal(1, Physics.RaycastAll(new Vector3(point.X, 50, point.Y), -Vector3.UnitY, hits));
            // The error allowed grows with distance: about 0.09 at 30 metres, but 1.1 at 370.
            Assert.Equal(ground.Terrain!.HeightAt(point), hits[0].Point.Y, metres * 0.003);
        }
        // At two triangles a cell the full ground would have 256 * 256 * 2 = 131,072.
        Assert.InRange(pieces.Sum(static piece => piece.Mesh.Triangles.Length / 3), 1, 24_000);
        // A rim hangs down around each, or one would see the sky between it and a coarser neighbour.
        Assert.All(pieces, static piece => Assert.True(piece.Mesh.Bounds.Min.Y < piece.Bounds.Min.Y - 1));
    }

    [Fact]
    public void A_road_that_runs_between_the_corners_of_coarser_ground_is_not_broken()
    {
        // The road lies on an odd row, so a mesher with stride 2, which uses rows 0, 2, 4 and 6,
        // has no corner on it.
        const int Cells = 16, RoadRow = 5;
        const uint Grass = 0x00FF00, Road = 0x0000FF;
        var corners = Enumerable.Range(0, (Cells + 1) * (Cells + 1)).Select(static i => (byte)(i / (Cells + 1) == RoadRow ? 1 : 0)).ToArray();
        var ground = new Terrain(Vector2.Zero, 4, Cells, new float[corners.Length])
        {
            Paint = new TerrainPaint([Grass, Road], corners, [.. Enumerable.Repeat((byte)128, corners.Length * 3)]),
        };
        // 16 cells of 4 metres make a road 64 long. It is 4 wide, reaching half a cell to each
        // side of its row, so its area is 256.
        Assert.Equal(Cells * 4 * 4, RoadArea(stride: 1), 2f);
        Assert.Equal(RoadArea(stride: 1), RoadArea(stride: 2), 0.1f);

        float RoadArea(int stride)
        {
            var joiner = new MeshJoiner();
            new TerrainMesher(ground, stride, joiner).AddGround(0, 0, Cells);
            var mesh = joiner.ToMesh();
            // A triangle counts as road if its first corner has no green in it. Half the length of
            // the cross product of two sides is its area.
            return mesh.Triangles.Chunk(3).Where(corner => (mesh.Colors[corner[0]] & Grass) == 0)
                .Sum(corner => Vector3.Cross(mesh.Vertices[corner[1]] - mesh.Vertices[corner[0]], mesh.Vertices[corner[2]] - mesh.Vertices[corner[0]]).Length() / 2);
        }
    }

    [Fact]
    public void Ground_that_may_split_only_a_few_patches_at_once_starts_coarse_and_gets_all_its_detail()
    {
        var eye = new Vector3(500, 10, 20);
        var whole = Choose(NewHills(), eye, fieldOfView: 55).Count;
        var ground = NewHills();
        ground.MostNewSplits = 4;
        // The same ground is asked 40 times, since it carries its splits from one choice to the
        // next.
        var counts = Enumerable.Range(0, 40).Select(_ => Choose(ground, eye, fieldOfView: 55).Count).ToList();
        // A split puts four patches in the place of one, adding three, so four splits make at most
        // 13 out of one.
        Assert.InRange(counts[0], 1, 1 + 3 * 4);
        Assert.Equal(whole, counts[^1]);
    }

    [Fact]
    public void Of_ground_that_the_fog_hides_only_the_outline_is_drawn()
    {
        (Atmosphere.HasFog, Atmosphere.FogStart, Atmosphere.FogEnd) = (true, 200, 400);
        var eye = new Vector3(500, 10, 20);
        var triangles = Choose(NewHills(), eye, fieldOfView: 55).ToLookup(piece => piece.Bounds.DistanceTo(eye) > Atmosphere.FogEnd, static piece => piece.Mesh.Triangles.Length / 3);
        // Even the fullest piece beyond the fog has less than a third of the triangles of the
        // sparest nearer one. Max and Min throw on an empty group, so the view must hold both
        // kinds.
        Assert.True(triangles[true].Max() * 3 < triangles[false].Min());
    }

    [Theory]
    [InlineData(50, 55, 12)]
    [InlineData(150, 55, 4)]
    [InlineData(300, 55, 6)]      // the cell's two copies as one mesh, without their undersides
    [InlineData(300, 7, 12)]      // a scope brings it near
    [InlineData(-50, 55, 0)]
    public void Props_lose_detail_with_their_seeming_distance(float z, float fieldOfView, int trianglesEach)
    {
        var tree = new MeshBuilder().Box(Vector3.One).ToMesh();
        tree.Far = new MeshBuilder().Cone(1, 1, sides: 3).ToMesh();
        tree.FarFrom = 90;
        var props = new SceneObject("props").Add<PropRenderer>();
        props.Props = new PropField([tree], [new PropCopy(0, Matrix4x4.CreateTranslation(1, 0, z)), new PropCopy(0, Matrix4x4.CreateTranslation(3, 0, z))]);
        // All pieces must have the same number of triangles, or SingleOrDefault throws. With no
        // piece, as behind the camera, it gives 0.
        Assert.Equal(trianglesEach, Choose(props, Vector3.Zero, fieldOfView).Select(static piece => piece.Mesh.Triangles.Length / 3).Distinct().SingleOrDefault());
    }

    static TerrainRenderer NewHills()
    {
        const int cells = 256;
        // Corners lie row by row, one more each way than there are cells: the remainder is x, the
        // quotient z.
        var heights = Enumerable.Range(0, (cells + 1) * (cells + 1)).Select(static i => Hills(i % (cells + 1), i / (cells + 1))).ToArray();
        var ground = new SceneObject("ground").Add<TerrainRenderer>();
        ground.Terrain = new Terrain(Vector2.Zero, 4, cells, heights) { Paint = new TerrainPaint([0], new byte[heights.Length], new byte[heights.Length * 3]) };
        return ground;
    }

    static List<SceneryPiece> Choose(SceneryRenderer scenery, Vector3 eye, float fieldOfView)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = eye;
        camera.FieldOfView = fieldOfView;
        var pieces = new List<SceneryPiece>();
        scenery.Choose(SceneryView.Of(camera, ELayer.Default), pieces);
        return pieces;
    }
}
