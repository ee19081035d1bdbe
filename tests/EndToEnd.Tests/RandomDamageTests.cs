using System.Diagnostics;
using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

/// <summary>
/// A byte or a line of one file after another is damaged, of the game as it is installed and of the player's own files.
/// It takes several minutes, so it runs only when asked for: docs/testing.md.
/// </summary>
public sealed class RandomDamageTests(ITestOutputHelper output)
{
    const int Damages = 200, Players = 4;

    static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    [Fact(Explicit = true)]
    public void The_game_starts_or_says_what_is_wrong_and_the_player_is_who_he_was()
    {
        var faults = Enumerable.Range(1, Players).AsParallel().WithDegreeOfParallelism(Players).SelectMany(static player => Play(player)).ToList();
        foreach (var (what, count) in faults.CountBy(static each => each.Outcome)) output.WriteLine($"{count} times: {what}");
        Assert.DoesNotContain(faults, static each => each.IsBad);
    }

    static List<(string Outcome, bool IsBad)> Play(int player)
    {
        var (random, data) = (new Random(player), ProgramRun.DataOf($"player{player}"));
        var installation = ProgramRun.DataOf($"installation{player}");
        Copy(Path.Combine(AppContext.BaseDirectory, "..", "..", "Launcher", new DirectoryInfo(AppContext.BaseDirectory).Name), installation);
        Copy(Folders.Content, Path.Combine(installation, "content"));
        var self = Start(installation, data).Who;
        var outcomes = new List<(string, bool)>();
        for (var i = 0; i < Damages / Players; i++)
        {
            // Each folder in its turn, or the many pictures would leave nothing for the few that matter.
            string[] folders = [data, installation, .. Directory.GetDirectories(Path.Combine(installation, "content"))];
            var folder = folders[i % folders.Length];
            var files = Directory.GetFiles(folder, "*", folder == data || folder == installation ? SearchOption.TopDirectoryOnly : SearchOption.AllDirectories);
            var file = files[random.Next(files.Length)];
            var whole = File.ReadAllBytes(file);
            File.WriteAllBytes(file, Damage(whole, random));

            var (who, said) = Start(installation, data);
            // What was installed is installed again. The player's own files he cannot replace.
            if (folder != data) File.WriteAllBytes(file, whole);
            var isBad = who == null ? said == "" : who != self;
            var outcome = who == null ? $"it says '{said}'" : who == self ? "it starts" : $"he is '{who}', not '{self}'";
            outcomes.Add((isBad || who == null ? $"{Path.GetRelativePath(ProgramRun.DataOf(""), file)}: {outcome}" : outcome, isBad));
        }
        return outcomes;
    }

    static byte[] Damage(byte[] whole, Random random)
    {
        if (whole.Length == 0) return [0];
        var at = random.Next(whole.Length);
        if (random.Next(2) == 0) return [.. whole[..at], (byte)(whole[at] ^ random.Next(1, 256)), .. whole[(at + 1)..]];
        // A file without lines loses what follows.
        var end = Array.IndexOf(whole, (byte)'\n', at);
        return [.. whole[..(Array.LastIndexOf(whole, (byte)'\n', at) + 1)], .. end < 0 ? [] : whole[(end + 1)..]];
    }

    /// <summary>Who has played, if the game has started, and the last words that it has said.</summary>
    static (string? Who, string Said) Start(string installation, string data)
    {
        using var run = new ProgramRun(Path.Combine(installation, "tavrin"), false, "--headless", "--data", data, "--drive", Path.Combine(Repository.Root, "tests", "Drives", "failures", "who.lua"));
        for (var clock = Stopwatch.StartNew(); !run.HasEnded; Thread.Sleep(20))
            if (clock.Elapsed > patience) return (null, "");
        run.WaitForEnd();
        var lines = run.Errors.Split('\n');
        return (Array.Find(lines, static line => line.Contains("drive: is "))?.Split("drive: is ")[1], lines[0]);
    }

    static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
