using System.Numerics;

namespace Tavrin.Engine;

/// <summary>Turns a laid out text into triangles.</summary>
static class TextMesh
{
    /// <summary>From here on characters are all equally wide, as Chinese ones.</summary>
    const int FirstWideCharacter = 0x2E80;
    /// <summary>In pixels. In larger letters nobody sees a part of one.</summary>
    const float LargestFineSize = 40;

    /// <param name="own">The colour of what no tag coloured.</param>
    /// <param name="pixel">The size of a pixel; lines stand on whole ones.</param>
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
            // What is too long begins at the top, however it is aligned.
            if (cutsOff) origin.Y = MathF.Min(origin.Y, area.Max.Y);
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
                // One pixel of the atlas is one of the window. On whole ones alone, small letters would stand unevenly.
                var steps = glyph.Character < FirstWideCharacter && glyph.Size < LargestFineSize * pixel ? 4 : 1;
                var left = (int)MathF.Round((origin.X + glyph.Position.X) / pixel * steps);
                var shift = left & (steps - 1);
                var picture = atlas.Glyph(glyph.Character, glyph.Font, glyph.Size / pixel, outline / pixel, shift);
                if (picture.Area.Width == 0) continue;
                var x = ((left - shift) / steps + picture.Offset.X) * pixel;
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
