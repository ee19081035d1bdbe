using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Turns a laid out text into triangles.</summary>
static class TextMesh
{
    /// <param name="own">The colour of what no tag coloured.</param>
    /// <param name="pixel">The size of a pixel; glyphs stand on whole ones.</param>
    /// <param name="outline">Draws the characters widened by this much, all in the own colour.</param>
    /// <param name="cutsOff">Leaves out the lines, but for the first, that stand below the area.</param>
    public static void Add(UiMesh mesh, TextLayout layout, Rect area, EAlign align, uint own, float pixel, float outline = 0, bool cutsOff = false)
    {
        var atlas = UiAtlas.Shared;
        var bottom = area.Height * 1.0001f + 0.01f;
        foreach (var line in layout.Lines)
        {
            if (cutsOff && line.Bottom > bottom && line.First > 0) break;
            var origin = GetOrigin(layout, line, area, align);
            for (var i = line.First; i < line.End; i++)
            {
                var glyph = layout.Glyphs[i];
                if (glyph.Picture != null)
                {
                    // Descends like a letter. Only small loaded pictures are in the texture of the text.
                    var foot = origin + new Vector2(glyph.Position.X, -glyph.Position.Y - glyph.Size * 0.12f);
                    if (outline == 0 && atlas.TryPlace(glyph.Picture, out var uv)) mesh.AddQuad(new Rect(foot, new(glyph.Advance, glyph.Size)), uv, own | 0xFFFFFF);
                    continue;
                }
                var picture = atlas.Glyph(glyph.Character, glyph.Font, glyph.Size / pixel, outline / pixel);
                if (picture.Area.Width == 0) continue;
                // One pixel of the atlas is one of the window.
                var x = (MathF.Round((origin.X + glyph.Position.X) / pixel) + picture.Offset.X) * pixel;
                var y = (MathF.Round((origin.Y - glyph.Position.Y) / pixel) + picture.Offset.Y) * pixel;
                mesh.AddQuad(new Rect(new(x, y), picture.Area.Size * pixel), atlas.ToUv(picture.Area), outline > 0 || glyph.Color == 0 ? own : glyph.Color);
            }
        }
    }

    /// <summary>Where a line's positions count from: its left end at the top of the whole text.</summary>
    public static Vector2 GetOrigin(TextLayout layout, in TextLine line, Rect area, EAlign align)
    {
        var part = align.Part();
        return new(area.X + (area.Width - line.Width) * part.X, area.Max.Y - (area.Height - layout.Size.Y) * (1 - part.Y));
    }
}
