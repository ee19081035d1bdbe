using System.Globalization;
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A colour of four parts from 0 to 1, not multiplied by its alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Magenta = new(1, 0, 1);

    public Vector4 AsVector => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color a, Color b, float t)
    {
        var v = Vector4.Lerp(a.AsVector, b.AsVector, Maths.Clamp01(t));
        return new Color(v.X, v.Y, v.Z, v.W);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Four bytes, red in the lowest: the form that vertices carry.</summary>
    public uint ToRgba()
    {
        static uint Byte(float value) => (uint)(Maths.Clamp01(value) * 255 + 0.5f);
        return Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    }

    public static Color FromRgba(uint rgba) => new((rgba & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 24) / 255f);

    /// <summary>Reads "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" and names such as "red".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (ColorNames.Find(text) is { } known) text = known;
        color = White;
        if (text.Length is not (4 or 5 or 7 or 9) || text[0] != '#') return false;
        if (!uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)) return false;
        var isShort = text.Length <= 5;
        if (text.Length is 4 or 7) bits = isShort ? bits << 4 | 0xF : bits << 8 | 0xFF;
        color = isShort
            ? new Color((bits >> 12) / 15f, (bits >> 8 & 15) / 15f, (bits >> 4 & 15) / 15f, (bits & 15) / 15f)
            : new Color((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    /// <summary>The colour of a "#…" text that is known to be right.</summary>
    public static Color Of(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour.");
}
