using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class KitTests
{
    public static TheoryData<string> Buildings => [.. PiecesWith("Tour")];

    public static TheoryData<string, string> Stocked =>
        [.. ((string[])["Goods", "Box", "Food"]).SelectMany(static points => PiecesWith(points).Select(piece => (piece, points)))];

    [Theory, MemberData(nameof(Buildings))]
    public void A_figure_walks_through_every_door_and_up_every_stair(string building)
    {
        Place(building, "Tour");
        TestMap.Walk(TestMap.PlacesIn("Points"));
    }

    [Theory, MemberData(nameof(Stocked))]
    public void Goods_boxes_and_tables_have_a_floor_where_one_can_stand(string piece, string points)
    {
        Place(piece, points);
        var way = new List<Vector3>();
        foreach (var point in TestMap.PlacesIn("Points"))
        {
            Assert.True(Physics.Raycast(point + Vector3.UnitY * 0.1f, -Vector3.UnitY, out _, distance: 0.2f), $"{point} floats.");
            Assert.False(Physics.OverlapBox(point + Vector3.UnitY, new Vector3(0.35f, 0.8f, 0.35f), Quaternion.Identity), $"{point} has no room.");
            Assert.InRange(point.Length(), 0, 15);
            // Navigation keeps to the ground floor; the tour shows the way up.
            if (point.Y > 1) continue;
            Assert.True(Navigation.CalculatePath(new Vector3(30, 0, 30), point, Navigation.AllAreas, way));
            TestMap.Walk([.. way, point]);
        }
    }

    static void Place(string piece, string points) => new TestMap($$"""
        objects: [{ use: Kit/{{piece}}, kind: Test, ground: [0.3, 0.4], rotation: [0, 33, 0] }]
        templates:
          BuiltIn/Points.prefab: { object: Points, children: [{ points: {{points}}, object: point }] }
        """).Load();

    static IEnumerable<string> PiecesWith(string points) => Directory.GetFiles(Path.Combine(Repository.Content, TestMap.KitFolder))
        .Where(file => File.ReadAllText(file).Contains($"point: {points}", StringComparison.Ordinal)).Select(static file => Path.GetFileNameWithoutExtension(file));
}
