/*
 * Measures what 24 bots add to a frame, first in the warm-up and then in a fight, by timing frames
 * with and without them.
 */
namespace Tavrin.Bench;

/// <summary>What the most bots that one client simulates add to its frame.</summary>
static class Cost
{
    const int Crowd = 24, Standing = 25, Frames = 30, SettlingFrames = 300;
    const string Goal = " (goal: under 4 ms)";

    public static void Measure()
    {
        var island = new IslandRun();
        for (var i = 0; i < Crowd + Standing; i++) island.AddBot();
        TrainingRun.Run(SettlingFrames);
        var playing = Calls.Measure(Frames / 3, TrainingRun.Run);
        // Must follow the first measurement. The same 49 bots remain for the baseline, but this
        // client no longer simulates any.
        IslandRun.Manager.DataManager.RevokeAllFromClient();
        TrainingRun.Report($"Simulating {Crowd} of the warm-up's {Crowd + Standing} bots", playing, Calls.Measure(Frames / 3, TrainingRun.Run), Goal);

        IslandRun.BeginQuietBattle();
        // The baseline is taken before the bots are placed.
        var alone = Calls.Measure(Frames, IslandRun.Steps);
        for (var i = 0; i < Crowd; i++) island.Place(level: 1, IslandRun.Around(IslandRun.Player.Transform.Position, 30));
        TrainingRun.Report($"A fight with {Crowd} bots, the server's work included,", Calls.Measure(Frames, IslandRun.Steps), alone, Goal);
    }
}
