/*
 * Records, frame by frame, which bots come into the player's clear view, from which side, and how
 * long he sees nobody. Look must run once a frame after the person has moved, as it derives his
 * direction from his own steps. Meet sorts a new bot by that direction. Sum pools the records of
 * many battles into one line of medians, rates and shares.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>Whom a player meets in a battle, from where they come, and how long he is alone between them.</summary>
sealed class Company
{
    /// <summary>An enemy in clear view within the first is met; others who fight within the second are heard.</summary>
    const float MetMetres = 90, HeardMetres = 150;
    const float AheadDegrees = 60, BehindDegrees = 120, StrideMetres = 3, ChestMetres = 1.2f;
    /// <summary>He is alone when he has seen nobody for so long.</summary>
    const double AloneSeconds = 8;

    /// <summary>
    /// Times are kept relative to this, so lastMet at 0 means that the first quiet spell starts
    /// here.
    /// </summary>
    readonly double start = Time.Now;
    readonly HashSet<CharacterNetCore> met = [];
    /// <summary>
    /// Pairs of bot ids, the smaller first. Bots 7 and 12 shooting at each other both give (7, 12),
    /// which counts once.
    /// </summary>
    readonly HashSet<(uint, uint)> fights = [];
    readonly List<double> quiet = [];
    Vector3 stride, strideStart = IslandRun.Player.Transform.Position;
    double lastMet;
    int ahead, behind, joined;

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        var now = Time.Now - start;
        var player = IslandRun.Player;
        var here = player.Transform.Position;
        // The direction changes only after 3 m of level movement, so it shows where he is going
        // and not the jitter of one frame. While he stands, the last direction holds.
        if (Maths.LevelDistance(here, strideStart) > StrideMetres) (stride, strideStart) = (here - strideStart, here);
        // Taken before the loop, because lastMet changes inside it. Two bots that come into view
        // in the same frame after a quiet spell are both first.
        var isAlone = now - lastMet > AloneSeconds;
        foreach (var bot in StallWatch.Bots)
        {
            if (bot.Get<SurvivalAIController>() is not { } mind || bot.Actor.Over) continue;
            var metres = mind.MetresTo(player.Actor);
            if (metres < HeardMetres && mind.IsFiring && mind.AttackTarget is { } enemy && enemy != player.Actor) fights.Add((Math.Min(bot.NetId, enemy.NetId), Math.Max(bot.NetId, enemy.NetId)));
            if (metres > MetMetres || !AIController.IsClear(Person.EyePoint, bot.Transform.Position + Vector3.UnitY * ChestMetres)) continue;
            // A bot counts once, however often it returns, but each frame in view renews lastMet
            // below.
            if (met.Add(bot)) Meet(bot.Transform.Position - here, isFirst: isAlone);
            if (now - lastMet > AloneSeconds) quiet.Add(now - lastMet);
            lastMet = now;
        }
    }

    /// <summary>One line for many battles.</summary>
    public static string Sum(Company[] all, double seconds)
    {
        // At least 1, so that battles without a meeting do not divide by zero.
        var count = Math.Max(1, all.Sum(static one => one.met.Count));
        return $"meets the first after {Middle(static one => one.quiet.FirstOrDefault())} s, then is alone for {Middle(static one => one.quiet.Skip(1).DefaultIfEmpty().Max())} s at the longest (medians); "
            + $"meets {count * 60 / seconds:0.0} a minute, {Share(static one => one.ahead)} from ahead, {Share(static one => one.behind)} from behind, {Share(static one => one.joined)} while there is another; "
            + $"hears {all.Sum(static one => one.fights.Count) * 60 / seconds:0.0} fights of others a minute";

        string Middle(Func<Company, double> value) => $"{all.Select(value).Order().ElementAt(all.Length / 2):0}";

        string Share(Func<Company, int> part) => $"{100 * all.Sum(part) / count} %";
    }

    void Meet(Vector3 way, bool isFirst)
    {
        // 30 degrees off his course is ahead, 150 is behind, and 90 is neither.
        var degrees = MathF.Abs(Maths.DeltaAngle(Yaw(stride), Yaw(way)));
        if (degrees < AheadDegrees) ahead++;
        if (degrees > BehindDegrees) behind++;
        if (!isFirst) joined++;

        static float Yaw(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;
    }
}
