namespace Tavrin.Engine;

/// <summary>The colours that texts may name, as web pages do. The game's own look has a <see cref="Palette"/>.</summary>
static class ColorNames
{
    static readonly Dictionary<string, string> all = new(StringComparer.OrdinalIgnoreCase)
    {
        ["aqua"] = "#00FFFF",
        ["black"] = "#000000",
        ["blue"] = "#0000FF",
        ["brown"] = "#A52A2A",
        ["cyan"] = "#00FFFF",
        ["darkblue"] = "#00008B",
        ["fuchsia"] = "#FF00FF",
        ["gray"] = "#808080",
        ["green"] = "#008000",
        ["grey"] = "#808080",
        ["lightblue"] = "#ADD8E6",
        ["lime"] = "#00FF00",
        ["magenta"] = "#FF00FF",
        ["maroon"] = "#800000",
        ["navy"] = "#000080",
        ["olive"] = "#808000",
        ["orange"] = "#FFA500",
        ["purple"] = "#800080",
        ["red"] = "#FF0000",
        ["silver"] = "#C0C0C0",
        ["teal"] = "#008080",
        ["white"] = "#FFFFFF",
        ["yellow"] = "#FFFF00",
    };

    /// <summary>The "#RRGGBB" form of a name; null for one that nobody knows.</summary>
    public static string? Find(ReadOnlySpan<char> name) =>
        all.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var text) ? text : null;
}
