namespace Tavrin.Engine.Tests;

public sealed class DeltaWitness : Component
{
    public readonly List<float> Seen = [];

    protected override void OnFixedStep() => Seen.Add(Time.Delta);

    protected override void OnFrame() => Seen.Add(Time.Delta);
}

public class TimeTests
{
    [Fact]
    public void The_delta_is_that_of_the_step_in_a_step_and_of_the_frame_after_it()
    {
        var witness = new SceneObject("witness").Add<DeltaWitness>();
        FrameLoop.RunFrame(0.05);
        Assert.Equal([0.02f, 0.02f, 0.05f], witness.Seen);
    }
}
