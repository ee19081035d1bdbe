using System.Diagnostics;

namespace Tavrin.EndToEnd.Tests;

/// <summary>
/// Two players play one short Survival after another, while one process is killed at a random moment of each.
/// It takes a quarter of an hour, so it runs only when asked for: docs/testing.md.
/// </summary>
public sealed class RandomKillTests(ITestOutputHelper output) : IDisposable
{
    const int Kills = 20, Speed = 4;
    const string Script = "failures/endure.lua";

    static readonly TimeSpan patience = TimeSpan.FromMinutes(4);
    static readonly string[] options =
    [
        "--speed", $"{Speed}",
        .. ((string[])["BattleMatch.9.MaxCount=6", "BattleModel.1001.PreBattleTime=10", "PoisonCircleConfig.1.PoisonSafeTime=45"]).SelectMany(Set),
        .. Enumerable.Range(2, 7).SelectMany(static level => (string[])[$"{level}.PoisonSafeTime=1", $"{level}.CircleMoveTime=3", $"{level}.PoisonDamage=30"])
            .SelectMany(static cell => Set("PoisonCircleConfig." + cell)),
    ];

    readonly List<ProgramRun> runs = [];
    readonly Dictionary<string, ProgramRun> players = [];
    ProgramRun lobby = null!;
    int port;

    public void Dispose() => runs.ForEach(static run => run.Dispose());

    [Fact(Explicit = true)]
    public void All_play_again_after_the_server() => KillAgainAndAgain(port: 21_000, static () => ProgramRun.Find("lobby", "server").ForEach(static server => server.Kill()));

    [Fact(Explicit = true)]
    public void All_play_again_after_the_lobby() => KillAgainAndAgain(port: 21_200, () =>
    {
        lobby.Kill();
        lobby.WaitForEnd();
        StartLobby();
    });

    [Fact(Explicit = true)]
    public void All_play_again_after_a_client() => KillAgainAndAgain(port: 21_400, () =>
    {
        players["ann"].Kill();
        players["ann"].WaitForEnd();
        StartPlayer("ann");
    });

    /// <param name="port">Fixed, since a lobby that starts again must be where it was.</param>
    void KillAgainAndAgain(int port, Action kill)
    {
        this.port = port;
        StartLobby();
        StartPlayer("ann");
        StartPlayer("bob");
        WaitForNewRound();
        var round = Stopwatch.StartNew();
        WaitForNewRound();
        var (roundTime, random) = (round.Elapsed, new Random(port));

        for (var i = 0; i < Kills; i++)
        {
            // From the warm-up of one round, through its result and the next match, to the loading of the next.
            var moment = roundTime * (i + random.NextDouble()) / Kills;
            Thread.Sleep(moment);
            output.WriteLine($"Kill {i + 1}, after {moment.TotalSeconds:F1} of {roundTime.TotalSeconds:F1} s");
            kill();
            WaitForNewRound();
        }

        var texts = runs.SelectMany(static run => run.Errors.Split('\n')).Where(static line => line.Contains("reads: ")).Select(static line => line.Split("reads: ")[1]);
        foreach (var (text, count) in texts.CountBy(static text => text)) output.WriteLine($"{count} times: {text}");
    }

    static string[] Set(string setting) => ["--set", setting];

    static string? RoundOf(string player) => ProgramRun.DataOf($"round of {player}.note") is var path && File.Exists(path) ? File.ReadAllText(path) : null;

    void StartLobby()
    {
        runs.Add(lobby = new ProgramRun(ProgramRun.Tavrin, false, ["lobby", "--port", $"{port}", "--data", ProgramRun.DataOf("lobby"), "--wait-for", "2", .. options]));
        lobby.WaitForLine("listens on port ");
    }

    void StartPlayer(string name) => runs.Add(players[name] = ProgramRun.Drive(Script, name, ["--join", $"127.0.0.1:{port}", .. options]));

    /// <summary>Until both stand in one that neither has been in.</summary>
    void WaitForNewRound()
    {
        var old = players.Keys.Select(RoundOf).ToArray();
        for (var clock = Stopwatch.StartNew(); RoundOf("ann") is not { } now || now != RoundOf("bob") || old.Contains(now); Thread.Sleep(50))
        {
            if (clock.Elapsed < patience && !players.Values.Any(static player => player.HasEnded)) continue;
            Assert.Fail(string.Join("\n\n", players.Select(static player => $"{player.Key} has not played again:\n{player.Value.Errors}")));
        }
    }
}
