namespace Tavrin.Engine;

/// <summary>The 32 named colours of the game, from <c>content/Look/palette</c>.</summary>
public static class Palette
{
    static readonly Dictionary<string, Color> colors = Read();

    public static IReadOnlyDictionary<string, Color> Colors => colors;

    /// <summary>The colour of a name, or null.</summary>
    public static Color? Find(string name) => colors.TryGetValue(name, out var color) ? color : null;

    /// <summary>The colour of a name that is known to be there.</summary>
    public static Color Of(string name) =>
        colors.TryGetValue(name, out var color) ? color : throw new ArgumentException($"The palette has no colour '{name}'.");

    static Dictionary<string, Color> Read()
    {
        using var reader = new StreamReader(typeof(Palette).Assembly.GetManifestResourceStream("palette")!);
        var read = new Dictionary<string, Color>();
        while (reader.ReadLine() is { } line)
        {
            if (line == "" || line.StartsWith("# ", StringComparison.Ordinal)) continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            read.Add(words[0], Color.Of(words[1]));
        }
        return read;
    }
}
