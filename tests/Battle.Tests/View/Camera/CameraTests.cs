using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;
using static Tavrin.Battle.Tests.Playground;

namespace Tavrin.Battle.Tests.Cameras;

public sealed class CameraTests
{
    static readonly Vector3 head = new(0, 1.4f, 0);

    [Fact]
    public void It_settles_behind_the_shoulder_and_keeps_out_of_walls()
    {
        var ground = new Playground();
        AssertNear(head + Behind, ground.Eye);
        Assert.Equal(1, ground.Actor.clientavatarAlpha);
        var sight = ground.Camera.FPCamera!.LayerCullDistances;
        Assert.Equal((400, 500, 1000), (sight[(int)ELayer.Default], sight[(int)ELayer.Damageable], sight[(int)ELayer.Terrain]));

        Box(new Vector3(0, 2, -2.85f), new Vector3(10, 4, 1));
        ground.Battle.Run(0.5);
        AssertNear(head + Behind with { Z = -2.13f }, ground.Eye);
        Assert.Equal((1, 0), (ground.Actor.clientavatarAlpha, ground.Camera.FPCamera!.Cutaway.Share));

        Box(new Vector3(1.12f, 2, 0), new Vector3(1, 4, 20));
        ground.Battle.Run(0.5);
        Assert.Equal(0.35, ground.Eye.X, tolerance: 0.01);
        // A wall beside him is no gap to run into.
        Assert.Equal(0, ground.Camera.FPCamera!.Cutaway.Share);
    }

    /// <summary>A wall beside him that he cannot look past gets no hole. One that ends behind him hides from the camera what he sees, and goes.</summary>
    [Theory, InlineData(10, 0, 0), InlineData(-0.5f, 1, 1), InlineData(-20, 0, 1)]
    public void What_hides_from_the_camera_only_what_he_himself_can_see_is_left_out(float wallEnds, float share, float open)
    {
        var ground = new Playground();
        Box(new Vector3(1.6f, 2, wallEnds - 10), new Vector3(1, 4, 20));
        ground.Battle.Run(1);
        Assert.Equal((share, open), (ground.Camera.FPCamera!.Cutaway.Share, ground.Camera.FPCamera.Cutaway.Porthole));
    }

    /// <summary>It is as high as his waist, right behind him.</summary>
    [Theory, InlineData(2, 1), InlineData(0.6f, 0)]
    public void A_cart_that_hides_his_legs_is_left_out_but_not_a_barrel(float width, float share)
    {
        var ground = new Playground();
        Box(new Vector3(0, 0.65f, -1.3f), new Vector3(width, 1.3f, 1.2f));
        ground.Battle.Run(1);
        Assert.Equal(share, ground.Camera.FPCamera!.Cutaway.Share);
    }

    [Theory, InlineData(2.9f, 0), InlineData(10, 1)]
    public void A_roof_gets_no_hole_for_a_post_that_he_can_look_past(float roof, float open)
    {
        var ground = new Playground();
        Box(new Vector3(1.56f, 1.4f, -1), new Vector3(0.18f, 2.8f, 0.18f));
        Box(new Vector3(0, roof, 0), new Vector3(4, 0.2f, 4));
        ground.Battle.Run(1);
        Assert.Equal((0, open), (ground.Camera.FPCamera!.Cutaway.Share, ground.Camera.FPCamera.Cutaway.Porthole));
    }

