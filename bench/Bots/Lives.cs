/*
 * Plays whole Survival battles for four kinds of people and prints how long they live, how they
 * place and whether bots appear where they must not. Measure makes a new Person per seed and hands
 * him to Live. Live sets up the battle, lands the player, then repeats three steps each frame: the
 * person plays, the frame runs, and the records are taken. Arenas borrows Make and RunFrame for
 * its own battles.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Bench;

/// <summary>What a whole Survival is like for people of four kinds, from the landing to their end.</summary>
static class Lives
{
    const int BotCount = 49, FlightSeconds = 40, LongestMinutes = 15, FramesPerSecond = 30;
    const float TownMetres = 60, DeepMetres = 0.6f, SightMetres = 200;

    static readonly (string Name, string Goal, Func<Person> Make)[] Kinds =
    [
        ("beginner", "median over 4:00, none under 1:00, shoots in 9 of 10, kills in 6 of 10", static () => new Person(EHabit.Plays, aimErrorDegrees: 1.8f, turnDegreesPerSecond: 60)),
        ("good", "wins 2 to 4 of 10", static () => new Person(EHabit.Plays, aimErrorDegrees: 0.5f, turnDegreesPerSecond: 160, stepsHeardMetres: 15)),
        ("stands", "better than 35th in 1 of 10 at most", static () => new Person(EHabit.Stands)),
        ("walks", "better than 35th in 1 of 10 at most", static () => new Person(EHabit.Walks)),
    ];

    /// <summary>
    /// The name must be one of Names. For another, Find gives an empty entry with no function to
    /// call.
    /// </summary>
    public static Person Make(string name) => Array.Find(Kinds, kind => kind.Name == name).Make();

    public static string[] Names => Array.ConvertAll(Kinds, static kind => kind.Name);

    public static void Measure(string? name, int[] seeds)
    {
        foreach (var (kind, goal, make) in Kinds)
        {
            // No name means all kinds.
            if (name != null && name != kind) continue;
            Console.WriteLine($"{kind} (goal: {goal}; nobody appears in sight, in water or in poison)");
            // A new person for each life, because he keeps what he noticed, his path and his
            // timers from frame to frame.
            var lives = Array.ConvertAll(seeds, seed => Live(seed, make()));
            Console.WriteLine($"  {kind}: median {lives.Select(static life => life.Seconds).Order().ElementAt(lives.Length / 2) / 60:0.0} min, least {lives.Min(static life => life.Seconds):0} s; "
                + $"of {lives.Length} {lives.Count(static life => life.HasShot)} shoot, {lives.Count(static life => life.Kills > 0)} kill, {lives.Count(static life => life.Place == 1)} win, "
                + $"{lives.Count(static life => life.Place < 35)} better than 35th; {lives.Sum(static life => life.Faults)} bots appear where they must not");
            Console.WriteLine($"  {Company.Sum(Array.ConvertAll(lives, static life => life.Company), lives.Sum(static life => life.Seconds))}");
        }
    }

    static Life Live(int seed, Person person)
    {
        Randoms.Seed(seed);
        var island = new IslandRun();
        for (var i = 0; i < BotCount; i++) island.AddBot(team: $"bots{i}");
        IslandRun.BeginBattle(isFrail: true);
        // 1,200 frames pass before he is set down, while the battle is already running.
        for (var frame = 0; frame < FlightSeconds * FramesPerSecond; frame++) RunFrame();
        var player = IslandRun.Player;
        player.Transform.Position = IslandRun.Around(IslandRun.PlaceOf(seed), Randoms.Range(0, TownMetres));
        TrainingRun.Run(2);
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, player.NetId);

        var mode = Network.NetworkClient.Objects.Select(static identity => identity.SceneObject.Get<GameModeSurvival>()).First(static mode => mode != null)!;
        // Bots that are already there when he lands are not judged as newly appeared.
        var met = new HashSet<CharacterNetCore>(StallWatch.Bots);
        var faults = new List<string>();
        var company = new Company();
        var start = Time.Now;
        while (!player.CharDataOwner.CheckIsDie() && !mode.battleHasEnd && Time.Now - start < LongestMinutes * 60)
        {
            person.Play();
            RunFrame();
            company.Look();
            // A bot that was left behind, and comes again, must not be seen either.
            met.IntersectWith(StallWatch.Bots);
            // Add succeeds only for a bot that was absent the frame before, so its place is judged
            // once, in the frame it appears.
            foreach (var bot in StallWatch.Bots)
                if (met.Add(bot) && FaultOf(bot) is { } fault) faults.Add($"{fault} at {Time.Now - start:0} s, {MetresTo(bot):0} m");
        }
        // Releases his keys, which would otherwise stay down into the next battle.
        Person.Rest();
        TrainingRun.Run(1);

        var end = player.CharDataOwner;
        var isDead = end.CheckIsDie();
        // A dead player comes right behind those still alive, so 34 survivors make him 35th. One
        // who lives is first.
        var life = new Life(Time.Now - start, isDead ? mode.survivalCount + 1 : 1, person.HasShotAtSomebody, end.KillNum, faults.Count, company);
        // Stays null when no character killed him, and his death is then put down to the island.
        var killer = isDead ? CharacterManager.GetCharacterServer(end.killerId) : null;
        var cause = killer != null ? $"by a bot of level {killer.CharData.level} with {ItemConfigUtils.GetItemConfigDisplayName(end.killerWeaponID)} from {MetresTo(killer):0} m" : isDead ? "by the island" : "wins";
        Console.WriteLine($"  seed {seed}: place {life.Place} after {TimeSpan.FromSeconds(life.Seconds):m\\:ss}, {life.Kills} kills{(life.HasShot ? "" : ", no shot")}, {cause}{(faults.Count > 0 ? "; " : "")}{string.Join(", ", faults)}");
        return life;
    }

    /// <summary>Half as many as on a screen, since there are so many battles to play.</summary>
    public static void RunFrame() => FrameLoop.RunFrame(1.0 / FramesPerSecond);

    static float MetresTo(CharacterNetCore other) => Vector3.Distance(other.Transform.Position, IslandRun.Player.Transform.Position);

    /// <summary>
    /// Gives the first fault that applies, or null for none. Water is tested before poison, and
    /// sight comes last.
    /// </summary>
    static string? FaultOf(CharacterNetCore bot)
    {
        var place = bot.Transform.Position;
        var head = place + Vector3.UnitY * 1.6f;
        if (place.Y < -DeepMetres) return "IN WATER";
        if (IslandRun.Circle.Poisoning && !IslandRun.Circle.CalcInSafe(place)) return "IN POISON";
        // The way he is looking does not matter. A clear line from his eye to the bot's head
        // within 200 m is enough.
        return MetresTo(bot) < SightMetres && AIController.IsClear(Person.EyePoint, head) ? "IN SIGHT" : null;
    }

    readonly record struct Life(double Seconds, int Place, bool HasShot, int Kills, int Faults, Company Company);
}
