/*
 * Plays a whole Survival battle per seed with 49 bots and reports through StallWatch how they got
 * stuck or moved. Play moves the player a stop further inward every 720 frames, steps the game and
 * lets the watch look at the bots. Bots that have been placed for too long are removed, so that
 * the spare ones get their turn.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>Whole battles with the shipped spawners and circles. The player works his way inward, and outlives each bot.</summary>
static class Battles
{
    const int BotCount = 49, LongestMinutes = 14;
    const int FramesAtStop = 12 * 60;
    const float StrideMetres = 60, BotLifeSeconds = 75;

    public static void Measure(int[] seeds)
    {
        Console.WriteLine($"Whole battles {StallWatch.Goal}");
        foreach (var seed in seeds) Play(seed);
    }

    static void Play(int seed)
    {
        Randoms.Seed(seed);
        var island = new IslandRun();
        // A team for each bot, since bots of one team leave each other alone.
        for (var i = 0; i < BotCount; i++) island.AddBot(team: $"bots{i}");
        IslandRun.BeginBattle();
        var player = IslandRun.Player.Transform;
        player.Position = IslandRun.Around(player.Position, Randoms.Range(0f, 400f));
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, IslandRun.Player.NetId);

        var watch = new StallWatch();
        var arrivals = new Dictionary<CharacterNetCore, double>();
        var start = Time.Now;
        // Ends when no bot is spare and none is placed, or after 50,400 frames, which is 14
        // minutes at 60 a second.
        for (var frame = 0; frame < LongestMinutes * 60 * 60 && IslandRun.Manager.DataManager.SparedAICount + StallWatch.Bots.Length > 0; frame++)
        {
            if (frame % FramesAtStop == 0) player.Position = NextStop(player.Position);
            IslandRun.Step();
            watch.Look();
            // TryAdd succeeds on the first frame a bot is seen and notes its arrival. On later
            // frames it fails, and the bot's age is tested instead.
            foreach (var bot in StallWatch.Bots)
                if (!arrivals.TryAdd(bot, Time.Now) && Time.Now - arrivals[bot] > BotLifeSeconds) bot.CharDataOwner.Suicide();
        }
        Console.WriteLine($"  seed {seed}: {TimeSpan.FromSeconds(Time.Now - start):m\\:ss}, {watch.BotCount} bots placed, {watch}");
    }

    static Vector3 NextStop(Vector3 place)
    {
        // Walks toward half the inner radius, at most 60 m a stop. With a radius of 100 m, a
        // player 200 m from the centre moves 60 m, one at 80 m moves 30 m, and one at 40 m stays,
        // apart from the random offset of 30 m.
        var inward = (IslandRun.Circle.InnerCenter - place) with { Y = 0 };
        var outside = inward.Length() - IslandRun.Circle.InnerRadius / 2;
        return IslandRun.Around(place + Maths.Normalize(inward) * Math.Clamp(outside, 0, StrideMetres), MathF.Min(IslandRun.Circle.InnerRadius, StrideMetres) / 2);
    }
}
