/*
 * Checks the arithmetic of the shrinking circle without running a battle. DrawCentres draws the
 * whole chain of safe centres for a seed from the shipped table, and Close plays the shrinking
 * between two levels frame by frame. The tests run these over many seeds, and also try single
 * draws and the crossing for the hint with simple figures.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class PoisonCircleRulesTests
{
    const float FrameSeconds = 0.02f;
    const float RunnerMetresPerSecond = 6;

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

                // A circle lies within another when their centres are no further apart than the
                // radii differ: from radius 300 to 100 the centre may move 200 at most.
                Assert.InRange(travel, 0, shrinkage);
                Assert.InRange(Vector2.Distance(centres[i], centre), 0, 0.01f);
                Assert.Equal(levels[i].CircleMoveTime, seconds, tolerance: 0.05);
                // The fastest point of the edge covers the centre's travel and the shrinkage
                // together. With 100 and 200 metres in 60 seconds that is 5 metres a second.
                Assert.InRange((travel + shrinkage) / seconds, 0, RunnerMetresPerSecond);
            }
        }
    }

    [Fact]
    public void No_battle_ends_in_deep_water()
    {
        const float WadingMetres = 0.6f;
        ComponentType.RegisterAll(typeof(GameMain).Assembly);
        Scenes.Load("BirdIslandColliders");

        for (var seed = 0; seed < 2000; seed++)
        {
            // Centres are drawn around the origin, while the scene's coordinates need 800 added on
            // both axes.
            var end = DrawCentres(seed)[^1] + new Vector2(800);
            Assert.True(Physics.Raycast(new Vector3(end.X, 200, end.Y), -Vector3.UnitY, out var ground, 300, LayerHelper.GetEnviromentLayerMask()));
            // The ray starts at wading depth above the ground, so shallower water is not met.
            var isDeep = Physics.Raycast(ground.Point + Vector3.UnitY * WadingMetres, Vector3.UnitY, 100, LayerHelper.GetLayerMask(ELayer.Water));
            Assert.False(isDeep, $"Seed {seed} ends in deep water at {end}.");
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

        // The largest of 3000 draws must come within a tenth of the limit, which shows that the
        // area is filled and not just kept to.
        Assert.InRange(centres.Max(static centre => MathF.Abs(centre.X)), reach * 0.9f, reach);
        // A square of reach 10 has corners 14.1 from its centre, where a disc or ring has no
        // points.
        Assert.Equal(hasCorners, centres.Any(centre => centre.Length() > reach));
    }

    [Theory]
    [InlineData(5, 0, 10, 0)]
    [InlineData(-5, 0, -10, 0)]
    [InlineData(2, 30, 2, 9.798f)]
    public void The_hint_points_at_the_nearer_crossing(float x, float y, float crossingX, float crossingY)
    {
        // The line runs from the inner centre (2, 0) through the given point. For (2, 30) it is x
        // = 2, which meets the circle of radius 10 at the root of 96, about 9.798.
        var crossing = CalculatePoison.CalIntersectIbLineAndCircle(Vector2.Zero, 10, new Vector2(2, 0), 1, new Vector2(x, y));

        Assert.InRange(Vector2.Distance(new Vector2(crossingX, crossingY), crossing), 0, 0.01f);
    }

    /// <summary>The safe centres of one battle with the shipped table, from the first level on.</summary>
    static List<Vector2> DrawCentres(int seed)
    {
        // The seed must be set before the first draw, so that a failing seed can be repeated.
        Randoms.Seed(seed);
        var levels = PoisonCircleSetting.Read().PoisonCircleLevels;
        List<Vector2> centres = [Vector2.Zero];
        // Each centre depends on the one before it and on the radius of the level before.
        for (var i = 1; i < levels.Length; i++) centres.Add(PoisonCircleRules.DrawCentre(levels[i], i, centres[^1], levels[i - 1].CircleRadius));
        return centres;
    }

    /// <summary>
    /// Steps the radius first, with the time left before this frame, then the centre with the new
    /// radius and the lowered time. If the radius is already at its goal, nothing moves and the
    /// time is 0.
    /// </summary>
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
