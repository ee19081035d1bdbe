using System.Diagnostics;

// How long a player waits: from the start of the program, through its packs and scripts, to the lobby.
// Needs a screen: xvfb-run -s "-screen 0 1280x720x24" artifacts/bin/Start.Bench/release/Tavrin.Start.Bench
const double waits = 0.25 + 0.5 + 0.9; // what the logos are given: ClientEntrance.Show, and LOGOS_STAY of the scripts
const string inLobby = "当游戏初始化完成";

// Beside this program's own folder.
var program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../Launcher/release/tavrin"));
var data = Directory.CreateTempSubdirectory("start-bench").FullName;
var times = new List<double>();
for (var run = 0; run < 5; run++)
{
    var start = Stopwatch.GetTimestamp();
    using var game = Process.Start(new ProcessStartInfo(program, ["--data", data, "--quit-after", "30"])
    {
        RedirectStandardOutput = true,
        RedirectStandardError = true,
    })!;
    game.ErrorDataReceived += static (_, _) => { };
    game.BeginErrorReadLine();
    while (game.StandardOutput.ReadLine() is { } line && line != inLobby) { }
    if (game.HasExited) return Fail();
    times.Add(Stopwatch.GetElapsedTime(start).TotalSeconds - waits);
    game.Kill();
    game.WaitForExit();
}
Directory.Delete(data, recursive: true);
times.Sort();
Console.WriteLine($"From the start of the program to the lobby: {times[2]:0.00} s besides the {waits:0.00} s that the logos are given (goal: at most 3 s)");
return times[2] <= 3 ? 0 : 1;

static int Fail()
{
    Console.Error.WriteLine("The game ended before its lobby opened. Is there a screen?");
    return 1;
}