    [Fact]
    public void A_roof_on_which_he_lies_gets_no_hole_where_it_rises_beside_him()
    {
        var ground = new Playground();
        Box(new Vector3(0, 4, 0), new Vector3(12, 0.2f, 12), new Vector3(0, 0, 30));
        ground.Place(new Vector3(0, 4.2f, 0));
        ground.Press(Events.ProneAction);
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, new Vector2(0, -60));
        ground.Battle.Run(1.5);
        Assert.Equal((0, 0), (ground.Camera.FPCamera!.Cutaway.Share, ground.Camera.FPCamera.Cutaway.Porthole));
    }

    /// <summary>He stands at the edge of a pier, and the camera is under it.</summary>
    [Theory, InlineData(2.6f, 0), InlineData(2.1f, 1)]
    public void Planks_above_the_camera_get_a_hole_only_where_they_come_near_the_crosshair(float height, float open)
    {
        var ground = new Playground();
        Box(new Vector3(0, height + 0.2f, -5), new Vector3(20, 0.4f, 9.6f)).Layer = ELayer.Terrain;
        ground.Battle.Run(1);
        Assert.Equal(open, ground.Camera.FPCamera!.Cutaway.Porthole);
    }

    [Fact]
    public void A_wall_at_his_back_is_left_out_and_stops_neither_shots_nor_marks()
    {
        var ground = new Playground();
        ground.Arm(Rifle, RifleAmmo);
        var struck = new List<SceneObject>();
        EventCenter.register(Events.BE_HIT_EXCEPT_PLAYER, (hit, _) => struck.Add(hit.SceneObject));
        var wall = Box(new Vector3(0, 2, -2.85f), new Vector3(10, 4, 1));
        var target = Box(new Vector3(0, 2, 20), new Vector3(10, 4, 1));
        ground.Steer(0, -1);
        ground.Battle.Run(1.5);
        ground.Stop();
        ground.Battle.Run(0.5);

        Assert.Equal(ground.Feet.Z - CameraBoom.LeastMetres, ground.Eye.Z, tolerance: 0.02);
        var lens = ground.Camera.FPCamera!;
        Assert.Equal((1, ground.Actor.Transform, true), (lens.Cutaway.Share, lens.Cutaway.Figure, ground.Actor.clientAvatarRenderable));
        // So near, a solid head would cover much of the view.
        Assert.InRange(ground.Actor.clientavatarAlpha, 0.4f, 0.7f);
        Assert.InRange(ground.Rig.m_Weapon!.FirePosition.Z - InWorld(ground.Feet).Z, -0.15, 0);
        Assert.True(new BattleCamera().LooksAt(out var seen));
        Assert.Equal(target, seen.SceneObject);
        EventCenter.targetFire(ground.Actor, Events.ACTION_START_FIRE);
        ground.Battle.Run(0.1);
        EventCenter.targetFire(ground.Actor, Events.ACTION_STOP_FIRE);
        Assert.Equal([target], struck.Distinct());

        wall.Destroy();
        ground.Battle.Run(1);
        AssertNear(ground.Feet + head + Behind, ground.Eye);
        Assert.Equal((0, 1), (lens.Cutaway.Share, ground.Actor.clientavatarAlpha));
    }

    /// <summary>The camera goes from beside the head to the eye, and the sight would pass whom the crosshair was on.</summary>
    [Theory, InlineData(5), InlineData(15), InlineData(80)]
    public void Whoever_aims_looks_at_what_was_under_the_crosshair(float metresAhead)
    {
        var ground = new Playground();
        ground.Arm(Rifle, RifleAmmo);
        Box(new Vector3(0, 0, metresAhead), new Vector3(200, 100, 1));
        var spot = Spot();
        ground.Aim();
        AssertNear(spot, Spot(), metres: 0.05f);
        ground.Aim(isHeld: false);
        AssertNear(spot, Spot(), metres: 0.05f);

        Vector3 Spot()
        {
            ground.Battle.Run(1);
            Assert.True(new BattleCamera().LooksAt(out var seen));
            return seen.Point;
        }
    }

    [Theory, InlineData(0.9f, 1.22f), InlineData(1.45f, 1.7f), InlineData(3, 1.22f)]
    public void The_sights_of_whoever_crouches_rise_over_cover_that_only_he_cannot_see_over(float cover, float eye)
    {
        var ground = new Playground();
        ground.Arm(Rifle, RifleAmmo);
        var struck = new List<SceneObject>();
        EventCenter.register(Events.BE_HIT_EXCEPT_PLAYER, (hit, _) => struck.Add(hit.SceneObject));
        var wall = Box(new Vector3(0, cover / 2, 1.2f), new Vector3(10, cover, 0.3f));
        var target = Box(new Vector3(0, 2, 30), new Vector3(10, 4, 1));
        ground.Press(Events.SquatAction, thenSeconds: 1);

        ground.Aim();
        ground.Battle.Run(0.5);
        Assert.Equal(eye, ground.Eye.Y, tolerance: 0.03);
        EventCenter.targetFire(ground.Actor, Events.ACTION_START_FIRE);
        ground.Battle.Run(0.1);
        EventCenter.targetFire(ground.Actor, Events.ACTION_STOP_FIRE);
        Assert.Equal([cover < eye ? target : wall], struck.Distinct());
    }

    [Fact]
    public void Whoever_aims_at_the_ground_before_him_keeps_his_height()
    {
        var ground = new Playground();
        ground.Arm(Rifle, RifleAmmo);
        ground.Aim();
        var height = ground.Eye.Y;
        ground.Camera.PitchArround(ground.Camera.Transform.Position, 42);
        ground.Battle.Run(1);
        Assert.Equal(height, ground.Eye.Y, tolerance: 0.01);
    }

    [Fact]
    public void Enemies_beside_the_camera_are_not_left_out_once_they_can_hurt()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        Assert.Empty(Threats());

        battle.Begin();
        Assert.Equal([enemy.Transform], Threats());

        IEnumerable<Transform> Threats()
        {
            var actor = battle.Player.Actor;
            foreach (var other in (CharacterNetCore[])[mate, enemy]) battle.Place(other, actor.Transform.Position - actor.Transform.Forward);
            battle.Run(0.1);
            return actor.playerController!.m_CamControl!.FPCamera!.Cutaway.Threats!;
        }
    }

    [Fact]
    public void Whoever_turns_or_runs_past_corners_sees_no_jump()
    {
        var ground = new Playground(framesASecond: 60);
        for (var i = 0; i < 3; i++) Box(new Vector3(1.2f, 2, 3 * i), new Vector3(1, 4, 0.6f));
        Box(new Vector3(-2, 2, 3), new Vector3(1, 4, 3));
        ground.Battle.Run(1);

        var (eye, feet, forward) = (ground.Eye, ground.Feet, ground.Camera.Transform.Forward);
        var turned = 0f;
        ground.Steer(0, 1, run: true);
        Watch(2, () =>
        {
            // What the turn and the run alone would move it by.
            var due = (ground.Feet - feet).Length() + (ground.Camera.Transform.Forward - forward).Length() * 5;
            Assert.InRange((ground.Eye - eye).Length() - due, -10, 0.3);
            (eye, feet, forward) = (ground.Eye, ground.Feet, ground.Camera.Transform.Forward);
            turned += 10;
            ground.Actor.Turnaround(turned % 720 < 360 ? 10 : -10);
        });
    }

    /// <summary>A burst's kicks turn him by so little again and again.</summary>
    [Fact]
    public void Kicks_past_the_edge_of_a_window_behind_him_push_the_camera_neither_out_nor_in()
    {
        const float Kick = 2;
        var ground = new Playground();
        Box(new Vector3(5.82f, 2, -3), new Vector3(10, 4, 0.3f));
        ground.Actor.Turnaround(-Kick);
        ground.Battle.Run(1);
        var metres = Metres();
        Assert.InRange(metres, 2, 3.5);
        foreach (var seconds in new[] { 0.1, 0.2, 0.3, 0.1, 0.3 })
        {
            ground.Actor.Turnaround(Kick);
            ground.Battle.Run(seconds);
            Assert.Equal(metres, Metres(), tolerance: 0.1);
            ground.Actor.Turnaround(-Kick);
            ground.Battle.Run(0.1);
        }
        ground.Actor.Turnaround(Kick);
        ground.Battle.Run(1);
        Assert.InRange(Metres(), 4, 4.5);

        float Metres() => Vector3.Distance(ground.Eye, ground.Feet + head);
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
        AssertNear(head + Behind * new Vector3(-1, 1, -1), ground.Eye);
        Assert.Equal(0, ground.Yaw);

        EventCenter.fire(Events.HUD_FREE_DRAY_EVENT, new Vector2(0, -20));
        ground.Battle.Run(0.1);
        Assert.Equal(2, ground.Eye.Y - head.Y, 0.2);

        EventCenter.fire(Events.HUD_FREE_JOYSTICK_UP, false);
        ground.Battle.Run(1.55);
        Assert.False(ground.Camera.IsFreeViewing());
        AssertNear(head + Behind, ground.Eye);
    }

    [Fact]
    public void A_winner_dances_before_the_camera_whatever_he_holds_down()
    {
        var ground = new Playground();
        ground.Steer(0, 1, run: true);
        ground.Battle.Run(0.5);
        EventCenter.fire(Events.CLIENT_VICTORY);
        ground.Battle.Run(2.5);

        Assert.Equal(AgentActionFactory.AgentState.Display, ground.Actor.AgentState);
        Assert.InRange(ground.Eye.Z - ground.Feet.Z, 3, 4);
        Assert.InRange(ground.Camera.Transform.Forward.Z, -1, -0.9f);
    }

    [Fact]
    public void A_winner_before_a_wall_is_no_ghost()
    {
        var ground = new Playground();
        Box(new Vector3(0, 2, 2.5f), new Vector3(10, 4, 1));
        EventCenter.fire(Events.CLIENT_VICTORY);
        ground.Battle.Run(2.5);
        Assert.InRange(ground.Eye.Z - ground.Feet.Z, 1, 2);
        Assert.Equal((1, true), (ground.Actor.clientavatarAlpha, ground.Actor.clientAvatarRenderable));
    }

    [Fact]
    public void A_winner_who_swims_is_seen_from_above_the_water()
    {
        var ground = new Playground();
        Flood(3);
        ground.Battle.Run(2);
        EventCenter.fire(Events.CLIENT_VICTORY);
        ground.Battle.Run(2.5);
        Assert.InRange(ground.Camera.Transform.Forward.Z, -1, -0.9f);
        Assert.False(ground.Camera.FPCamera!.Get<CameraEffect>()!.UnderWaterPlane!.Active);
    }

    [Fact]
    public void A_winner_asks_for_his_dance_after_his_cry_and_once_while_the_answer_is_on_its_way()
    {
        var ground = new Playground();
        ground.Actor.ActionCenter!.RemoveListener();
        var requests = 0;
        EventCenter.register(Events.MSG_MOTION_SHOW, _ => requests++);
        EventCenter.fire(Events.CLIENT_VICTORY);
        ground.Battle.Run(0.9);
        Assert.Equal(0, requests);
        ground.Battle.Run(0.9);
        Assert.Equal(1, requests);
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
