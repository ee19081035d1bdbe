using System.Text.RegularExpressions;

namespace Tavrin.Social;

/// <summary>Rules for the text of a chat line.</summary>
public static partial class ChatText
{
    const int UnitsToBreak = 21, LastNarrowCharacter = 254, LongestLine = 200;

    // In any case, as the texts on the screen read them.
    [GeneratedRegex(@"<(color|size)[=| ].*?>|<\/(color|size)>|<\/?b>", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex Tags { get; }

    /// <summary>The lines beyond the first. A wide character counts twice.</summary>
    public static int _OnSubMit(string text) => text.Sum(static unit => unit > LastNarrowCharacter ? 2 : 1) / UnitsToBreak;

    /// <summary>Cut to the longest line that is passed on or shown.</summary>
    public static string Shortened(string text) =>
        text.Length <= LongestLine ? text : text[..(char.IsHighSurrogate(text[LongestLine - 1]) ? LongestLine - 1 : LongestLine)];

    /// <summary>What another player has sent, fit for the screen: short, and without tags or line breaks.</summary>
    public static string Harmless(string? text) =>
        WithoutTags(string.Concat(Shortened(text ?? "").Select(static unit => char.IsControl(unit) ? ' ' : unit)));

    /// <summary>Without the tags of colour, size and boldness; also without those that taking others out would put together.</summary>
    public static string WithoutTags(string text)
    {
        while (true)
        {
            var plain = Tags.Replace(text, "");
            if (plain.Length == text.Length) return plain;
            text = plain;
        }
    }
}
