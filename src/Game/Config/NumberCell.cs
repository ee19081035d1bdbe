using System.Globalization;

namespace Tavrin.Config;

/// <summary>Reads the numbers in a table's text cell, where '|' parts them.</summary>
public static class NumberCell
{
    /// <summary>One number; 0 for a text that is none.</summary>
    public static T OrZero<T>(string? text) where T : struct, IParsable<T> => Parse<T>(text) ?? default;

    /// <summary>What is no number is left out. Empty without a cell.</summary>
    public static List<T> Numbers<T>(string? cell) where T : struct, IParsable<T> => [.. (cell?.Split('|') ?? []).Select(Parse<T>).OfType<T>()];

    /// <summary>With 0 for what is no number, so that every place keeps its meaning. Null without a cell.</summary>
    public static T[]? ByPlace<T>(string? cell) where T : struct, IParsable<T> => cell == null ? null : Array.ConvertAll(cell.Split('|'), OrZero<T>);

    static T? Parse<T>(string? text) where T : struct, IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
