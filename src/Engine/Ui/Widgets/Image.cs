using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Shows a sprite, or without one a plain area with round corners. A sprite with a border keeps its edges when it
/// is stretched. A part of the picture can be shown, as gauges need it.
/// </summary>
public class Image : Graphic, ILayoutSize
{
    Texture texture = UiAtlas.Shared;

    [Saved]
    public virtual Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkAll();
        }
    }

    /// <summary>How much is shown, from 0 to 1.</summary>
    [Saved]
    public float Fill
    {
        get;
        set
        {
            value = Maths.Clamp01(value);
            if (field == value) return;
            field = value;
            MarkMesh();
        }
    } = 1;

    [Saved] public EFill FillKind { get; set { if (field != value) { field = value; MarkMesh(); } } }
    /// <summary>Radius of the corners when there is no sprite.</summary>
    [Saved] public float Corner { get; set { if (field != value) { field = value; MarkMesh(); } } }
    /// <summary>Shows the sprite in its own proportions, centred in the rectangle.</summary>
    [Saved] public bool KeepsAspect { get; set { if (field != value) { field = value; MarkMesh(); } } }
    /// <summary>Fills the rectangle with the sprite in its own proportions, and cuts off what is too much on two sides.</summary>
    [Saved] public bool Covers { get; set { if (field != value) { field = value; MarkMesh(); } } }

    public override Texture Texture => texture;

    /// <summary>Gives the rectangle the size of the sprite, a unit to a pixel.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null) Rect.Size = Sprite.Size;
    }

    public LayoutSize Measure(int axis) =>
        Sprite == null ? LayoutSize.None : new(0, axis == 0 ? Sprite.Size.X : Sprite.Size.Y, -1);

    protected override void BuildMesh(UiMesh mesh)
    {
        texture = UiAtlas.Shared;
        var area = Rect.Area;
        if (area.Width <= 0 || area.Height <= 0 || Fill == 0) return;
        if (Sprite is not { } sprite)
        {
            AddPlain(mesh, area);
            return;
        }
        if (!UiAtlas.Shared.TryPlace(sprite, out var uv))
        {
            texture = sprite.Texture;
            var pixels = new Vector2(texture.Width, texture.Height);
            uv = new Rect(sprite.Area.Min / pixels, sprite.Size / pixels);
        }
        if (sprite.Border == Vector4.Zero) AddWhole(mesh, area, sprite, uv);
        else AddWithBorder(mesh, area, sprite, uv);
    }

    /// <summary>Only the colour, with round corners if it has any.</summary>
    void AddPlain(UiMesh mesh, Rect area)
    {
        var corner = MathF.Min(Corner, MathF.Min(area.Width, area.Height) / 2);
        if (corner <= 0)
        {
            AddPart(mesh, area, UiAtlas.Shared.Blank);
            return;
        }
        var radius = Math.Clamp((int)MathF.Round(corner / Canvas.UnitsPerPixel), 2, 100);
        var disc = UiAtlas.Shared.Disc(radius);
        AddSliced(mesh, area, disc, new Vector4(corner), new Vector4(disc.Width, disc.Height, disc.Width, disc.Height) / 2);
    }

    void AddWhole(UiMesh mesh, Rect area, Sprite sprite, Rect uv)
    {
        if (KeepsAspect)
        {
            var size = sprite.Size * MathF.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
            area = new Rect(area.Center - size / 2, size);
        }
        else if (Covers)
        {
            var scale = MathF.Max(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
            var shown = uv.Size * area.Size / (sprite.Size * scale);
            uv = new Rect(uv.Center - shown / 2, shown);
        }
        AddPart(mesh, area, uv);
    }

    void AddWithBorder(UiMesh mesh, Rect area, Sprite sprite, Rect uv)
    {
        var border = sprite.Border;
        var uvPerPixel = uv.Size / sprite.Size;
        var inUv = border * new Vector4(uvPerPixel.X, uvPerPixel.Y, uvPerPixel.X, uvPerPixel.Y);
        // In a rectangle smaller than its edges, they shrink.
        var shrink = MathF.Min(1, MathF.Min(area.Width / MathF.Max(1, border.X + border.Z), area.Height / MathF.Max(1, border.Y + border.W)));
        AddSliced(mesh, area, uv, border * shrink, inUv);
    }

    /// <summary>Nine parts: the corners keep their size, the edges stretch one way, the middle both.</summary>
    void AddSliced(UiMesh mesh, Rect area, Rect uv, Vector4 border, Vector4 borderUv)
    {
        Span<float> x = [area.X, area.X + border.X, area.Max.X - border.Z, area.Max.X];
        Span<float> y = [area.Y, area.Y + border.Y, area.Max.Y - border.W, area.Max.Y];
        Span<float> u = [uv.X, uv.X + borderUv.X, uv.Max.X - borderUv.Z, uv.Max.X];
        Span<float> v = [uv.Y, uv.Y + borderUv.Y, uv.Max.Y - borderUv.W, uv.Max.Y];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part.Width <= 0 || part.Height <= 0) continue;
                AddPart(mesh, part, new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]));
            }
    }

    /// <summary>Adds what the fill leaves of a part of the picture.</summary>
    void AddPart(UiMesh mesh, Rect part, Rect uv)
    {
        if (Fill >= 1) mesh.AddQuad(part, uv, Color);
        else if (FillKind < EFill.Clockwise) AddStraight(mesh, part, uv);
        else AddRadial(mesh, part, uv);
    }

    void AddStraight(UiMesh mesh, Rect part, Rect uv)
    {
        var area = Rect.Area;
        var (min, max) = (area.Min, area.Max);
        switch (FillKind)
        {
            case EFill.FromLeft: max.X = area.X + area.Width * Fill; break;
            case EFill.FromRight: min.X = area.Max.X - area.Width * Fill; break;
            case EFill.FromBottom: max.Y = area.Y + area.Height * Fill; break;
            case EFill.FromTop: min.Y = area.Max.Y - area.Height * Fill; break;
        }
        var left = part.Intersect(new Rect(min, max - min));
        if (left.Width <= 0 || left.Height <= 0) return;
        var scale = uv.Size / part.Size;
        mesh.AddQuad(left, new Rect(uv.Min + (left.Min - part.Min) * scale, left.Size * scale), Color);
    }

    /// <summary>A sector of the picture, from the top around the centre of the rectangle.</summary>
    void AddRadial(UiMesh mesh, Rect part, Rect uv)
    {
        var area = Rect.Area;
        var center = area.Center;
        var turn = Fill * MathF.Tau;
        var direction = FillKind == EFill.Clockwise ? 1 : -1;
        var scale = uv.Size / part.Size;
        // Quarters, so that no piece is wider than 180 degrees; each is cut from the part by its two edges.
        Span<Vector2> shape = stackalloc Vector2[8], cut = stackalloc Vector2[8];
        for (var from = 0f; from < turn; from += MathF.PI / 2)
        {
            var to = MathF.Min(from + MathF.PI / 2, turn);
            (shape[0], shape[1], shape[2], shape[3]) = (part.Min, new(part.X, part.Max.Y), part.Max, new(part.Max.X, part.Y));
            var count = Cut(shape[..4], cut, center, Edge(from * direction) * direction);
            count = Cut(cut[..count], shape, center, -Edge(to * direction) * direction);
            if (count < 3) continue;
            var first = mesh.VertexCount;
            for (var i = 0; i < count; i++) mesh.AddVertex(shape[i], uv.Min + (shape[i] - part.Min) * scale, Color);
            for (var i = 2; i < count; i++) mesh.AddTriangle(first, first + i - 1, first + i);
        }

        // The way to the right of somebody who looks from the centre along an angle, clockwise from the top.
        static Vector2 Edge(float angle) => new(MathF.Cos(angle), -MathF.Sin(angle));
    }

    /// <summary>Keeps what lies on the side of a line to which its normal points.</summary>
    static int Cut(ReadOnlySpan<Vector2> shape, Span<Vector2> result, Vector2 point, Vector2 normal)
    {
        var count = 0;
        if (shape.IsEmpty) return 0;
        var last = shape[^1];
        var lastSide = Vector2.Dot(last - point, normal);
        foreach (var corner in shape)
        {
            var side = Vector2.Dot(corner - point, normal);
            if (side < 0 != lastSide < 0) result[count++] = Vector2.Lerp(last, corner, lastSide / (lastSide - side));
            if (side >= 0) result[count++] = corner;
            (last, lastSide) = (corner, side);
        }
        return count;
    }
}
