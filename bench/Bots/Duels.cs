/*
 * Measures how long a bot of each level takes to deal 100 damage to a player standing in the open,
 * at 4, 10 and 20 m. Measure runs one Fight per seed and prints the spread of the times and of the
 * longest silences. One battle serves all fights, so each dismisses its bot before the next
 * starts.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>How long each level needs to kill, with the guns that it draws, and how long it leaves him in peace meanwhile.</summary>
static class Duels
{
    const int Levels = 4, DeadlyDamage = 100, LongestSeconds = 90;

    static readonly Vector3 Square = new(850, 6, 760);

    public static void Measure(int[] seeds)
    {
        Console.WriteLine($"Seconds for {DeadlyDamage} damage to a player without armour who stands in the open (goal: 5 or more at level 1 from 20 m), and the longest without a shot");
        var island = new IslandRun();
        island.AddBot();
        IslandRun.BeginQuietBattle();
        foreach (var metres in (int[])[4, 10, 20])
        {
            for (var level = 1; level <= Levels; level++)
            {
                // ToArray makes each fight run once. Without it, both calls of Spread below would
                // fight them all again.
                var fights = seeds.Select(seed => Fight(island, level, metres, seed)).ToArray();
                Console.WriteLine($"  {metres,2} m, level {level}: {Spread(fights.Select(static fight => fight.Seconds))}; silent for {Spread(fights.Select(static fight => fight.Silence))}");
            }
        }
    }

    static string Spread(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        // Needs at least one value. Of five seeds, the middle is the third.
        return $"{sorted[0]:0.0} at least, {sorted[sorted.Length / 2]:0.0} in the middle, {sorted[^1]:0.0} at most";
    }

    static (double Seconds, double Silence) Fight(IslandRun island, int level, int metres, int seed)
    {
        Randoms.Seed(seed);
        IslandRun.Player.Transform.Position = Square;
        var eye = Vector3.UnitY;
        // Draws until a spot has a clear line to the player at 1 m height. A thousand failures in
        // a row throw.
        var spot = Enumerable.Range(0, 1000).Select(_ => IslandRun.Around(Square, metres)).First(spot => AIController.IsClear(spot + eye, Square + eye));
        var bot = island.Place(level, spot);
        var start = Time.Now;
        // With lastShot at its maximum, the difference below is negative until the bot first
        // fires, so the wait for the first shot is not silence.
        var (lastShot, silence) = (double.MaxValue, 0.0);
        // Step restores the player's health each frame, so he outlives the damage, which adds up
        // here. The fight ends after 90 s at the latest.
        for (var damage = 0; damage < DeadlyDamage && Time.Now - start < LongestSeconds;)
        {
            damage += IslandRun.Step();
            if (bot.Get<AIController>() is { IsFiring: true }) lastShot = Time.Now;
            silence = Math.Max(silence, Time.Now - lastShot);
        }
        var seconds = Time.Now - start;
        IslandRun.Dismiss(bot);
        return (seconds, silence);
    }
}
