/*
 * Flies the player aboard the airship to the point where he may jump, swings the camera round the
 * ship with mouse input, and jumps. After each swing the camera must still face the ship from its
 * first distance. The last heading is kept, since the jump has to turn the player to it.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class AboardTests
{
    /// <summary>
    /// Mouse counts that turn the view by one degree: a swing of 90 is fed as 1125 counts.
    /// </summary>
    const float CountsPerDegree = 12.5f;

    [Fact]
    public void The_mouse_swings_the_view_round_the_ship_and_he_jumps_where_he_looks()
    {
        var battle = TestBattle.SurvivalByAirship().FlyUntil(ParachutingState.CanJumpPoint);
        battle.Run(seconds: 0.5);
        var me = battle.Player.Transform;
        var ship = BattleHelper.GetNetManager<ParachutingManager>()!.parachutingAirship!;
        var view = ship.SceneObject.GetInChildren<FreeLookCam>()!.Transform;
        var distance = Vector3.Distance(ship.Transform.Position, view.Position);
        var before = ship.Transform.Position;
        battle.Run(seconds: 0.2);
        Assert.Equal(0, Maths.Angle(ship.Transform.Forward, ship.Transform.Position - before), tolerance: 1);

        // The swings add up, each measured from the heading before it. The 400 degree pitches ask
        // for more than a full turn; a view that tipped over the top would flip its heading and
        // fail the check for 0.
        foreach (var (right, up) in ((int, int)[])[(90, 0), (45, 30), (0, -400), (0, 400)])
        {
            var heading = view.Euler.Y;
            Input.FeedLook(new Vector2(right, up) * CountsPerDegree);
            battle.Run(seconds: 0.1);
            Assert.Equal(right, Maths.DeltaAngle(heading, view.Euler.Y), tolerance: 5);
            Assert.Equal(0, Maths.Angle(view.Forward, ship.Transform.Position - view.Position), tolerance: 0.1f);
            Assert.Equal(distance, Vector3.Distance(ship.Transform.Position, view.Position), tolerance: 0.5f);
        }
        var goal = view.Euler.Y;
        HudRig.Tap(EKey.F, thenSeconds: 0.5);

        Assert.Equal(ESubStateType.AirshipJump, battle.Player.StateComp.CurSubStateType);
        Assert.Equal(0, Maths.DeltaAngle(goal, me.Euler.Y), tolerance: 5);
    }
}
