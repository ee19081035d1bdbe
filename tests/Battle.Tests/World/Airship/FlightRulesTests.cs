/*
 * Tests the rules of flight piece by piece, without a whole battle: the ship's route, the speeds
 * of a falling player, the places of followers, the glider's lean and a stranger's jump. The
 * falling tests build a control and its transform with Jumper, drive both through Fly in fixed
 * steps, and read the result from the transform. Heading 0 points along Z, and X is to the right.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;
using FireState = Tavrin.World.ParachutingAerocraft.FireState;
using OtherJumper = Tavrin.World.Stranger;

namespace Tavrin.Battle.Tests;

public class FlightRulesTests
{
    /// <summary>
    /// Fly counts 50 steps to a second, so this length and that number must change together.
    /// </summary>
    const float Step = 0.02f;

    /// <summary>No chord is longer than the diameter, so the last search can only settle for its best.</summary>
    [Theory, InlineData(90, 90), InlineData(150, 98)]
    public void A_route_crosses_the_circle_by_a_long_chord(float askedPercent, float leastPercent)
    {
        for (var seed = 0; seed < 300; seed++)
        {
            var random = new Random(seed);
            var route = AirshipRoute.Draw(1600, altitude: 300, askedPercent, () => PointOnEdge(random));

            // The circle is centred on the 1600 metre map with radius 720, so its diameter is 1440
            // and one percent of it is the 14.4 used below.
            Assert.All(route[1..3], static point => Assert.Equal(720, Vector3.Distance(point, new Vector3(800, 300, 800)), 0.1));
            Assert.InRange(Vector3.Distance(route[1], route[2]), 14.4f * leastPercent, 1440.1f);
            // The route must enter at the nearer crossing, or the ship would pass through the
            // circle and turn back.
            Assert.True(Vector3.Distance(route[0], route[1]) < Vector3.Distance(route[0], route[2]));
        }
    }

    /// <summary>
    /// Looking down trades forward speed for fall: with full stick, pitch 45 gives 20 ahead, 67.5
    /// gives 10 and 90 gives none. A stick of 99 counts as 1 and NaN as 0, so a bad report cannot
    /// speed him up or spoil his position.
    /// </summary>
    [Theory]
    [InlineData(FlyLevel.JumpPara, 1, 45, 40, 20)]
    [InlineData(FlyLevel.JumpPara, 1, 67.5f, 60, 10)]
    [InlineData(FlyLevel.JumpPara, 1, 90, 60, 0)]
    [InlineData(FlyLevel.JumpPara, 0, 0, 40, 0)]
    [InlineData(FlyLevel.JumpPara, -1, 0, 7, 0)]
    [InlineData(FlyLevel.JumpPara, 99, 300, 40, 20)]
    [InlineData(FlyLevel.JumpPara, float.NaN, 0, 40, 0)]
    [InlineData(FlyLevel.OpenPara, 1, 0, 7, 9)]
    [InlineData(FlyLevel.OpenPara, 0, 60, 12, 0)]
    [InlineData(FlyLevel.JumpPara, 0, 0, 40, 0, 1, 14)]
    [InlineData(FlyLevel.JumpPara, 0, 90, 60, 0, 1, 0)]
    public void Stick_and_view_settle_the_speeds(FlyLevel level, float stick, float pitch, float down, float ahead, float sideStick = 0, float aside = 0)
    {
        var (control, jumper) = Jumper();
        control.ChangeFlyLevel(level);
        control.cameraEulerAngle = new Vector3(pitch, 0, 0);
        // Six seconds let the speeds settle; the move over the one second after that then equals
        // the speed in metres per second.
        Fly(control, stick, seconds: 6, sideStick);

        var before = jumper.Position;
        Fly(control, stick, seconds: 1, sideStick);

        Assert.Equal(0, Vector3.Distance(new Vector3(aside, -down, ahead), jumper.Position - before), 0.05);
    }

    [Fact]
    public void Nobody_glides_past_the_end_of_the_sea()
    {
        var (control, jumper) = Jumper();
        jumper.Position = new(1695, 300, 1695);
        Fly(control, stick: 1, seconds: 5, sideStick: 1);
        // He starts 5 metres short on both axes and pushes diagonally for five seconds, so the
        // exact 1700 shows a hard stop.
        Assert.Equal((1700, 1700), (jumper.Position.X, jumper.Position.Z));
    }

    [Fact]
    public void A_flood_of_reports_is_no_faster_than_one_a_step()
    {
        var (control, jumper) = Jumper();
        Fly(control, stick: 1, seconds: 1, reportsPerStep: 10);
        // Ten reports a step would carry him about 200 metres if each one counted in full; he may
        // cover only the 20 of a single report.
        Assert.InRange(jumper.Position.Z, 19.9f, 20.5f);
    }

    /// <summary>
    /// Facing east, his left is positive Z. Index 0 flies 5 metres behind and 3.5 to the left, 1
    /// straight behind, 2 to the right, and -1 takes the leader's own place.
    /// </summary>
    [Theory, InlineData(-1, 0, 0), InlineData(0, -5, 3.5f), InlineData(1, -5, 0), InlineData(2, -5, -3.5f)]
    public void Followers_keep_their_places_behind_a_leader_who_heads_east(int index, float x, float z)
    {
        var follower = new SceneObject().Transform;
        new ServerAirshipFollowControl(follower, index).UpdateTransform(new Vector3(0, 100, 0), Maths.Euler(0, 90, 0));
        Assert.Equal(0, Vector3.Distance(new Vector3(x, 100, z), follower.Position), 0.001);
    }

    /// <summary>
    /// Leaning back tilts by 20 and forward by 12. On the diagonal each axis gets half, 6 and -10,
    /// while the fire follows only the forward stick.
    /// </summary>
    [Theory]
    [InlineData(0, 0, FireState.SpeedDown, 0, 0), InlineData(0, -1, FireState.SpeedDown, -20, 0), InlineData(-1, 0, FireState.SpeedDown, 0, 20)]
    [InlineData(0, 1, FireState.SpeedUp, 12, 0), InlineData(1, 1, FireState.SpeedUp, 6, -10), InlineData(1, 0, FireState.SpeedDown, 0, -20)]
    public void The_glider_leans_and_fires_with_the_stick(float h, float v, FireState fire, float pitch, float roll)
    {
        Assert.Equal(fire, GliderRules.Fire(v, FlyState.Normal));
        Assert.Equal(pitch, GliderRules.Tilt(h, v).X, 0.01);
        Assert.Equal(roll, GliderRules.Tilt(h, v).Z, 0.01);
    }

    [Fact]
    public void A_stranger_turns_away_from_the_player_and_draws_a_line_only_where_he_flies()
    {
        var trail = new SceneObject("trail").Add<TrailRenderer>();
        var stranger = new OtherJumper(new Mesh(), trail);
        // The second jump reuses the stranger and his trail 1000 metres away; a trail not cleared
        // in between would stretch across the gap and break the 100 metre limit.
        for (var jump = 0; jump < 2; jump++)
        {
            var start = new Vector3(1000 * jump, 300, 0);
            // The player stands halfway along the level path and only 20 metres beside it, so a
            // straight flight would pass close to him.
            var player = start + new Vector3(20, -100, 250);
            stranger.Jump(new Mesh(), start, heading: 0, speed: 20, to: start + new Vector3(0, -300, 500), opensBelow: 250);
            while (stranger.IsInAir)
            {
                stranger.Fly(player, Time.Delta);
                GameWorld.RunFrames(1);
                Assert.InRange(Maths.LevelDistance(stranger.Place, player), OtherJumper.AwayMetres + 5, 1000);
                Assert.InRange(trail.Bounds.Size.Length(), 0, 100);
            }
        }
    }

    static Vector2 PointOnEdge(Random random)
    {
        // A whole number along one side and a choice of 0 or 1600 for the other axis give a point
        // on the border; the same seed repeats the same points.
        var (along, side) = (random.Next(1601), random.Next(2) * 1600);
        return random.Next(2) == 0 ? new Vector2(side, along) : new Vector2(along, side);
    }

    static (ServerAirshipControl, Transform) Jumper()
    {
        var jumper = new SceneObject().Transform;
        // The first row supplies the 20, 40 and 60 expected of JumpPara, the second the 9, 7 and
        // 12 of OpenPara.
        return (new ServerAirshipControl(jumper, AirshipConfigCache.Of([20, 45, 10, 40, 60, 90], [9, 45, 15, 7, 12, 60])), jumper);
    }

    static void Fly(ServerAirshipControl control, float stick, int seconds, float sideStick = 0, int reportsPerStep = 1)
    {
        for (var step = 0; step < seconds * 50; step++)
        {
            // The fall advances once per step however many reports follow, as the flood test
            // needs.
            control.Fall(Step);
            for (var i = 0; i < reportsPerStep; i++) control.Move(sideStick, stick, Step);
        }
    }
}
