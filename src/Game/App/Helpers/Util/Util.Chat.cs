using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Tavrin.App;

public static partial class Util
{
    /// <summary>Stands in the text for a picture.</summary>
    const string Marker = "<MH";

    static readonly StringBuilder _textBuilder = new();

    [GeneratedRegex(@"\[(\-{0,1}\d{0,})#(.+?)\]", RegexOptions.Singleline)]
    private static partial Regex _inputTagRegex { get; }

    /// <summary>How many lines a chat message takes.</summary>
    public static int ChatCountCheck(string text) => CheckInLineTextCount(ReplaceInLineTextCount(text));

    /// <summary>
    /// Puts a marker in the place of each picture tag, "[#smile]" or "[3#smile]". A tag with a negative number goes,
    /// and with it the text since the tag before.
    /// </summary>
    public static string ReplaceInLineTextCount(string? text)
    {
        if (string.IsNullOrEmpty(text)) return "";
        _textBuilder.Clear();
        var end = 0;
        foreach (var tag in _inputTagRegex.EnumerateMatches(text))
        {
            // A number too long to read, which any player can type, counts as positive.
            var number = text.AsSpan(tag.Index + 1, text.IndexOf('#', tag.Index) - tag.Index - 1);
            var isNegative = int.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n) && n < 0;
            if (!isNegative) _textBuilder.Append(text, end, tag.Index - end).Append(Marker);
            end = tag.Index + tag.Length;
        }
        return _textBuilder.Append(text, end, text.Length - end).ToString();
    }

    /// <summary>The lines of a text with markers. A line holds 28 narrow characters; wide ones count twice.</summary>
    public static int CheckInLineTextCount(string text)
    {
        var first = text.IndexOf(Marker, StringComparison.Ordinal);
        if (first < 0) return (Width(text) + 27) / 28;
        if (Width(text.AsSpan(0, first)) > 25) return 5;
        var from = first + Marker.Length;
        var second = text.IndexOf(Marker, from, StringComparison.Ordinal);
        if (second < 0) return 2;
        return Width(text.AsSpan(from, second - from)) > 25 ? 5 : 6;
    }

    static int Width(ReadOnlySpan<char> text)
    {
        var width = text.Length;
        foreach (var c in text)
            if (c > 254) width++;
        return width;
    }
}
