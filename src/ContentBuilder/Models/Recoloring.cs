using System.Numerics;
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

    /// <summary>A colour of the palette, or the mean of several: "grass+meadow".</summary>
    public Color Of(TextNode names)
    {
        var mixed = names.Text.Split('+').Select(name => Palette.Find(name) is null ? throw names.Error($"The palette has no colour '{name}'.") : Palette.Of(Changed(name)).AsVector).ToArray();
        var mean = mixed.Aggregate(Vector4.Add) / mixed.Length;
        return new Color(mean.X, mean.Y, mean.Z);
    }

    string Changed(string name)
    {
        var changed = changes.GetValueOrDefault(name, name);
        return outer?.Changed(changed) ?? changed;
    }
}
