using System.Numerics;
using Tavrin.Ai;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>How long each level needs to kill, with the guns that it draws.</summary>
static class Duels
{
    const int Levels = 4, Metres = 20, DeadlyDamage = 100, LongestSeconds = 90;

    static readonly Vector3 Square = new(850, 6, 760);

    public static void Measure(int[] seeds)
    {
        Console.WriteLine($"Seconds for {DeadlyDamage} damage to a player without armour who stands in the open at {Metres} m (goal: 5 or more at level 1)");
        var island = new IslandRun();
        island.AddBot();
        IslandRun.BeginQuietBattle();
        for (var level = 1; level <= Levels; level++)
        {
            var seconds = seeds.Select(seed => Fight(island, level, seed)).Order().ToArray();
            Console.WriteLine($"  level {level}: {seconds[0]:0.0} at least, {seconds[seconds.Length / 2]:0.0} in the middle, {seconds[^1]:0.0} at most");
        }
    }

    static double Fight(IslandRun island, int level, int seed)
    {
        Randoms.Seed(seed);
        IslandRun.Player.Transform.Position = Square;
        var eye = Vector3.UnitY;
        var spot = Enumerable.Range(0, 1000).Select(static _ => IslandRun.Around(Square, Metres)).First(spot => AIController.IsClear(spot + eye, Square + eye));
        var bot = island.Place(level, spot);
        var start = Time.Now;
        for (var damage = 0; damage < DeadlyDamage && Time.Now - start < LongestSeconds;) damage += IslandRun.Step();
        var seconds = Time.Now - start;
        IslandRun.Dismiss(bot);
        return seconds;
    }
}
