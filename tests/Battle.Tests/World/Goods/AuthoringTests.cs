/*
 * Checks three components that arrange things in a scene: a group that builds its points from a
 * setting, a manager that saves a marker for each matching mesh, and a movement that lets a thing
 * fall to the ground. The scenes are put together by hand and need no battle.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class AuthoringTests
{
    [Fact]
    public void A_group_shows_its_points_anew_and_keeps_its_other_children()
    {
        var group = new SceneObject("house").Add<GoodsGroupBehavior>();
        _ = new SceneObject("walls", group.SceneObject);
        group.Setting = new GoodsGourpSetting { RefreshEnable = RefreshEnable.B, GoodsSettings = [new() { Name = "GoodsGroup1", Position = Vector3.UnitX }] };

        group.SetSetting();
        // The second call must replace the point made by the first, so just one GoodsGroup1 is
        // expected beside the walls.
        group.SetSetting();

        Assert.Equal(["walls", "GoodsGroup1"], group.Transform.Children.Select(static child => child.SceneObject.Name));
        Assert.Equal((RefreshEnable.B, Vector3.UnitX), (group.RefreshEnable, group.SceneObject.GetInChildren<GoodsGroup>()!.Transform.LocalPosition));
    }

    [Fact]
    public void Saving_marks_each_mesh_of_the_prop_and_no_other()
    {
        string[] meshes = ["zs_121", "tree_08", "zs_121"];
        foreach (var (x, name) in meshes.Index())
        {
            var prop = new SceneObject("prop").Add<MeshRenderer>();
            prop.Mesh = new Mesh { Name = name };
            prop.Transform.Position = Vector3.UnitX * x;
        }
        var drums = new SceneObject("drums").Add<BombDrumManager>();

        drums.Save();

        // Markers are numbered by match and not by mesh: the second zs_121 stands at x 2 but
        // becomes BombDrum2.
        Assert.Equal([("BombDrum1", 0), ("BombDrum2", 2)], drums.Transform.Children.Select(static marker => (marker.SceneObject.Name, marker.Position.X)));
    }

    [Fact]
    public void A_falling_thing_comes_to_rest_above_the_ground_and_falls_no_more()
    {
        new SceneObject("floor").Add<BoxCollider>().Size = new Vector3(4, 2, 4);
        var thing = new SceneObject("thing");
        thing.Transform.Position = Vector3.UnitY * 11;
        var fall = thing.Add<FallGroundMovement>();
        fall.offset = Vector3.UnitY;

        fall.ToGround(speed: 10);
        GameWorld.Run(seconds: 1.1);

        // The floor's top is at 1 and the offset adds 1. Falling from 11 to 2 at speed 10 takes
        // 0.9 of the 1.1 seconds.
        Assert.Equal(2, thing.Transform.Position.Y, tolerance: 0.01);
        Assert.False(fall.IsAlive());
    }
}
