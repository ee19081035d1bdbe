/*
 * Paints the map in software: triangles are filled into a buffer of colours and one of heights,
 * where the highest surface wins, and a last pass lays on water and shadows by those heights. Draw
 * adds the terrain, then the things, and only then finishes the pixels, since a shadow depends on
 * the height of another pixel. The buffers are not cleared, so an instance serves for one picture.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>The map from straight above: north up, and exactly its bounds wide.</summary>
sealed class MapPicture(Layout layout)
{
    /// <summary>Twice what the screen's map shows at rest, since it can be enlarged.</summary>
    const int Pixels = 2160;
    /// <summary>What flies higher above the ground is no part of the picture.</summary>
    const float HighestMetres = 60;

    /// <summary>
    /// IsShaded looks the same way, to lower x and higher y, so the two must change together.
    /// </summary>
    static readonly Vector3 toSun = Vector3.Normalize(new Vector3(-1, 1.6f, 1));

    readonly Color[] colors = new Color[Pixels * Pixels];
    /// <summary>
    /// Lower than any surface, so that the first triangle over a pixel is taken.
    /// </summary>
    readonly float[] heights = [.. Enumerable.Repeat(float.NegativeInfinity, Pixels * Pixels)];
    readonly Vector2 metresPerPixel = layout.Bounds.Size / Pixels;

    public Texture Draw(IEnumerable<(Mesh Mesh, Matrix4x4 Place)> things)
    {
        var ground = new MeshJoiner();
        new TerrainMesher(layout.Terrain, stride: 1, ground).AddGround(0, 0, layout.Terrain.Cells);
        Add(ground.ToMesh(), Matrix4x4.Identity);
        // Measured at a thing's origin, so a tall tower that stands on the ground stays in.
        foreach (var (mesh, place) in things)
            if (place.M42 < layout.Terrain.HeightAt(place.Translation.XZ()) + HighestMetres) Add(mesh, place);
        var bytes = new byte[colors.Length * 4];
        for (var i = 0; i < colors.Length; i++) BitConverter.TryWriteBytes(bytes.AsSpan(i * 4), Finish(i % Pixels, i / Pixels).ToRgba());
        return new Texture(Pixels, Pixels, bytes);
    }

    /// <summary>Lays water over a pixel, and the short shadow that makes walls and trees stand out.</summary>
    Color Finish(int x, int y)
    {
        var height = heights[y * Pixels + x];
        var color = colors[y * Pixels + x];
        var depth = layout.WaterLevelAt(PointOf(x, y)) - height;
        // At 0.4 m the water weighs 0.85; at 1 m it weighs 1 and the bed is gone. A bridge's
        // height lies above the level, so it stays dry.
        if (depth > 0) return Color.Lerp(color, Water.ColorAt(depth), 0.75f + depth / 4);
        return IsShaded(x, y, height) ? Lit(color, 0.7f) : color;
    }

    /// <summary>By something that stands on the ground. A steep slope would lie wholly in its own shadow.</summary>
    bool IsShaded(int x, int y, float height)
    {
        const int shadowPixels = 6;
        const float lowestThing = 0.8f;
        var (sunX, sunY) = (Math.Max(0, x - shadowPixels), Math.Min(Pixels - 1, y + shadowPixels));
        var towardSun = heights[sunY * Pixels + sunX];
        // At 0.5 m a pixel, what stands toward the sun must be more than 3 m higher. The X scale
        // serves both ways, since MapSource accepts only square bounds.
        return towardSun - height > MathF.Max(lowestThing, shadowPixels * metresPerPixel.X)
            && towardSun - layout.Terrain.HeightAt(PointOf(sunX, sunY)) > lowestThing;
    }

    Vector2 PointOf(int x, int y) => layout.Bounds.Min + new Vector2(x + 0.5f, y + 0.5f) * metresPerPixel;

    void Add(Mesh mesh, Matrix4x4 place)
    {
        var corners = Array.ConvertAll(mesh.Vertices, vertex => Vector3.Transform(vertex, place));
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (corners[mesh.Triangles[i]], corners[mesh.Triangles[i + 1]], corners[mesh.Triangles[i + 2]]);
            var normal = Maths.Normalize(Vector3.Cross(b - a, c - a));
            // Upright faces and undersides are left out. Level ones keep their colour, as the
            // difference is 0 for them, and one turned fully to the sun gets about 1.125 times the
            // light.
            if (normal.Y > 0.01f) Fill(a, b, c, Lit(Color.FromRgba(mesh.Colors[mesh.Triangles[i]]), 1 + 0.5f * (Vector3.Dot(normal, toSun) - toSun.Y)));
        }
    }

    void Fill(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        var (first, second, third) = (PixelOf(a), PixelOf(b), PixelOf(c));
        var min = Vector2.Max(Vector2.Min(first, Vector2.Min(second, third)), Vector2.Zero);
        var max = Vector2.Min(Vector2.Max(first, Vector2.Max(second, third)), new Vector2(Pixels - 1));
        var perArea = 1 / Vector2.Cross(second - first, third - first);
        for (var y = (int)min.Y; y <= max.Y; y++)
        {
            for (var x = (int)min.X; x <= max.X; x++)
            {
                var offset = new Vector2(x + 0.5f, y + 0.5f) - first;
                var towardB = Vector2.Cross(offset, third - first) * perArea;
                var towardC = Vector2.Cross(second - first, offset) * perArea;
                const float seam = 1e-4f;
                // Written as a negation so that a triangle without area, whose shares come out as
                // NaN, is skipped too. The seam keeps a pixel centre on a shared edge from being
                // lost to both triangles by rounding.
                if (!(towardB >= -seam && towardC >= -seam && towardB + towardC <= 1 + seam)) continue;
                var height = a.Y + (b.Y - a.Y) * towardB + (c.Y - a.Y) * towardC;
                // At equal heights the later triangle wins, so a thing flush with the ground still
                // shows.
                if (height < heights[y * Pixels + x]) continue;
                heights[y * Pixels + x] = height;
                colors[y * Pixels + x] = color;
            }
        }
    }

    Vector2 PixelOf(Vector3 point) => (point.XZ() - layout.Bounds.Min) / metresPerPixel;

    static Color Lit(Color color, float light) => color.WithAlpha(1) * new Color(light, light, light);
}
