using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>A picture that is painted without a screen. Points are pixels from the bottom left corner, y up.</summary>
public sealed class Raster(int width, int height)
{
    /// <summary>Lines through each row of pixels at which a polygon's cover is measured.</summary>
    const int LinesPerRow = 8;

    /// <summary>Multiplied by their alpha.</summary>
    readonly Vector4[] pixels = new Vector4[width * height];

    public int Width => width;
    public int Height => height;

    public static Raster Of(Texture texture)
    {
        var raster = new Raster(texture.Width, texture.Height);
        for (var i = 0; i < raster.pixels.Length; i++) raster.pixels[i] = Multiplied(Color.FromRgba(BitConverter.ToUInt32(texture.Pixels, i * 4)));
        return raster;
    }

    public void Clear(Color color) => Array.Fill(pixels, Multiplied(color));

    /// <summary>Paints over a part of a pixel; no colour wipes that part out. Outside the picture nothing happens.</summary>
    public void Paint(int x, int y, Color? color, float cover)
    {
        if ((uint)x >= width || (uint)y >= height) return;
        ref var pixel = ref pixels[y * width + x];
        pixel = color is { } paint ? Over(Multiplied(paint) * cover, pixel) : pixel * (1 - cover);
    }

    /// <summary>Fills what the contours enclose, with smooth edges. A contour that runs against the one around it leaves a hole.</summary>
    public void Fill(IReadOnlyList<Vector2[]> contours, Color? color)
    {
        var points = contours.SelectMany(static c => c).ToArray();
        var (min, max) = (points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));
        var (left, right) = (Math.Clamp((int)min.X, 0, width), Math.Clamp((int)max.X + 1, 0, width));
        var cover = new float[right - left + 1];
        var crossings = new List<(float X, int Turn)>();
        for (var y = Math.Max(0, (int)min.Y); y < MathF.Min(height, max.Y); y++)
        {
            Array.Clear(cover);
            for (var line = 0; line < LinesPerRow; line++)
            {
                FindCrossings(contours, y + (line + 0.5f) / LinesPerRow, crossings);
                var depth = 0;
                for (var i = 1; i < crossings.Count; i++)
                {
                    depth += crossings[i - 1].Turn;
                    if (depth != 0) AddSpan(cover, Math.Clamp(crossings[i - 1].X, left, right) - left, Math.Clamp(crossings[i].X, left, right) - left);
                }
            }
            for (var x = left; x < right; x++)
                if (cover[x - left] > 0) Paint(x, y, color, MathF.Min(1, cover[x - left] / LinesPerRow));
        }
    }

    public void Fill(Rect area, Color color) => Fill([Contours.Box(area, corner: 0)], color);

    /// <summary>Writes a line of letters whose capitals have their middle at a point.</summary>
    public void Write(string text, Font font, Vector2 middle, float size, Color? color)
    {
        const float capitalHeight = 0.73f;
        var pen = middle - new Vector2(text.Sum(c => font.Advance(c)), capitalHeight) * size / 2;
        foreach (var letter in text)
        {
            var cover = font.Draw(letter, size, out var across, out var high, out var left, out var bottom);
            var (x, y) = ((int)MathF.Round(pen.X) + left, (int)MathF.Round(pen.Y) + bottom);
            for (var i = 0; i < cover.Length; i++) Paint(x + i % across, y + high - 1 - i / across, color, cover[i] / 255f);
            pen.X += font.Advance(letter) * size;
        }
    }

    /// <summary>Lays another picture on top, with its bottom left corner at a pixel.</summary>
    public void Paste(Raster other, int left, int bottom)
    {
        for (var y = Math.Max(0, -bottom); y < Math.Min(other.Height, height - bottom); y++)
            for (var x = Math.Max(0, -left); x < Math.Min(other.Width, width - left); x++)
            {
                ref var pixel = ref pixels[(bottom + y) * width + left + x];
                pixel = Over(other.pixels[y * other.Width + x], pixel);
            }
    }

    /// <summary>The picture at another size: each new pixel is the mean of those that it covers.</summary>
    public Raster Resized(int newWidth, int newHeight)
    {
        var result = new Raster(newWidth, newHeight);
        for (var y = 0; y < newHeight; y++)
            for (var x = 0; x < newWidth; x++)
            {
                var (left, bottom) = (x * width / newWidth, y * height / newHeight);
                var (right, top) = (Math.Max(left + 1, (x + 1) * width / newWidth), Math.Max(bottom + 1, (y + 1) * height / newHeight));
                var sum = Vector4.Zero;
                for (var row = bottom; row < top; row++)
                    for (var column = left; column < right; column++) sum += pixels[row * width + column];
                result.pixels[y * newWidth + x] = sum / ((right - left) * (top - bottom));
            }
        return result;
    }

    /// <summary>Puts a line around all that is painted, behind it.</summary>
    public void AddRim(Color color, float thickness)
    {
        var reach = (int)MathF.Ceiling(thickness);
        var rim = new float[pixels.Length];
        for (var i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].W == 0) continue;
            var (x, y) = (i % width, i / width);
            for (var row = Math.Max(0, y - reach); row <= Math.Min(height - 1, y + reach); row++)
                for (var column = Math.Max(0, x - reach); column <= Math.Min(width - 1, x + reach); column++)
                {
                    // A pixel that is half covered has its edge half a pixel further in.
                    var cover = thickness + pixels[i].W - new Vector2(column - x, row - y).Length();
                    rim[row * width + column] = MathF.Max(rim[row * width + column], MathF.Min(1, cover));
                }
        }
        for (var i = 0; i < pixels.Length; i++) pixels[i] = Over(pixels[i], Multiplied(color) * rim[i]);
    }

    public Texture ToTexture()
    {
        // Smooth scaling mixes the colour of unseen pixels into the edge, so they take the edge's.
        var edge = pixels.Where(static p => p.W is > 0 and < 1).Aggregate(Vector4.Zero, Vector4.Add);
        var unseen = edge.W > 0 ? Plain(edge).WithAlpha(0) : Color.White.WithAlpha(0);
        var bytes = new byte[pixels.Length * 4];
        for (var i = 0; i < pixels.Length; i++) BitConverter.TryWriteBytes(bytes.AsSpan(i * 4), (pixels[i].W > 0 ? Plain(pixels[i]) : unseen).ToRgba());
        return new Texture(width, height, bytes);
    }

    static void FindCrossings(IReadOnlyList<Vector2[]> contours, float y, List<(float X, int Turn)> crossings)
    {
        crossings.Clear();
        foreach (var contour in contours)
        {
            var from = contour[^1];
            foreach (var to in contour)
            {
                if (from.Y <= y != to.Y <= y) crossings.Add((from.X + (to.X - from.X) * (y - from.Y) / (to.Y - from.Y), to.Y > from.Y ? 1 : -1));
                from = to;
            }
        }
        crossings.Sort();
    }

    static void AddSpan(float[] cover, float from, float to)
    {
        for (var x = (int)from; x < to; x++) cover[x] += MathF.Min(x + 1, to) - MathF.Max(x, from);
    }

    static Vector4 Over(Vector4 top, Vector4 below) => top + below * (1 - top.W);

    static Vector4 Multiplied(Color color) => new Vector4(color.R, color.G, color.B, 1) * color.A;

    static Color Plain(Vector4 pixel) => new(pixel.X / pixel.W, pixel.Y / pixel.W, pixel.Z / pixel.W, pixel.W);
}
