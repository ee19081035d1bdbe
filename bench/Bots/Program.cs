using System.Numerics;
using Tavrin.Ai;
using Tavrin.Bench;
using Tavrin.Character;
using Tavrin.Engine;

// Survival bots on the island: what 24 of them cost a frame, how long each level needs to kill, and whether any gets stuck.
const int Crowd = 24, Frames = 30, Duels = 12;
Vector3[] places =
[
    new(850, 6, 760), new(780, 3, 430), new(490, 21, 570), new(1160, 8, 900), new(1140, 6, 600),
    new(570, 58, 990), new(900, 6, 1060), new(1110, 22, 1240), new(1370, 5, 1180), new(240, 19, 1050),
];

using var client = new TrainingRun();
var island = new IslandRun();
for (var i = 0; i < Crowd + 25; i++) island.AddBot();
var playing = Calls.Measure(Frames / 3, TrainingRun.Run);
IslandRun.Manager.DataManager.RevokeAllFromClient();
TrainingRun.Report($"Simulating {Crowd} of the warm-up's 49 bots", playing, Calls.Measure(Frames / 3, TrainingRun.Run), " (goal: under 4 ms)");

IslandRun.BeginBattle();
var player = IslandRun.Player.Transform;
var alone = Calls.Measure(Frames, Steps);
var crowd = Enumerable.Range(0, Crowd).Select(_ => island.Place(level: 1, IslandRun.Around(player.Position, 30))).ToArray();
TrainingRun.Report($"A fight with {Crowd} bots, the server's work included,", Calls.Measure(Frames, Steps), alone, " (goal: under 4 ms)");
Dismiss(crowd);

Console.WriteLine("Seconds for 100 damage to a player without armour who stands in the open at 20 m, with the guns drawn (goal: 5 or more at level 1)");
for (var level = 1; level <= 4; level++)
{
    var seconds = Enumerable.Range(0, Duels).Select(seed => Duel(level, seed)).Order().ToArray();
    Console.WriteLine($"  level {level}: {seconds[0]:0.0} at least, {seconds[Duels / 2]:0.0} in the middle, {seconds[^1]:0.0} at most");
}

Console.WriteLine("Six bots hunt a player who hides about a place for 90 s (goal: none is stuck for more than 5 s)");
foreach (var (seed, place) in places.Index()) Hunt(seed, place);

void Steps(int count)
{
    for (var i = 0; i < count; i++) IslandRun.Step();
}

void Dismiss(params CharacterNetCore[] bots)
{
    foreach (var bot in bots) bot.CharDataOwner.Suicide();
    Steps(90);
}

double Duel(int level, int seed)
{
    const int LongestSeconds = 90;
    Randoms.Seed(seed);
    player.Position = places[0];
    var eye = Vector3.UnitY;
    var spot = Enumerable.Range(0, 1000).Select(_ => IslandRun.Around(places[0], 20)).First(spot => AIController.IsClear(spot + eye, places[0] + eye));
    var bot = island.Place(level, spot);
    var start = Time.Now;
    for (var damage = 0; damage < 100 && Time.Now - start < LongestSeconds;) damage += IslandRun.Step();
    var seconds = Time.Now - start;
    Dismiss(bot);
    return seconds;
}

// A bot is stuck for as long as it keeps pushing its stick and stays within two metres of one spot.
void Hunt(int seed, Vector3 place)
{
    Randoms.Seed(seed);
    var bots = Enumerable.Range(0, 6).Select(_ => island.Place(level: 3, IslandRun.Around(place, 60))).ToArray();
    var spots = bots.Select(static bot => (Place: bot.Transform.Position, Pushing: 0f)).ToArray();
    var longest = (Seconds: 0f, Place: Vector3.Zero);
    for (var frame = 0; frame < 90 * 60; frame++)
    {
        if (frame % (15 * 60) == 0) player.Position = IslandRun.Around(place, Randoms.Range(5f, 45f));
        IslandRun.Step();
        foreach (var (i, bot) in bots.Index())
        {
            var isFighting = bot.Get<AIController>() is { IsFiring: true };
            if (isFighting || BotRules.LevelDistance(bot.Transform.Position, spots[i].Place) > 2) spots[i] = (bot.Transform.Position, 0);
            if (bot.Actor.MoveSpeed > 0) spots[i].Pushing += Time.Delta;
            if (spots[i].Pushing > longest.Seconds) longest = (spots[i].Pushing, spots[i].Place);
        }
    }
    Console.WriteLine($"  around ({place.X}, {place.Z}): {longest.Seconds:0.0} s at {longest.Place:0.0}");
    Dismiss(bots);
}
