using System.Diagnostics;

// How long a player waits: from "./play", once it is built, through the logos, packs and scripts, to the lobby.
// Needs a screen: xvfb-run -a -s "-screen 0 1280x720x24" artifacts/bin/Start.Bench/release/Tavrin.Start.Bench
const double goalSeconds = 5;
const int runs = 5;
const string inLobby = "the lobby is drawn";

var play = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../play"));
var data = Directory.CreateTempSubdirectory("start-bench").FullName;
// A drive begins after the lobby's first frame.
var drive = Path.Combine(data, "tell.lua");
File.WriteAllText(drive, $"require('log').warning '{inLobby}'");
// The first start may still have to build.
var times = Enumerable.Range(0, runs + 1).Select(_ => TimeStart()).ToList()[1..];
Directory.Delete(data, recursive: true);
if (times.Contains(null))
{
    Console.Error.WriteLine("The game ended before its lobby opened. Is there a screen?");
    return 1;
}
times.Sort();
Console.WriteLine($"From ./play to the lobby, logos included: {times[runs / 2]:0.00} s, at most {times[^1]:0.00} s (goal: under {goalSeconds} s)");
return times[runs / 2] < goalSeconds ? 0 : 1;

double? TimeStart()
{
    var start = Stopwatch.GetTimestamp();
    using var game = Process.Start(new ProcessStartInfo(play, ["--data", data, "--drive", drive])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    })!;
    game.BeginOutputReadLine();
    double? seconds = null;
    while (game.StandardError.ReadLine() is { } line)
        if (line.EndsWith(inLobby, StringComparison.Ordinal)) seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
    game.WaitForExit();
    return seconds;
}
