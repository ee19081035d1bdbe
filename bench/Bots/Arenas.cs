/*
 * Plays one Team battle per seed for each kind of person and prints kills, deaths and wins.
 * Measure calls Fight for each seed, then pools the results. Fight seeds the random numbers,
 * enters the arena, waits for the battle to begin, and lets the person play frame by frame until
 * it ends.
 */
using System.Diagnostics;
using Tavrin.Battle;
using Tavrin.Battle.Tests;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>What whole Team battles are like for two kinds of people, each with four bots against five.</summary>
static class Arenas
{
    const int Playing = 1, Mates = 4, Rivals = 5;

    static readonly (string Name, string Goal)[] Kinds = [("beginner", "kills as often as he dies, or more often"), ("good", "does better, but loses some")];

    public static void Measure(int[] seeds)
    {
        foreach (var (kind, goal) in Kinds)
        {
            Console.WriteLine($"{kind} in Team battle (goal: {goal})");
            var fights = Array.ConvertAll(seeds, seed => Fight(seed, Lives.Make(kind)));
            // Game time, not real time. Kills and deaths are summed over all fights before
            // dividing, so a long fight weighs more than a short one.
            var minutes = fights.Sum(static fight => fight.Seconds) / 60;
            var (kills, deaths) = (fights.Sum(static fight => fight.Kills), fights.Sum(static fight => fight.Deaths));
            Console.WriteLine($"  {kind}: {kills / minutes:0.0} kills and {deaths / minutes:0.0} deaths a minute, {(double)kills / deaths:0.00} for one; his team wins {fights.Count(static fight => fight.Wins)} of {fights.Length}");
        }
    }

    static (double Seconds, int Kills, int Deaths, bool Wins) Fight(int seed, Person person)
    {
        Randoms.Seed(seed);
        // The player's own id names his team in the roster, and finds its score again at the end.
        var own = CharacterDataManager.instance!.PlayerUID;
        IslandRun.Enter("AgainstSingleTest", 1003, new TestBackend { Roster = [.. Enumerable.Repeat((own, Playing), Mates), .. Enumerable.Repeat(("rivals", Playing), Rivals)] }, "mathCode=1003-13");
        var mode = NetworkClient.Objects.Select(static identity => identity.SceneObject.Get<GameModeAgainst>()).First(static mode => mode != null)!;
        IslandRun.RunUntil(() => mode.battleHasBegin);
        // Time.Now measures the battle in game time, the stopwatch how long it took to simulate.
        // The printed line shows both.
        var (player, start, clock) = (IslandRun.Player, Time.Now, Stopwatch.StartNew());
        while (!mode.battleHasEnd)
        {
            // Fed keys stay down until released, so they are let go while he is dead.
            if (player.Actor.Died) Person.Rest();
            else person.Play();
            Lives.RunFrame();
        }
        Person.Rest();
        var (ours, theirs) = (mode.teamDatas[own].teamScore, mode.teamDatas["rivals"].teamScore);
        var figures = player.CharDataOwner;
        Console.WriteLine($"  seed {seed}: {figures.KillNum} kills, {figures.DiedCount} deaths, {ours} to {theirs} after {TimeSpan.FromSeconds(Time.Now - start):m\\:ss} ({clock.Elapsed.TotalSeconds:0} s)");
        // A draw does not count as a win.
        return (Time.Now - start, figures.KillNum, figures.DiedCount, ours > theirs);
    }
}
