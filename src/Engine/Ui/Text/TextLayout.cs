using System.Globalization;
using System.Numerics;
using System.Text;

namespace Tavrin.Engine;

/// <summary>Reads a text with its tags, breaks it into lines and gives each character its place.</summary>
sealed class TextLayout
{
    /// <summary>Lines break around it as around a Chinese character.</summary>
    const int Picture = 0xFFFC;
    /// <summary>A character costs some hundred bytes until it is drawn, and a text may come from anybody. No screen holds more.</summary>
    const int MostCharacters = 16_384;
    const int FirstChinese = 0x2E80;
    const string EndsClause = "，。；：！？";
    const string NeverFirst = "!),.:;?]}%”’…、。〉》」』】〕！），．：；？］｝～";
    const string NeverLast = "([{“‘〈《「『【〔（［｛";

    /// <summary>What the open tags have replaced.</summary>
    static readonly Stack<uint> colors = new();
    static readonly Stack<float> sizes = new();

    readonly List<TextGlyph> glyphs = [];
    readonly List<TextLine> lines = [];

    public List<TextGlyph> Glyphs => glyphs;
    public List<TextLine> Lines => lines;
    public Vector2 Size { get; private set; }

    /// <param name="width">Lines are broken to it; infinite for lines as they stand in the text.</param>
    /// <param name="owner">Knows the pictures that stand for tags in brackets.</param>
    public void Build(string text, in TextStyle style, float width, Text? owner = null)
    {
        glyphs.Clear();
        lines.Clear();
        Read(text.Length > MostCharacters ? text[..MostCharacters] : text, style, owner);
        Break(style, width);
    }

