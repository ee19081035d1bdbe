using Tavrin.Engine;

namespace Tavrin.Social;

/// <summary>The list of forbidden words, content/BuiltIn/dirty.txt: one a line.</summary>
public static class DirtyWords
{
    /// <summary>None when the file is missing.</summary>
    public static string[] Load() => Parse(Assets.LoadBuiltIn<TextAsset>("dirty")?.Text);

    public static string[] Parse(string? list) => list?.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? [];
}
