/*
 * Checks the helpers that place things on a map: waiting slots, spawn points, ground rays and
 * displayed models. Each test builds its own few scene objects and asks one helper repeatedly,
 * because what matters is mostly what it remembers between calls. The expected values follow from
 * the counts and positions set up at the start of the test.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class MapManagerTests
{
    [Fact]
    public void Players_keep_their_slots_and_share_only_the_last_marker_of_the_scene()
    {
        var parent = new SceneObject("markers");
        var markers = Enumerable.Range(0, 4).Select(i => new SceneObject($"{i}", parent)).ToArray();
        // The components are added in another order than the markers have under their parent, so
        // slots handed out by order of creation would fail the test.
        foreach (var i in (int[])[2, 3, 0, 1]) markers[i].Add<ReadyPosition>();
        var manager = new SceneObject("manager").Add<MapManager>();
        var players = Enumerable.Range(0, 6).Select(static _ => new SceneObject("player").Add<NetworkIdentity>()).ToArray();

        var slots = Array.ConvertAll(players, manager.ServerGetReadyPosition);
        // Six players meet four markers: three markers take one player each, and the last takes
        // the other three.
        Assert.Same(markers[3].Transform, Assert.Single(slots.GroupBy(static slot => slot), static sharers => sharers.Count() > 1).Key);
        Assert.Equal(slots, Array.ConvertAll(players, manager.ServerGetReadyPosition));
    }

    [Fact]
    public void Born_points_are_used_evenly_but_for_those_where_somebody_stands()
    {
        var born = new BornPoints();
        Predicate<Vector3> isTaken = static _ => false;
        Assert.Null(born.GetPoint(isRandom: true, isTaken));
        born.Points.AddRange(((int[])[1, 0, 0, 1]).Select(static (uses, i) => new BornPoint(new Vector3(i), default) { UseCount = uses }));
        // Points 1 and 2 have no uses and go first; then all stand at 1 and the first in the list
        // is taken.
        Assert.Equal([1f, 2, 0], Enumerable.Range(0, 3).Select(_ => born.GetPoint(isRandom: false, isTaken)!.Value.Position.X));
        // The counts are now 2, 1, 1, 1, and seven more draws make 12, which is 3 each only if a
        // random draw keeps to the least used points.
        for (var i = 0; i < 7; i++) born.GetPoint(isRandom: true, isTaken);
        Assert.All(born.Points, static point => Assert.Equal(3, point.UseCount));

        // A free point wins over less used ones that are taken; when all are taken, a point is
        // still given.
        Assert.All(Enumerable.Range(0, 9), _ => Assert.Equal(2, born.GetPoint(isRandom: true, static place => place.X != 2)!.Value.Position.X));
        Assert.NotNull(born.GetPoint(isRandom: true, static _ => true));
    }

    [Fact]
    public void A_ground_ray_that_misses_gives_its_start()
    {
        new SceneObject("floor") { Layer = ELayer.Water }.Add<BoxCollider>();
        var above = new Vector3(0, 5, 0);
        Assert.Equal(new Vector3(0, 0.5f, 0), SceneRaycastHelper.GetGroundPoint(above, 10));
        // From a height of 5 a ray of 2 ends at 3, well above the floor's top at 0.5.
        Assert.Equal(above, SceneRaycastHelper.GetGroundPoint(above, 2));
        Assert.Equal(above, SceneRaycastHelper.GetDownPoint(above, 10, ELayer.Terrain));
        Assert.Collection(GameWorld.TakeErrors(), static e => Assert.Contains("Can not find ground point.", e), static e => Assert.Contains("Can not find point.", e));
    }

    [Fact]
    public void A_displayed_model_is_loaded_once_and_goes_back_to_the_pool()
    {
        const string url = "Assets/GameAssets/Maps/Cloud.prefab";
        TestBattle.OpenLobby();
        var display = new SceneObject("prop").Add<ClientModelDisplay>();
        var model = display.Display(url);
        Assert.Same(model, display.Display());
        Assert.Equal(1, display.Transform.ChildCount);
        display.DestroyNow();
        Assert.Same(model, new SceneObject("next").Add<ClientModelDisplay>().Display(url));
    }
}
