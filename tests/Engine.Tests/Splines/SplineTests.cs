using System.Numerics;

namespace Tavrin.Engine.Tests;

public class SplineTests
{
    static readonly Vector3[] square = [new(0, 0, 0), new(0, 0, 10), new(30, 0, 10), new(30, 0, 0)];

    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, true)]
    public void A_curve_runs_through_its_points_at_an_even_pace(bool isClosed, bool isSmooth)
    {
        var curve = new SplineCurve(square, isClosed, isSmooth);

        Assert.All(square, point => Assert.Equal(0, Vector3.Distance(point, curve.PointAt(curve.Nearest(point + Vector3.UnitY))), 0.001));
        for (var share = 0f; share < 0.98f; share += 0.1f)
            Assert.Equal(curve.Length / 100, Vector3.Distance(curve.PointAt(share), curve.PointAt(share + 0.01f)), 0.05);
    }

    [Theory, InlineData(false, false, 30, 0, 1), InlineData(false, true, 0, 0, 1), InlineData(true, false, 5, 10, 0)]
    public void A_follower_stops_once_at_an_end_or_goes_round(bool isClosed, bool goesBackward, float x, float z, int ends)
    {
        var path = new SceneObject();
        foreach (var point in square) new SceneObject("point", path).Transform.LocalPosition = point;
        var follower = new SceneObject().Add<SplineFollower>();
        follower.Path = path.Add<Spline>();
        follower.Path.IsClosed = isClosed;
        follower.Path.IsSmooth = false;
        follower.GoesBackward = goesBackward;
        follower.Share = 0.5f;
        follower.Speed = 11;
        var reached = 0;
        follower.EndReached += () => reached++;

        follower.Play();
        GameWorld.Run(seconds: 5);

        Assert.Equal(0, Vector3.Distance(new Vector3(x, 0, z), follower.Transform.Position), 0.5);
        Assert.Equal(ends, reached);
    }
}
