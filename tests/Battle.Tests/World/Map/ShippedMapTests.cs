/*
 * Checks the map data itself: markers, colliders, goods, targets and the overview pictures. The
 * scene tests load a set of scenes through Load, look up components in them and probe the
 * surroundings with rays, boxes and paths. The picture test instead compares a pixel with the
 * colour expected at a place in the world. Component types are registered in the constructor,
 * before any scene is loaded.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

/// <summary>What must hold on every map of the game.</summary>
public sealed class ShippedMapTests
{
    public ShippedMapTests()
    {
        ComponentType.RegisterAll(typeof(Network.NetworkManager).Assembly);
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
    }

    /// <summary>
    /// A map is listed once for each mode that has it, paired with that mode's logic scene.
    /// </summary>
    static IEnumerable<(string Logic, MapConfig Map)> Maps => Assets.LoadBuiltIn<ModeMapSettings>("Common/Prefabs/GameModePrefab/ModeMapSettings")!
        .ModeMapSettingList.SelectMany(static mode => mode.Maps.Select(map => (mode.LogicMap, map)));

    [Fact]
    public void Every_marker_has_dry_ground_and_room_for_a_figure()
    {
        foreach (var (logic, map) in Maps)
        {
            Load([logic, .. map.names]);
            Component[] markers = [.. Scenes.FindComponents<StartPosition>(), .. Scenes.FindComponents<ReadyPosition>()];
            // Without this a map with no markers would pass, as the loop below would have nothing
            // to check.
            Assert.NotEmpty(markers);
            foreach (var marker in markers) AssertStandable(marker.Transform.Position, map.mapId);
        }
    }

    [Fact]
    public void Clients_and_the_server_have_the_same_colliders()
    {
        // The lists are compared in order, so both sides must hold equal colliders in the same
        // sequence. Whatever lies under a ScenesBronObj is left out.
        foreach (var (_, map) in Maps) Assert.Equal(CollidersOf([map.ServerColliderMap]), CollidersOf(map.names));

        static List<(Type, Bounds, ELayer, string, bool)> CollidersOf(string[] scenes)
        {
            Load(scenes);
            // The values are copied into a list at once, because the next call loads other scenes.
            return
            [
                .. Scenes.FindComponents<Collider>().Where(static collider => collider.SceneObject.GetInParents<ScenesBronObj>() == null)
                    .Select(static collider => (collider.GetType(), collider.Bounds, collider.SceneObject.Layer, collider.SceneObject.Tag, collider.IsTrigger)),
            ];
        }
    }

    [Fact]
    public void All_goods_of_the_range_are_dry_and_can_be_walked_to()
    {
        Load(["TrainingLogic", "ShootingRangeColliders"]);
        var start = Scenes.FindComponent<StartPosition>()!.Transform.Position;
        var goods = Scenes.FindComponents<TrainingGoodsSetting>();
        var way = new List<Vector3>();
        Assert.NotEmpty(goods);
        foreach (var place in goods.Select(static point => point.Transform.Position))
        {
            // The ray starts 0.1 above the place, so the support may lie up to 0.9 below it.
            Assert.True(Physics.Raycast(place + Vector3.UnitY * 0.1f, -Vector3.UnitY, out _, distance: 1), $"{place} is neither on nor over a bench.");
            Assert.False(IsUnderWater(place));
            Assert.True(Navigation.CalculatePath(start, place, NavMeshAreaHelper.AnimalWalkingArea, way));
            // The path's end is lifted to the height of the goods, so that the 2 metres are
            // measured on the level and a bench's height does not count.
            Assert.InRange(Vector3.Distance(way[^1] with { Y = place.Y }, place), 0, 2);
        }
    }

    [Fact]
    public void Every_target_of_the_lanes_is_seen_from_the_middle_of_the_line()
    {
        Load(["TrainingLogic", "ShootingRangeColliders"]);
        var lanes = Scenes.FindComponents<TargetSetting>().Select(static target => target.Transform.Position).Where(static place => place.X > 70).ToList();
        // The line is at Z 30, so a target at Z 55 stands at 25 metres; the filter on X leaves out
        // targets away from the lanes.
        Assert.Equal([10f, 25, 35, 50, 75, 100, 150], lanes.Select(static place => place.Z - 30).Order());
        Assert.All(lanes, static place => Assert.False(Physics.LineTest(new Vector3(100, 1.6f, 30), place + Vector3.UnitY, LayerHelper.GetEnviromentLayerMask())));
    }

    /// <summary>Lines, water, roofs and containers that no mirrored or shifted picture has there.</summary>
    [Theory]
    [InlineData(1, 1135, 1270, "water")]
    [InlineData(1, 252, 1066, "violet")]
    [InlineData(2, 100, 29.83f, "amber")]
    [InlineData(2, 175, 37, "water")]
    [InlineData(2, 36, 116, "slate")]
    [InlineData(3, -23.5f, -13, "moss")]
    [InlineData(4, 1, -24.5f, "amber")]
    [InlineData(4, 0.5f, 14, "lagoon")]
    public void Things_lie_on_their_pixels_of_the_picture(int mapId, float x, float z, string color)
    {
        TestBattle.OpenLobby();
        var row = Configs.BattleMap[mapId];
        // Arenas lie around the origin.
        if (row.Is5v5 == 1) (x, z) = (x + row.MapSize[0] / 2f, z + row.MapSize[1] / 2f);
        var picture = Assets.Load<Texture>(row.Url)!;
        // The row is cut to a whole number before it is multiplied by the width, else its fraction
        // would shift the column. With 400 metres on 200 pixels, x 101 falls in column 50.
        var pixel = (int)(z / row.MapSize[1] * picture.Height) * picture.Width + (int)(x / row.MapSize[0] * picture.Width);
        var seen = Color.FromRgba(BitConverter.ToUInt32(picture.Pixels, pixel * 4)).AsVector;
        // The nearest palette colour is taken, so the pixel need not match exactly.
        Assert.Equal(color, Palette.Colors.MinBy(known => Vector4.Distance(known.Value.AsVector, seen)).Key);
    }

    internal static void AssertStandable(Vector3 place, int mapId)
    {
        var where = $"Map {mapId} at {place}";
        // The ray runs from 0.2 above the place to 0.2 below it, so a marker may float or sink by
        // that much.
        Assert.True(Physics.Raycast(place + Vector3.UnitY * 0.2f, -Vector3.UnitY, out _, 0.4f, LayerHelper.GetEnviromentLayerMask()), $"{where}: no ground.");
        // On a slope the ground reaches into the corners of a box, where a capsule has none.
        Assert.False(Physics.OverlapBox(place + Vector3.UnitY * 1.05f, new Vector3(0.5f, 0.75f, 0.5f), Quaternion.Identity, ~(1 << (int)ELayer.Terrain), triggers: false), $"{where}: no room.");
        // Water up to 0.6 above the place passes, as the test for a surface overhead starts at
        // that height.
        Assert.False(IsUnderWater(place + Vector3.UnitY * 0.6f), $"{where}: too deep.");
    }

    /// <summary>
    /// A place counts as under water if a ray straight up meets the water layer within 100 metres.
    /// </summary>
    internal static bool IsUnderWater(Vector3 place) => Physics.Raycast(place, Vector3.UnitY, out _, 100, 1 << (int)ELayer.Water);

    /// <summary>
    /// The first scene is loaded without onTop and the others are added to it, so the order of the
    /// names matters.
    /// </summary>
    static void Load(string[] scenes)
    {
        for (var i = 0; i < scenes.Length; i++) Assert.NotNull(Scenes.Load(scenes[i], onTop: i > 0));
    }
}
