using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Shows a text in any mix of Chinese and Latin. The tags <c>&lt;color=#RRGGBB&gt;</c>, <c>&lt;size=28&gt;</c> and
/// <c>&lt;b&gt;</c> change a part of it, up to their closing form.
/// </summary>
public class Text : Graphic, ILayoutSize
{
    static readonly TextLayout scratch = new();

    readonly TextLayout layout = new();
    bool isLaidOut;
    float laidOutWidth, laidOutHeight;
    Vector2? freeSize;
    (float Width, float Height) wrappedHeight = (-1, 0);

    [Saved]
    public virtual string Value
    {
        get;
        set
        {
            value ??= "";
            if (field == value) return;
            field = value;
            MarkText();
        }
    } = "";

    [Saved] public float FontSize { get; set { if (field != value) { field = value; MarkText(); } } } = 28;
    [Saved] public bool IsBold { get; set { if (field != value) { field = value; MarkText(); } } }
    /// <summary>Null for the game's own, which alone has a bold weight.</summary>
    [Saved] public Font? Font { get; set { if (field != value) { field = value; MarkText(); } } }
    [Saved] public EAlign Align { get; set { if (field != value) { field = value; MarkMesh(); } } }
    /// <summary>Lines are broken at the width of the rectangle.</summary>
    [Saved] public bool Wraps { get; set { if (field != value) { field = value; MarkText(); } } } = true;
    /// <summary>Lines that don't fit into the height are left out; off, they stand below the rectangle.</summary>
    [Saved] public bool CutsOff { get; set { if (field != value) { field = value; MarkMesh(); } } }
    /// <summary>Off, tags are shown as they are written.</summary>
    [Saved] public bool HasTags { get; set { if (field != value) { field = value; MarkText(); } } } = true;
    [Saved] public float LineSpacing { get; set { if (field != value) { field = value; MarkText(); } } } = 1;

    /// <summary>Takes the largest size up to <see cref="FontSize"/> with which the text fits its rectangle.</summary>
    [Saved] public bool BestFit { get; set { if (field != value) { field = value; MarkText(); } } }
    /// <summary>The smallest size for <see cref="BestFit"/>.</summary>
    [Saved] public float MinFontSize { get; set { if (field != value) { field = value; MarkText(); } } } = 10;

    /// <summary>Width of the line around each character, in canvas units; 0 for none.</summary>
    [Saved] public float Outline { get; set { if (field != value) { field = value; MarkMesh(); } } }
    [Saved] public Color OutlineColor { get; set { if (field != value) { field = value; MarkMesh(); } } } = Color.Black;

    /// <summary>The width of the text when no line is broken.</summary>
    public float PreferredWidth => (freeSize ??= Measure(float.PositiveInfinity)).X;

    /// <summary>The height of the text at the present width of the rectangle.</summary>
    public float PreferredHeight
    {
        get
        {
            if (!Wraps || PreferredWidth <= Rect.Width) return (freeSize ??= Measure(float.PositiveInfinity)).Y;
            if (wrappedHeight.Width != Rect.Width) wrappedHeight = (Rect.Width, Measure(Rect.Width).Y);
            return wrappedHeight.Height;
        }
    }

    internal override bool SnapsToPixels => true;

    public LayoutSize Measure(int axis) => axis == 0 ? new(0, PreferredWidth, -1) : new(0, PreferredHeight, -1);

    /// <summary>Where a caret stands before a character, from the pivot: the lower end, with the height of its line.</summary>
    internal (Vector2 Foot, float Height) GetCaret(int index)
    {
        LayOut();
        var last = layout.Lines[^1];
        foreach (var line in layout.Lines)
        {
            var isLast = line == last;
            if (!isLast && line.End < layout.Glyphs.Count && layout.Glyphs[line.End].Index < index) continue;
            var origin = TextMesh.GetOrigin(layout, line, Rect.Area, Align);
            var (x, size) = (0f, FontSize);
            for (var i = line.First; i < line.End; i++)
            {
                var glyph = layout.Glyphs[i];
                if (glyph.Index >= index) break;
                (x, size) = (glyph.Position.X + glyph.Advance, glyph.Size);
            }
            return (new(origin.X + x, origin.Y - line.Bottom), size * Font.LineHeight);
        }
        return default;
    }

    /// <summary>The index of the character before which a caret stands that is set at a point.</summary>
    internal int GetIndex(Vector2 local)
    {
        LayOut();
        foreach (var line in layout.Lines)
        {
            var origin = TextMesh.GetOrigin(layout, line, Rect.Area, Align);
            if (local.Y < origin.Y - line.Bottom && line != layout.Lines[^1]) continue;
            for (var i = line.First; i < line.End; i++)
            {
                var glyph = layout.Glyphs[i];
                if (local.X < origin.X + glyph.Position.X + glyph.Advance / 2) return glyph.Index;
            }
            return line.End < layout.Glyphs.Count ? layout.Glyphs[line.End].Index : Value.Length;
        }
        return Value.Length;
    }

    /// <summary>
    /// The small picture that stands in the text for what is written between brackets, as <c>[#smile]</c>; null
    /// leaves it as text. For texts with pictures of their own.
    /// </summary>
    protected internal virtual Sprite? FindPicture(ReadOnlySpan<char> tag) => null;

    protected override void BuildMesh(UiMesh mesh)
    {
        LayOut();
        var pixel = Canvas is { IsWorld: true } ? 1 : Canvas.UnitsPerPixel;
        if (Outline > 0)
        {
            var around = OutlineColor with { A = OutlineColor.A * Color.A };
            TextMesh.Add(mesh, layout, Rect.Area, Align, around.ToRgba(), pixel, Outline, CutsOff);
        }
        TextMesh.Add(mesh, layout, Rect.Area, Align, Color.ToRgba(), pixel, 0, CutsOff);
    }

    void LayOut()
    {
        var area = Rect.Size;
        if (isLaidOut && laidOutWidth == area.X && (!BestFit || laidOutHeight == area.Y)) return;
        isLaidOut = true;
        laidOutWidth = area.X;
        laidOutHeight = area.Y;
        var width = Wraps ? area.X : float.PositiveInfinity;
        var size = FontSize;
        layout.Build(Value, Style(size), width, this);
        if (!BestFit || Fits(area)) return;
        var (small, large) = (MathF.Min(MinFontSize, FontSize), FontSize);
        while (large - small > 0.5f)
        {
            size = (small + large) / 2;
            layout.Build(Value, Style(size), width, this);
            if (Fits(area)) small = size;
            else large = size;
        }
        layout.Build(Value, Style(small), width, this);
    }

    bool Fits(Vector2 area) => layout.Size.X <= area.X * 1.0001f + 0.01f && layout.Size.Y <= area.Y * 1.0001f + 0.01f;

    Vector2 Measure(float width)
    {
        scratch.Build(Value, Style(FontSize), width, this);
        return scratch.Size;
    }

    TextStyle Style(float size) => new(size, IsBold, HasTags, LineSpacing, Font);

    void MarkText()
    {
        isLaidOut = false;
        freeSize = null;
        wrappedHeight = (-1, 0);
        MarkAll();
    }
}
