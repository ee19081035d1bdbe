using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>
/// The one texture from which most of the UI is cut: glyphs, round corners, small pictures and plain white. It is
/// filled on demand, so that a panel is drawn at once, whatever it shows.
/// </summary>
public sealed class UiAtlas : Texture
{
    /// <summary>Pictures larger than this keep their own texture.</summary>
    internal const int LargestPicture = 256;
    const int FirstSize = 512, UsualSize = 2048, MostSize = 8192;
    /// <summary>Whoever is full again so soon has no room for what one frame shows, as on a very large screen.</summary>
    const int FramesOfFilling = 10;
    const int Gap = 1;

    readonly Dictionary<long, AtlasGlyph> glyphs = [];
    readonly Dictionary<Sprite, Rect> pictures = [];
    readonly Dictionary<int, Rect> discs = [];
    /// <summary>Rows of parts: where they start, how high they are, how far they are filled.</summary>
    readonly List<(int Y, int Height, int Filled)> shelves = [];
    Rect white;
    Rect changed;
    int restartFrame = -FramesOfFilling;

    static UiAtlas() => Statics.OnReset(() =>
    {
        (Shared.Width, Shared.Height, Shared.Pixels) = (FirstSize, FirstSize, []);
        Shared.Restart();
    });

    UiAtlas() : base(FirstSize, FirstSize, [])
    {
        Name = "ui";
        Restart();
    }

    public static UiAtlas Shared { get; } = new();

    /// <summary>Grows when parts have moved and meshes must look them up again.</summary>
    internal int Generation { get; private set; }

    /// <summary>A place that is white all over.</summary>
    internal Rect Blank => ToUv(white);

    /// <summary>
    /// The pixels that changed since the last call, from the bottom left. For the window, which then uploads only
    /// those, unless the size has changed.
    /// </summary>
    public Rect TakeChangedArea()
    {
        var area = changed;
        changed = default;
        return area;
    }

    /// <summary>Takes its full size now. Growing to it later would stall a frame in the middle of a battle.</summary>
    public void Reserve()
    {
        while (Width < UsualSize) Grow();
    }

    /// <summary>Forgets all parts; they come back as they are needed.</summary>
    internal void Restart()
    {
        glyphs.Clear();
        pictures.Clear();
        discs.Clear();
        shelves.Clear();
        restartFrame = -FramesOfFilling;
        Generation++;
        if (Pixels.Length == 0) Pixels = new byte[Width * Height * 4];
        Wipe();
        NoteChange(0, 0, Width, Height);

        Place(3, 3, out var x, out var y);
        for (var i = 0; i < 9; i++) SetAlpha(x + i % 3, y + i / 3, 255);
        white = new Rect(x + 1.5f, y + 1.5f, 0, 0);
        Canvases.MarkChanged();
    }

    /// <summary>A character at a size in pixels of the window, widened by an outline if asked for.</summary>
    /// <param name="shift">How many quarters of a pixel it stands to the right.</param>
    internal AtlasGlyph Glyph(int character, Font font, float pixelSize, float outline = 0, int shift = 0)
    {
        var quarters = Math.Clamp((int)MathF.Round(pixelSize * 4), 4, 4000);
        var halves = Math.Clamp((int)MathF.Round(outline * 2), 0, 100);
        var key = (long)character | (long)quarters << 24 | (long)halves << 40 | (long)shift << 47 | (long)font.Number << 50;
        if (glyphs.TryGetValue(key, out var glyph)) return glyph;

        var coverage = font.Draw(character, quarters / 4f, out var width, out var height, out var left, out var bottom, shift / 4f);
        if (coverage.Length > 0)
        {
            if (halves > 0)
            {
                var spread = (halves + 1) / 2;
                coverage = Widen(coverage, width, height, spread, halves / 2f);
                (width, height, left, bottom) = (width + 2 * spread, height + 2 * spread, left - spread, bottom - spread);
            }
            Place(width, height, out var x, out var y);
            for (var row = 0; row < height; row++)
                for (var column = 0; column < width; column++)
                    SetAlpha(x + column, y + height - 1 - row, coverage[row * width + column]);
            glyph = new AtlasGlyph(new Rect(x, y, width, height), new Vector2(left, bottom), quarters / 4f);
        }
        glyphs[key] = glyph;
        return glyph;
    }

    /// <summary>A filled circle with a radius in pixels, for round corners.</summary>
    internal Rect Disc(int radius)
    {
        if (!discs.TryGetValue(radius, out var disc))
        {
            Place(2 * radius, 2 * radius, out var x, out var y);
            for (var row = 0; row < 2 * radius; row++)
                for (var column = 0; column < 2 * radius; column++)
                {
                    var distance = new Vector2(column + 0.5f - radius, row + 0.5f - radius).Length();
                    SetAlpha(x + column, y + row, (byte)(Maths.Clamp01(radius + 0.5f - distance) * 255));
                }
            discs[radius] = disc = new Rect(x, y, 2 * radius, 2 * radius);
        }
        return ToUv(disc);
    }

