using System.Runtime.CompilerServices;

namespace Tavrin.Battle.Tests;

/// <summary>The assets that are named but not made yet. An error about one of them fails no test.</summary>
public static class OwedAssets
{
    public static IReadOnlyList<string> Paths { get; } =
        [.. File.ReadLines(Path.Combine(Repository.Root, "tests", "owed-assets.txt")).Where(static line => line != "" && !line.StartsWith('#'))];

    [ModuleInitializer]
    internal static void Excuse() => GameWorld.IsExcused = static error => Paths.Any(error.Contains);
}
