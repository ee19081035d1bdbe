using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>Which colours of the palette stand for others. Inner changes come first, so outer ones name what they see.</summary>
sealed class Recoloring(Dictionary<string, string> changes, Recoloring? outer)
{
    public static readonly Recoloring None = new([], null);

    /// <summary>These changes, after those of a text like "{ wood: rose }".</summary>
    public Recoloring After(TextNode? text)
    {
        if (text == null) return this;
        foreach (var (from, to) in text.Entries)
        {
            from.PaletteColor();
            to.PaletteColor();
        }
        return new Recoloring(text.Entries.ToDictionary(static e => e.Key.Text, static e => e.Value.Text), this);
    }

    public Color Of(TextNode name)
    {
        name.PaletteColor();
        return Palette.Of(Changed(name.Text));
    }

    string Changed(string name)
    {
        var changed = changes.GetValueOrDefault(name, name);
        return outer?.Changed(changed) ?? changed;
    }
}
