using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shortens a text of one line to its rectangle.</summary>
public static class Ellipsis
{
    /// <summary>Shows as much of it as fits, and three dots for the rest.</summary>
    public static void SetShortened(this Text text, string value)
    {
        text.Value = value;
        for (var length = value.Length - 1; length > 0 && FittingShare(text) is < 1 and var share; length--)
        {
            // A step in proportion, so that a long text is measured only a few times.
            length = Math.Min(length, (int)(text.Value.Length * share));
            text.Value = value[..length].TrimEnd() + "...";
        }
    }

    /// <summary>How much of it fits, in its smallest letters.</summary>
    static float FittingShare(Text text)
    {
        if (text.Wraps) return text.Rect.Height / text.PreferredHeight;
        var scale = text.BestFit ? text.MinFontSize / text.FontSize : 1;
        return text.Rect.Width / (text.PreferredWidth * scale);
    }
}
