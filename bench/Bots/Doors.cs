/*
 * Times how long an unarmed bot takes to reach and strike a player who has gone under a roof out
 * of its sight. Measure draws random spots about each seed's place and keeps up to five rooms with
 * a hidden spot outside. Visit plays one of them and removes its bot again.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>A player goes indoors, and a bot with bare fists has to come in to strike him.</summary>
static class Doors
{
    const int RoomsOfPlace = 5, LongestSeconds = 30, Draws = 2000;
    const float PlaceMetres = 60, OutsideMetres = 15, CeilingMetres = 5;

    public static void Measure(int[] seeds)
    {
        Console.WriteLine($"Seconds that a bot needs from {OutsideMetres} m to a player under a roof whom it cannot see (goal: under {LongestSeconds})");
        var island = new IslandRun();
        island.AddBot();
        IslandRun.BeginQuietBattle();
        foreach (var seed in seeds)
        {
            Randoms.Seed(seed);
            // Nothing is drawn until ToArray, and Take stops the drawing at the fifth match.
            // ToArray also finishes the search before the first visit moves anybody. Few roofs
            // among the 2,000 draws give fewer visits.
            var visits = Enumerable.Range(0, Draws)
                .Select(_ => IslandRun.Around(IslandRun.PlaceOf(seed), Randoms.Range(0, PlaceMetres)))
                .Where(HasRoof)
                .Select(static room => (Room: room, Outside: IslandRun.Around(room, OutsideMetres)))
                .Where(static visit => !HasRoof(visit.Outside) && !AIController.IsClear(visit.Outside + Vector3.UnitY, visit.Room + Vector3.UnitY))
                .Take(RoomsOfPlace)
                .ToArray();
            Console.WriteLine($"  seed {seed}: {string.Join(", ", visits.Select(visit => Visit(island, visit.Outside, visit.Room)))}");
        }
    }

    /// <summary>
    /// Something blocks the line from 1 m to 5 m above the place.
    /// </summary>
    static bool HasRoof(Vector3 place) => !AIController.IsClear(place + Vector3.UnitY, place + Vector3.UnitY * CeilingMetres);

    static string Visit(IslandRun island, Vector3 outside, Vector3 room)
    {
        // He starts beside the bot, so that it takes him as its target. Only then is he moved
        // indoors and the clock started.
        IslandRun.Player.Transform.Position = outside;
        var bot = island.Place(level: 4, outside, isArmed: false);
        IslandRun.RunUntil(() => bot.Get<AIController>()?.AttackTarget != null);
        IslandRun.Player.Transform.Position = room;
        var start = Time.Now;
        var isStruck = false;
        while (!isStruck && Time.Now - start < LongestSeconds) isStruck = IslandRun.Step() > 0;
        // After 30 s without damage, the line names both positions, so that the route can be
        // looked up.
        var outcome = isStruck ? $"{Time.Now - start:0.0}" : $"NEVER from {bot.Transform.Position:0} to {room:0}";
        IslandRun.Dismiss(bot);
        return outcome;
    }
}
