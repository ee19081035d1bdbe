/*
 * Draws triangles into a buffer four times as fine as the raster in both directions, then averages
 * each block of 16 samples into one pixel. Cover keeps the nearest colour at each sample with the
 * help of a depth buffer, so the order of the list matters only at equal depth, where the later
 * facet wins. Resolve has to wait until all facets are in.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>Paints triangles as an eye sees them that looks along +z, the nearest on top.</summary>
static class FacetPainter
{
    /// <summary>Samples along each side of a pixel.</summary>
    const int Oversampling = 4;
    /// <summary>
    /// Turned away from the lamp, a facet gets 0.66 of its colour; facing it squarely, 1.18.
    /// </summary>
    const float Ambient = 0.66f, Lamp = 0.52f;

    /// <summary>
    /// In the eye's space, so the light comes from the upper left in front, whatever the view.
    /// </summary>
    static readonly Vector3 toLamp = Vector3.Normalize(new Vector3(-0.4f, 0.7f, -0.7f));

    /// <param name="flat">One colour for everything, without light.</param>
    public static void Paint(Raster raster, List<Facet> facets, Matrix3x2 toPixels, Color? flat)
    {
        var (width, height) = (raster.Width * Oversampling, raster.Height * Oversampling);
        var depths = new float[width * height];
        Array.Fill(depths, float.MaxValue);
        var colors = new uint[depths.Length];
        var toSamples = toPixels * Matrix3x2.CreateScale(Oversampling);
        // A normal towards −z faces the eye; facets turned away or edge-on are left out.
        foreach (var facet in facets.Where(static f => f.Normal.Z < 0))
        {
            var light = Ambient + Lamp * MathF.Max(0, Vector3.Dot(facet.Normal, toLamp));
            var color = (flat ?? facet.Color * new Color(light, light, light)).ToRgba();
            Cover(Project(facet.A), Project(facet.B), Project(facet.C), color);
        }
        for (var y = 0; y < raster.Height; y++)
            for (var x = 0; x < raster.Width; x++) Resolve(x, y);

        Vector3 Project(Vector3 point) => new(Vector2.Transform(point.AsVector2(), toSamples), point.Z);

        void Cover(Vector3 a, Vector3 b, Vector3 c, uint color)
        {
            var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            var area = Side(a, b, c.X, c.Y);
            if (area == 0) return;
            for (var y = Math.Max(0, (int)min.Y); y < MathF.Min(height, max.Y); y++)
                for (var x = Math.Max(0, (int)min.X); x < MathF.Min(width, max.X); x++)
                {
                    // Dividing by the signed area makes all three shares positive inside the
                    // triangle, whichever way round it runs. They add up to 1 and weigh the
                    // corners' depths.
                    var shares = new Vector3(Side(b, c, x + 0.5f, y + 0.5f), Side(c, a, x + 0.5f, y + 0.5f), Side(a, b, x + 0.5f, y + 0.5f)) / area;
                    if (shares.X < 0 || shares.Y < 0 || shares.Z < 0) continue;
                    var depth = Vector3.Dot(shares, new Vector3(a.Z, b.Z, c.Z));
                    if (depth > depths[y * width + x]) continue;
                    depths[y * width + x] = depth;
                    colors[y * width + x] = color;
                }
        }

        void Resolve(int x, int y)
        {
            var sum = Vector4.Zero;
            var count = 0;
            for (var i = 0; i < Oversampling * Oversampling; i++)
            {
                var sample = colors[(y * Oversampling + i / Oversampling) * width + x * Oversampling + i % Oversampling];
                // Empty samples stay out of the mean, so they do not darken an edge: 4 covered
                // samples of 16 give their own mean colour at a cover of 0.25.
                if (sample == 0) continue;
                sum += Color.FromRgba(sample).AsVector;
                count++;
            }
            if (count == 0) return;
            var mean = sum / count;
            raster.Paint(x, y, new Color(mean.X, mean.Y, mean.Z, mean.W), (float)count / (Oversampling * Oversampling));
        }
    }

    static float Side(Vector3 from, Vector3 to, float x, float y) => (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);
}
