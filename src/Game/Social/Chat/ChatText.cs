using System.Text.RegularExpressions;

namespace Tavrin.Social;

/// <summary>Rules for the text of a chat line.</summary>
public static partial class ChatText
{
    const int UnitsToBreak = 21, LastNarrowCharacter = 254;

    [GeneratedRegex(@"<(color|size)[=| ].*?>|<\/(color|size)>")]
    private static partial Regex Tags { get; }

    /// <summary>The lines beyond the first. A wide character counts twice.</summary>
    public static int _OnSubMit(string text) => text.Sum(static unit => unit > LastNarrowCharacter ? 2 : 1) / UnitsToBreak;

    /// <summary>Without the tags of colour, size and boldness; also without those that taking others out would put together.</summary>
    public static string WithoutTags(string text)
    {
        while (true)
        {
            var plain = Tags.Replace(text.Replace("</b>", "").Replace("<b>", ""), "");
            if (plain.Length == text.Length) return plain;
            text = plain;
        }
    }
}
