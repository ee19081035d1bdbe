using System.Numerics;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class PoisonCircleRulesTests
{
    const float FrameSeconds = 0.02f;
    const float RunnerMetresPerSecond = 6;

    /// <summary>The safe centres of one battle with the shipped table, from the first level on.</summary>
    public static List<Vector2> DrawCentres(int seed)
    {
        Randoms.Seed(seed);
        var levels = PoisonCircleSetting.Read().PoisonCircleLevels;
        List<Vector2> centres = [Vector2.Zero];
        for (var i = 1; i < levels.Length; i++) centres.Add(PoisonCircleRules.DrawCentre(levels[i], i, centres[^1], levels[i - 1].CircleRadius));
        return centres;
    }

    [Fact]
    public void The_shipped_circles_nest_and_close_on_time_no_faster_than_a_runner()
    {
        var levels = PoisonCircleSetting.Read().PoisonCircleLevels;
        for (var seed = 0; seed < 200; seed++)
        {
            var centres = DrawCentres(seed);
            for (var i = 1; i < levels.Length; i++)
            {
                var travel = Vector2.Distance(centres[i - 1], centres[i]);
                var shrinkage = levels[i - 1].CircleRadius - levels[i].CircleRadius;
                var (centre, seconds) = Close(centres[i - 1], levels[i - 1].CircleRadius, centres[i], levels[i]);

                Assert.InRange(travel, 0, shrinkage);
                Assert.InRange(Vector2.Distance(centres[i], centre), 0, 0.01f);
                Assert.Equal(levels[i].CircleMoveTime, seconds, tolerance: 0.05);
                Assert.InRange((travel + shrinkage) / seconds, 0, RunnerMetresPerSecond);
            }
        }
    }

    [Theory]
    [InlineData(0, 1, 100, 90, false)]
    [InlineData(10, 1, 50, 10, true)]
    [InlineData(10, 2, 50, 10, false)]
    public void A_centre_is_drawn_in_the_ring_or_at_first_in_a_square_and_later_in_a_disc(int find, int index, int radius, int reach, bool hasCorners)
    {
        var level = new PoisonCircleLevel(CircleRadius: 10, find, 0, 0, 0);
        var centres = Enumerable.Range(0, 3000).Select(_ => PoisonCircleRules.DrawCentre(level, index, Vector2.Zero, radius)).ToList();

        Assert.InRange(centres.Max(static centre => MathF.Abs(centre.X)), reach * 0.9f, reach);
        Assert.Equal(hasCorners, centres.Any(centre => centre.Length() > reach));
    }

    [Theory]
    [InlineData(5, 0, 10, 0)]
    [InlineData(-5, 0, -10, 0)]
    [InlineData(2, 30, 2, 9.798f)]
    public void The_hint_points_at_the_nearer_crossing(float x, float y, float crossingX, float crossingY)
    {
        var crossing = CalculatePoison.CalIntersectIbLineAndCircle(Vector2.Zero, 10, new Vector2(2, 0), 1, new Vector2(x, y));

        Assert.InRange(Vector2.Distance(new Vector2(crossingX, crossingY), crossing), 0, 0.01f);
    }

    static (Vector2 Centre, float Seconds) Close(Vector2 centre, float radius, Vector2 safeCentre, PoisonCircleLevel level)
    {
        var frames = 0;
        for (float left = level.CircleMoveTime; radius > level.CircleRadius; frames++)
        {
            radius = PoisonCircleRules.StepRadius(radius, level.CircleRadius, left, FrameSeconds);
            left -= FrameSeconds;
            centre = PoisonCircleRules.StepCentre(centre, radius, safeCentre, level.CircleRadius, left, FrameSeconds);
        }
        return (centre, frames * FrameSeconds);
    }
}
