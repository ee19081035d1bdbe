using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Shortens a text of one line to its rectangle.</summary>
public static class Ellipsis
{
    /// <summary>Shows as much of it as fits, and three dots for the rest.</summary>
    public static void SetShortened(this Text text, string value)
    {
        text.Value = value;
        for (var length = value.Length - 1; length > 0 && text.PreferredWidth > text.Rect.Width; length--)
        {
            // A step in proportion, so that a long text is measured only a few times.
            length = Math.Min(length, (int)(text.Value.Length * text.Rect.Width / text.PreferredWidth));
            text.Value = value[..length].TrimEnd() + "...";
        }
    }
}