    void Read(string text, in TextStyle style, Text? owner)
    {
        var (size, color, bold) = (style.Size, 0u, style.IsBold ? 1 : 0);
        colors.Clear();
        sizes.Clear();
        for (var i = 0; i < text.Length;)
        {
            if (style.HasTags && text[i] == '<' && ReadTag(text.AsSpan(i), ref size, ref color, ref bold) is var tag and > 0)
            {
                i += tag;
                continue;
            }
            if (style.HasTags && text[i] == '[' && owner != null && text.AsSpan(i).IndexOf(']') is var end and > 0
                && owner.FindPicture(text.AsSpan(i + 1, end - 1)) is { } picture)
            {
                glyphs.Add(new TextGlyph { Character = Picture, Index = i, Advance = size * picture.Size.X / picture.Size.Y, Size = size, Picture = picture });
                i += end + 1;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            if (rune.Value != '\r')
            {
                var before = glyphs.Count > 0 ? glyphs[^1].Character : 0;
                var character = FitQuote(rune.Value, before, i + length < text.Length ? text[i + length] : 0);
                var font = style.Font ?? (bold > 0 ? Font.Bold : Font.Regular);
                glyphs.Add(new TextGlyph { Character = character, Index = i, Advance = font.Advance(character) * size, Size = size, Color = color, Font = font });
            }
            i += length;
        }
    }

    /// <summary>Round quotes are as wide as a Chinese character in this typeface. Beside Latin letters stand the narrow ones.</summary>
    static int FitQuote(int character, int before, int after) => character switch
    {
        '’' when IsLatin(before) => '\'',
        '”' when IsLatin(before) => '"',
        '‘' when IsLatin(after) => '\'',
        '“' when IsLatin(after) => '"',
        _ => character,
    };

    static bool IsLatin(int character) => character is > ' ' and < 0x2000;

    /// <summary>The length of a tag that was understood; anything else is text.</summary>
    static int ReadTag(ReadOnlySpan<char> text, ref float size, ref uint color, ref int bold)
    {
        var end = text.IndexOf('>');
        if (end < 0) return 0;
        var tag = text[1..end];
        if (tag.StartsWith("color=", StringComparison.OrdinalIgnoreCase) && Color.TryParse(tag[6..].Trim('"'), out var newColor))
        {
            colors.Push(color);
            // 0 stands for the text's own colour.
            color = Math.Max(newColor.ToRgba(), 1);
        }
        else if (tag.StartsWith("size=", StringComparison.OrdinalIgnoreCase)
            && float.TryParse(tag[5..], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var newSize) && newSize is > 0 and < 1000)
        {
            sizes.Push(size);
            size = newSize;
        }
        else if (tag.Equals("b", StringComparison.OrdinalIgnoreCase)) bold++;
        else if (tag.Equals("/b", StringComparison.OrdinalIgnoreCase)) bold = Math.Max(0, bold - 1);
        else if (tag.Equals("/color", StringComparison.OrdinalIgnoreCase)) color = colors.TryPop(out var before) ? before : 0;
        else if (tag.Equals("/size", StringComparison.OrdinalIgnoreCase)) size = sizes.TryPop(out var before) ? before : size;
        else return 0;
        return end + 1;
    }

    void Break(in TextStyle style, float width)
    {
        var (first, lastBreak, x, top, widest) = (0, 0, 0f, 0f, 0f);
        // A hair of tolerance, so that a text fits into its own preferred width.
        var limit = width * 1.0001f + 0.01f;
        for (var i = 0; i < glyphs.Count; i++)
        {
            var glyph = glyphs[i];
            if (glyph.Character == '\n')
            {
                EndLine(i, i + 1, style);
                continue;
            }
            if (i > first && CanBreak(glyphs[i - 1].Character, glyph.Character)) lastBreak = i;
            if (x + glyph.Advance > limit && i > first && glyph.Character != ' ')
            {
                var at = lastBreak > first ? lastBreak : i;
                if (FindClause(first, at, limit) is var clause and > 0) at = clause;
                // A single character left over is mostly half a word.
                if (IsLast(at) && at - 2 > first && CanBreak(glyphs[at - 2].Character, glyphs[at - 1].Character)) at--;
                EndLine(at, at, style);
                for (var j = at; j < i; j++) x += glyphs[j].Advance;
            }
            x += glyph.Advance;
        }
        if (first < glyphs.Count || glyphs.Count == 0 || glyphs[^1].Character == '\n') EndLine(glyphs.Count, glyphs.Count, style);
        Size = new Vector2(widest, top);

        void EndLine(int end, int next, in TextStyle style)
        {
            // An empty line is as high as its line feed.
            var size = first < end ? 0 : end < glyphs.Count ? glyphs[end].Size : glyphs.Count > 0 ? glyphs[^1].Size : style.Size;
            for (var i = first; i < end; i++) size = MathF.Max(size, glyphs[i].Size);
            var baseline = top + size * Font.Ascent;
            var (pen, inked) = (0f, 0f);
            for (var i = first; i < end; i++)
            {
                var glyph = glyphs[i];
                glyph.Position = new Vector2(pen, baseline);
                glyphs[i] = glyph;
                pen += glyph.Advance;
                if (glyph.Character != ' ') inked = pen;
            }
            widest = MathF.Max(widest, inked);
            lines.Add(new TextLine(first, end, inked, top + size * Font.LineHeight));
            top += size * Font.LineHeight * style.LineSpacing;
            first = next;
            lastBreak = next;
            x = 0;
        }
    }

    /// <summary>
    /// Chinese has no gaps between words, so a line may end inside one. Where the last clause fits into a line of its own, it
    /// stays whole there, and the text gets no longer. 0 where there is none.
    /// </summary>
    int FindClause(int first, int end, float limit)
    {
        if (glyphs[end].Character < FirstChinese || glyphs[end - 1].Character < FirstChinese) return 0;
        var start = end;
        while (start > first && !(glyphs[start - 1].Character is > 0 and <= char.MaxValue and var before && EndsClause.Contains((char)before))) start--;
        if (start == first || start == end || !CanBreak(glyphs[start - 1].Character, glyphs[start].Character)) return 0;
        var width = 0f;
        for (var i = start; i < glyphs.Count; i++)
        {
            if (glyphs[i].Character == '\n') break;
            width += glyphs[i].Advance;
            if (width > limit) return 0;
        }
        return start;
    }

    /// <summary>Whether a Chinese character ends its line of the text, but for what never stands first.</summary>
    bool IsLast(int index)
    {
        if (glyphs[index].Character < FirstChinese) return false;
        while (++index < glyphs.Count && glyphs[index].Character is var next && next != '\n')
            if (next > char.MaxValue || !NeverFirst.Contains((char)next)) return false;
        return true;
    }

    static bool CanBreak(int before, int after)
    {
        if (after == ' ') return false;
        if (before is ' ' or '-' or '\u200B') return true;
        if (before < FirstChinese && after < FirstChinese) return false;
        return !(after <= char.MaxValue && NeverFirst.Contains((char)after)) && !(before <= char.MaxValue && NeverLast.Contains((char)before));
    }
}
