namespace Tavrin.Tests;

/// <summary>The assets that are named but not made yet.</summary>
static class OwedAssets
{
    public static IReadOnlyList<string> Paths { get; } =
        [.. File.ReadLines(Path.Combine(Repository.Root, "tests", "owed-assets.txt")).Where(static line => line != "" && !line.StartsWith('#'))];

    /// <summary>An error about one of them fails no battle.</summary>
    public static bool AreNamedIn(string error) => Paths.Any(error.Contains);
}
