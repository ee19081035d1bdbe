using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Cameras;

public sealed class CameraTests
{
    static readonly Vector3 head = new(0, 1.4f, 0);
    static readonly Vector3 offset = new(0.6f, 0.6f, -4.2f);

    [Fact]
    public void It_settles_behind_the_shoulder_and_keeps_out_of_walls_and_of_the_head()
    {
        var ground = new Playground();
        AssertNear(head + offset, ground.Eye);
        Assert.Equal(1, ground.Actor.clientavatarAlpha);
        var sight = ground.Camera.FPCamera!.LayerCullDistances;
        Assert.Equal((400, 500, 1000), (sight[(int)ELayer.Default], sight[(int)ELayer.Damageable], sight[(int)ELayer.Terrain]));

        var wall = Box(new Vector3(0, 2, -2.85f), new Vector3(10, 4, 1));
        ground.Battle.Run(0.5);
        AssertNear(head + offset * (2 / 4.2f), ground.Eye);
        Assert.Equal(0.52, ground.Actor.clientavatarAlpha, tolerance: 0.01);

        ground.Steer(0, -1);
        ground.Battle.Run(1.5);
        Assert.Equal(-2, ground.Eye.Z, tolerance: 0.01);
        Assert.False(ground.Actor.clientAvatarRenderable);

        ground.Stop();
        wall.Destroy();
        ground.Battle.Run(0.5);
        Assert.True(ground.Actor.clientAvatarRenderable);
    }

    [Fact]
    public void A_wall_beside_it_stays_out_of_the_picture()
    {
        var ground = new Playground();
        Box(new Vector3(1.12f, 2, 0), new Vector3(1, 4, 20));
        ground.Battle.Run(0.5);
        Assert.Equal(0.47, ground.Eye.X, tolerance: 0.01);
    }

    [Fact]
    public void A_drag_turns_by_the_settings_a_swipe_farther_and_a_low_pose_limits_the_pitch()
    {
        var ground = new Playground();
        var settings = GameSettings.Instance.SensitivitySetting;
        var degreesAPixel = settings.DragSensitivityX * settings.GetSensitivity(ground.Actor);

        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(60, 0));
        Assert.Equal(60 * degreesAPixel, ground.Yaw, tolerance: 0.01);
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(-61, -5000));
        Assert.Equal((60 - 61 * 1.9) * degreesAPixel, ground.Yaw, tolerance: 0.01);
        Assert.Equal(80, ground.Camera.m_CurPitch, tolerance: 0.01);

        ground.Press(Events.ProneAction);
        Assert.Equal(-30, ground.Rig.CameraAngle, tolerance: 0.01);
        AssertNear(ground.Camera.Transform.Forward, Vector3.Transform(Vector3.UnitZ, ground.Rig.m_Weapon!.FireRotation), metres: 0.001f);
    }

    [Fact]
    public void Free_look_circles_the_character_and_swings_back()
    {
        var ground = new Playground();
        EventCenter.fire(Events.HUD_FREE_DRAY_EVENT, new Vector2(180, 0));
        ground.Battle.Run(2);
        AssertNear(head + new Vector3(-0.6f, 0.6f, 4.2f), ground.Eye);
        Assert.Equal(0, ground.Yaw);

        EventCenter.fire(Events.HUD_FREE_JOYSTICK_UP, false);
        ground.Battle.Run(1.55);
        Assert.False(ground.Camera.IsFreeViewing());
        AssertNear(head + offset, ground.Eye);
    }

    [Fact]
    public void The_view_is_tinted_only_under_water()
    {
        var ground = new Playground();
        var tint = ground.Camera.FPCamera!.Get<CameraEffect>()!.UnderWaterPlane!;
        Flood(3);
        ground.Battle.Run(1);
        Assert.False(tint.Active);

        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(0, 150));
        ground.Battle.Run(1);
        Assert.True(tint.Active);
    }
}