    /// <summary>The place of a small loaded picture; false for others, which are drawn from their own texture.</summary>
    internal bool TryPlace(Sprite sprite, out Rect uv)
    {
        uv = default;
        if (!pictures.TryGetValue(sprite, out var area))
        {
            var (texture, size) = (sprite.Texture, sprite.Area.Size);
            // Textures that code made may change at any time.
            if (texture.Path == "" || texture.Repeats || !texture.IsSmooth || MathF.Max(size.X, size.Y) > LargestPicture) return false;
            if (texture.Pixels.Length != texture.Width * texture.Height * 4) return false;
            pictures[sprite] = area = Copy(texture, (int)sprite.Area.X, (int)sprite.Area.Y, (int)size.X, (int)size.Y);
        }
        uv = ToUv(area);
        return true;
    }

    internal Rect ToUv(Rect pixels) => new(pixels.X / Width, pixels.Y / Height, pixels.Width / Width, pixels.Height / Height);

    Rect Copy(Texture texture, int left, int bottom, int width, int height)
    {
        // Its edge once more around it, so that nothing else flows in when it is stretched.
        Place(width + 2, height + 2, out var x, out var y);
        for (var row = -1; row <= height; row++)
            for (var column = -1; column <= width; column++)
            {
                var fromX = Math.Clamp(left + Math.Clamp(column, 0, width - 1), 0, texture.Width - 1);
                var fromY = Math.Clamp(bottom + Math.Clamp(row, 0, height - 1), 0, texture.Height - 1);
                texture.Pixels.AsSpan((fromY * texture.Width + fromX) * 4, 4).CopyTo(Pixels.AsSpan(((y + 1 + row) * Width + x + 1 + column) * 4));
            }
        return new Rect(x + 1, y + 1, width, height);
    }

    /// <summary>Finds room on a shelf of about the right height, or on a new one, or makes more room.</summary>
    void Place(int width, int height, out int x, out int y)
    {
        var (wide, high) = (width + Gap, height + Gap);
        while (true)
        {
            var best = -1;
            for (var i = 0; i < shelves.Count; i++)
            {
                var shelf = shelves[i];
                if (shelf.Height < high || shelf.Height > high + 4 + high / 4 || shelf.Filled + wide > Width) continue;
                if (best < 0 || shelf.Height < shelves[best].Height) best = i;
            }
            var top = shelves.Count > 0 ? shelves[^1].Y + shelves[^1].Height : 0;
            if (best < 0 && top + high <= Height && wide <= Width)
            {
                shelves.Add((top, high, 0));
                best = shelves.Count - 1;
            }
            if (best >= 0)
            {
                (y, var shelfHeight, x) = shelves[best];
                shelves[best] = (y, shelfHeight, x + wide);
                NoteChange(x, y, width, height);
                return;
            }
            if (Width < UsualSize || (Width < MostSize && Time.Frame - restartFrame < FramesOfFilling))
            {
                Grow();
                continue;
            }
            Restart();
            restartFrame = Time.Frame;
        }
    }

    /// <summary>Twice the size, with all parts where they are.</summary>
    void Grow()
    {
        var (old, oldWidth, oldHeight) = (Pixels, Width, Height);
        (Width, Height) = (Width * 2, Height * 2);
        // The largest part of the heap by far stays where it is, so that collecting a battle's garbage is quick.
        Pixels = GC.AllocateArray<byte>(Width * Height * 4, pinned: Width >= UsualSize);
        Wipe();
        for (var row = 0; row < oldHeight; row++) old.AsSpan(row * oldWidth * 4, oldWidth * 4).CopyTo(Pixels.AsSpan(row * Width * 4));
        Generation++;
        NoteChange(0, 0, Width, Height);
        Canvases.MarkChanged();
    }

    /// <summary>White without cover, so that nothing dark flows into the edges of what is placed here.</summary>
    void Wipe() => MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan()).Fill(Color.White.WithAlpha(0).ToRgba());

    void SetAlpha(int x, int y, byte alpha) => Pixels[(y * Width + x) * 4 + 3] = alpha;

    void NoteChange(int x, int y, int width, int height)
    {
        var area = new Rect(x, y, width, height);
        if (changed.Width > 0)
        {
            var min = Vector2.Min(changed.Min, area.Min);
            area = new Rect(min, Vector2.Max(changed.Max, area.Max) - min);
        }
        changed = area;
        MarkChanged();
    }

    /// <summary>Each pixel takes the strongest one within a radius, fading out over the last half pixel.</summary>
    static byte[] Widen(byte[] source, int width, int height, int spread, float radius)
    {
        var wide = width + 2 * spread;
        var result = new byte[wide * (height + 2 * spread)];
        for (var dy = -spread; dy <= spread; dy++)
            for (var dx = -spread; dx <= spread; dx++)
            {
                var weight = Maths.Clamp01(radius + 0.5f - MathF.Sqrt(dx * dx + dy * dy));
                if (weight == 0) continue;
                for (var y = 0; y < height; y++)
                    for (var x = 0; x < width; x++)
                    {
                        ref var target = ref result[(y + spread + dy) * wide + x + spread + dx];
                        target = Math.Max(target, (byte)(source[y * width + x] * weight));
                    }
            }
        return result;
    }
}
