namespace Tavrin.Tests;

/// <summary>The assets that are named but not made yet.</summary>
static class OwedAssets
{
    const string Unsorted = "# Not sorted yet";

    static readonly string file = Path.Combine(Repository.Root, "tests", "owed-assets.txt");

    public static IReadOnlyList<string> Paths { get; private set; } = Read();

    /// <summary>An error about one of them fails no battle.</summary>
    public static bool AreNamedIn(string error) => Paths.Any(error.Contains);

    /// <summary>Strikes what is not missing any more, and adds what is new at the end.</summary>
    public static void Rewrite(IReadOnlyCollection<string> missing)
    {
        var lines = File.ReadLines(file).Where(line => !IsPath(line) || missing.Contains(line)).ToList();
        var added = missing.Except(Paths).ToList();
        if (added.Count > 0 && !lines.Contains(Unsorted)) lines.AddRange(["", Unsorted]);
        File.WriteAllLines(file, [.. lines, .. added]);
        Paths = Read();
    }

    static List<string> Read() => [.. File.ReadLines(file).Where(IsPath)];

    static bool IsPath(string line) => line != "" && !line.StartsWith('#');
}
