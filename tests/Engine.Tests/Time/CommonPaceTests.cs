namespace Tavrin.Engine.Tests;

public class CommonPaceTests
{
    [Fact]
    public async Task The_faster_program_waits_for_the_slower_one_while_that_runs()
    {
        var file = Path.Combine(Folders.Data, "pace");
        var (fast, slow) = (new CommonPace(file), new CommonPace(file));
        slow.Keep(0.02);

        var second = Task.Run(() =>
        {
            for (var frame = 0; frame < 50; frame++) fast.Keep(0.02);
        });

        await Assert.ThrowsAsync<TimeoutException>(() => second.WaitAsync(TimeSpan.FromSeconds(0.3)));
        slow.Leave();
        await second.WaitAsync(TimeSpan.FromSeconds(60));
    }
}
