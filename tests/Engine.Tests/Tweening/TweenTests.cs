using System.Numerics;

namespace Tavrin.Engine.Tests;

public class TweenTests
{
    readonly List<float> values = [];

    public TweenTests() => Time.FrameCap = 4;

    [Theory]
    [InlineData(ELoop.Restart, new[] { 5f, 0, 5, 10 })]
    [InlineData(ELoop.Yoyo, new[] { 5f, 10, 5, 0 })]
    [InlineData(ELoop.Incremental, new[] { 5f, 10, 15, 20 })]
    public void Loops_start_over_run_back_or_go_on(ELoop loop, float[] expected)
    {
        var steps = 0;
        Tweens.Value(0, 10, 0.5f, values.Add).SetEase(EEase.Linear).SetLoops(2, loop).OnStep(() => steps++);
        GameWorld.RunFrames(8);
        Assert.Equal(expected, values);
        Assert.Equal(2, steps);
    }

    [Fact]
    public void A_tween_waits_its_delay_and_stops_silently_with_its_target()
    {
        var transform = new SceneObject("mover").Transform;
        var isOver = false;
        Tweens.Move(transform, new Vector3(4, 0, 0), 1).SetDelay(0.5f).SetEase(EEase.Linear).OnComplete(() => isOver = true);
        GameWorld.RunFrames(3);
        Assert.Equal(1, transform.Position.X, 0.001);
        transform.SceneObject.DestroyNow();
        GameWorld.RunFrames(8);
        Assert.False(isOver);
        Assert.False(Tweens.Exists(transform));
    }

    [Fact]
    public void Killing_by_target_can_complete_first()
    {
        var log = "";
        Tweens.Value(0, 1, 9, values.Add, target: this).OnComplete(() => log += "complete ").OnKill(() => log += "kill");
        Tweens.Kill(this, complete: true);
        Assert.Equal([1f], values);
        Assert.Equal("complete kill", log);
    }

    [Fact]
    public void Every_ease_starts_at_zero_and_ends_at_one()
    {
        foreach (var ease in Enum.GetValues<EEase>())
        {
            Assert.Equal(0, Eases.Of(ease, 0), 0.0001);
            Assert.Equal(1, Eases.Of(ease, 1), 0.0001);
        }
    }
}
