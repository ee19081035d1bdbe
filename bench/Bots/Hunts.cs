/*
 * Lets six bots hunt a player who changes his hideout about one place per seed, and prints what
 * StallWatch saw of them. Hunt places the bots, steps the game and dismisses them, since the next
 * seed uses the same battle.
 */
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>Bots hunt a player among the houses of one place after the other.</summary>
static class Hunts
{
    const int Hunters = 6, Hideouts = 6, FramesAtHideout = 15 * 60;

    public static void Measure(int[] seeds)
    {
        Console.WriteLine($"{Hunters} bots hunt a player who hides about a place {StallWatch.Goal}");
        var island = new IslandRun();
        island.AddBot();
        IslandRun.BeginQuietBattle();
        foreach (var seed in seeds) Hunt(island, seed);
    }

    static void Hunt(IslandRun island, int seed)
    {
        Randoms.Seed(seed);
        var place = IslandRun.PlaceOf(seed);
        for (var i = 0; i < Hunters; i++) island.Place(level: 3, IslandRun.Around(place, 60));
        var watch = new StallWatch();
        // Six hideouts of 900 frames make 5,400.
        for (var frame = 0; frame < Hideouts * FramesAtHideout; frame++)
        {
            // True at frame 0 too, so he hides before the first step.
            if (frame % FramesAtHideout == 0) IslandRun.Player.Transform.Position = IslandRun.Around(place, Randoms.Range(5f, 45f));
            IslandRun.Step();
            watch.Look();
        }
        Console.WriteLine($"  seed {seed}: {watch}");
        IslandRun.Dismiss(StallWatch.Bots);
    }
}
