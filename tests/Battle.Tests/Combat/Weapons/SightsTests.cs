/*
 * Holds the weapon models, as the running game poses them, against what the player sees. Sights
 * and scope marks must lie on the axis of the camera that draws the gun, shots must land near the
 * axis of the view, and a 2x lens must show no part of the gun. LookAlong aims and returns the
 * camera that draws the gun, and Corners brings mesh corners into that camera's space, where the
 * checks are plain geometry. The tests that walk through the weapon table use one shooter for all
 * guns, so each gun goes through PutDown before the next is taken.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Battle.Tests;

/// <summary>Models, their clips and the table's eye positions must agree, or a gun lies about where it shoots.</summary>
public class SightsTests
{
    const float WallMetres = 20;
    /// <summary>From the middle of the screen, as a part of the distance: about four pixels.</summary>
    const float Tolerance = 0.005f;

    [Fact]
    public void Every_gun_has_its_front_sight_in_the_middle_of_the_screen_and_shoots_there()
    {
        var shooter = new Shooter();
        // The shots need something to leave holes in: without a hole there is nothing to measure
        // and the test fails.
        Shooter.AddWall(new(0, 10, WallMetres), new(100, 40, 1));
        // Only rows that link to themselves are tried, so a row that points to another weapon is
        // not tested a second time.
        foreach (var row in Configs.Weapon.Values.Where(static row => row.WeaponLink == row.Id && ItemConfigUtils.GetWeaponType(row.Id) != WeaponType.Special))
        {
            var gun = shooter.Take(row.Id);
            var eye = LookAlong(shooter);
            Assert.True(IsInTheMiddle(gun, eye), $"{row.Name} has no sight in the middle of the screen.");
            // Between unit vectors a dot product above 0.999 allows an angle of about 2.6 degrees
            // at most.
            Assert.True(Vector3.Dot(gun.MuzzlePoint!.Forward, eye.Forward) > 0.999f, $"The muzzle of {row.Name} points aside.");

            var view = shooter.Actor.playerController!.m_FpCamera!.Transform;
            // Read before the shot, since the view may move with it. Holes of earlier guns can
            // still be there, and Except below takes them out, so only this gun's shots are
            // measured.
            var (origin, direction, before) = (view.Position, view.Forward, Holes());
            shooter.Fire(0.04);
            shooter.Battle.Run(0.05);
            var misses = Holes().Except(before).Select(hole => Maths.Angle(hole - origin, direction)).ToList();
            // The limit grows with the gun's own spread: a ScopeAccRange_Base of 0.2 allows 0.2 *
            // 1.5 + 0.2 = 0.5 degrees. The count is asked first because Max throws on an empty
            // list.
            Assert.True(misses.Count > 0 && misses.Max() < row.ScopeAccRange_Base * 1.5f + 0.2f, $"{row.Name} misses by {string.Join(", ", misses)} degrees.");
            PutDown(shooter, gun);
        }
    }

    [Theory]
    [InlineData(Shooter.Pistol, Shooter.RedDot)]
    [InlineData(Shooter.Submachine, 20102002)]
    [InlineData(Shooter.Rifle, Shooter.Scope4x)]
    [InlineData(Shooter.BoltRifle, 20102005)]
    public void The_mark_of_a_scope_is_in_the_middle_of_the_screen(int gunId, int scopeId)
    {
        var shooter = new Shooter();
        var gun = shooter.Take(gunId);
        shooter.Battle.Give(shooter.Player, scopeId);
        // The second round shows that letting go of the aim leaves the scope fit to be raised
        // again with the same result.
        for (var time = 0; time < 2; time++)
        {
            var eye = LookAlong(shooter);
            // LookAlong returns this camera only while it runs, so this also proves that the
            // scope's picture is on.
            Assert.Same(shooter.Actor.playerController!.m_Scope!.ScopeCam.Transform, eye);
            Assert.True(IsInTheMiddle(gun, eye));
            Assert.Equal(Vector3.One, shooter.Weapons.m_ItemParts.GetCurWeaponSlot(WeaponPartType.Scope)!.transform!.LocalScale);
            shooter.Fire(0.04);
            // Two of the four scopes must play the scoped attack. For the other two the same line
            // demands that the animator is not in that state.
            Assert.Equal(scopeId is Shooter.Scope4x or 20102005, gun.m_Animator!.IsInState(AnimHelper.Attack_Scope));
            Input.FeedKey(EKey.MouseRight, isDown: false);
            shooter.Battle.Run(1);
            Assert.False(shooter.Actor.playerController.m_Scope.ScopeCam.IsRunning);
        }
    }

    [Fact]
    public void In_a_2x_scope_also_a_built_in_one_no_gun_shows_and_the_view_turns_at_its_own_speed()
    {
        const int scope2x = 20102003;
        // The lens as a slope from the eye: 0.04 / 0.48 is one twelfth, so at a depth of 0.24 a
        // corner is inside it when less than 0.02 from the axis.
        const float lensSlope = 0.04f / 0.48f;
        var shooter = new Shooter();
        var speeds = GameSettings.Instance.SensitivitySetting;
        foreach (var row in Configs.Weapon.Values.Where(static row => row.WeaponLink == row.Id))
        {
            var gun = shooter.Take(row.Id);
            var takesScope = gun.CanEquipSlot(scope2x);
            // The marksman rifle is tried even if it takes no 2x scope. Nothing is given to it
            // then, and the sensitivity check below shows that it still counts as a 2x sight.
            if (takesScope || row.Id == Shooter.MarksmanRifle)
            {
                if (takesScope) shooter.Battle.Give(shooter.Player, scope2x);
                var eye = LookAlong(shooter);
                Assert.Equal(speeds.GetSensitivity(isAiming: true, ScopeType.Scope2x), speeds.GetSensitivity(shooter.Actor));
                var reach = eye.SceneObject.Get<Camera>()!.Far;
                // Corners beyond the far plane are not drawn and do not count. Those behind the
                // eye drop out by themselves, because a length is never below a negative Z times
                // the slope.
                var seen = Corners(gun, eye, static shown => shown.SceneObject.Layer == ELayer.FPS).Where(corner => corner.Z < reach && corner.AsVector2().Length() < corner.Z * lensSlope);
                Assert.True(!seen.Any(), $"{row.Name} shows in the lens at {string.Join(", ", seen.Take(3))}.");
            }
            PutDown(shooter, gun);
        }
    }

    [Fact]
    public void Every_gun_has_the_animations_of_its_shots_and_its_reload()
    {
        var shooter = new Shooter();
        var warnings = new List<string>();
        // Warnings are gathered over the whole walk and judged after it, so one run names the
        // faults of all guns.
        EngineLog.Written += Note;
        foreach (var row in Configs.Weapon.Values.Where(static row => row.WeaponLink == row.Id))
        {
            // The spare rounds have to cover what 0.3 seconds of fire use up, or the wait for a
            // full magazine below has no end to reach.
            var gun = shooter.Take(row.Id, spareRounds: 10);
            if (gun.CanEquipSlot(Shooter.Scope4x)) shooter.Battle.Give(shooter.Player, Shooter.Scope4x);
            if (!gun.IsNoAimWeaponType()) LookAlong(shooter);
            shooter.Fire(0.3);
            shooter.Battle.Run(1.5);
            EventCenter.targetFire(shooter.Actor, Events.ACTION_RELOAD);
            TestBattle.RunUntil(() => gun.CurAmmo == gun.Magazine, $"{row.Name} to be full");
            PutDown(shooter, gun);
            // The list is copied because throwing a stack away changes the bag. Emptying it keeps
            // the rounds and parts of one gun from being there for the next.
            foreach (var stack in shooter.Player.CharDataOwner.bagItemData.ToList()) shooter.Player.SyncNetComp.Cmd_AbandonItem(stack.NetID, stack.Count);
            shooter.Battle.Run(0.1);
        }
        EngineLog.Written -= Note;
        Assert.Empty(warnings);

        void Note(ELogLevel level, string text, object? context)
        {
            // Whatever its level, a message counts only when an Animator is its context. Other log
            // lines have no bearing on this test.
            if (context is Animator) warnings.Add(text);
        }
    }

    /// <returns>The camera that draws the gun.</returns>
    static Transform LookAlong(Shooter shooter)
    {
        // The gun gets time to come to hand before the aim starts, and the aim gets a second to
        // settle before anything is measured.
        shooter.Battle.Run(0.5);
        shooter.Aim();
        shooter.Battle.Run(1);
        var rig = shooter.Actor.playerController!;
        return (rig.m_Scope!.ScopeCam.IsRunning ? rig.m_Scope.ScopeCam : rig.m_WeaponCam!).Transform;
    }

    /// <summary>Whether a corner of what is shown, the tip of a post or a mark, lies on the camera's axis.</summary>
    static bool IsInTheMiddle(WeaponController gun, Transform eye) =>
        Corners(gun, eye, static _ => true).Any(static seen => seen.AsVector2().Length() < seen.Z * Tolerance);

    /// <summary>The corners of a gun's shown parts, as the eye sees them.</summary>
    static IEnumerable<Vector3> Corners(WeaponController gun, Transform eye, Func<MeshRenderer, bool> isMeant) => gun.transform!.SceneObject.GetAllInChildren<MeshRenderer>()
        .Where(isMeant).SelectMany(shown => shown.Mesh!.Vertices.Select(corner => eye.InverseTransformPoint(shown.Transform.TransformPoint(corner))));

    static List<Vector3> Holes() =>
        [.. Renderer.Running.ToArray().Where(static shown => shown.SceneObject.Name == BATTLE_RES_PATH.BULLET_HOLE).Select(static hole => hole.Transform.Position)];

    /// <summary>
    /// Ends the aim first and waits for it, so that the gun is dropped from a normal pose, then
    /// gives the drop time to go through.
    /// </summary>
    static void PutDown(Shooter shooter, WeaponController gun)
    {
        Input.FeedKey(EKey.MouseRight, isDown: false);
        shooter.Battle.Run(2);
        shooter.Player.SyncNetComp.Cmd_DropEquipment(gun.EqpItemType, gun.NetId);
        shooter.Battle.Run(0.5);
    }
}
