/*
 * Chooses a colour for the corners of the terrain's grid, and finds where along the edges between
 * them one colour gives way to another. The constructor turns coats and text into one list of
 * rules, and PaintAt takes the first that holds at a point. Paint asks it for all corners, then
 * again between corners of different colour. Colours are handled as indices into one palette,
 * which must be complete before Paint runs in parallel.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Colours the ground. Shapes with a colour lie on top, the last uppermost; below them the first rule that holds decides.</summary>
sealed class GroundPainter
{
    const int Halvings = 7;
    const float UsualPatchMetres = 40;

    readonly Terrain terrain;
    readonly List<uint> colors = [];
    readonly List<(Func<Vector2, bool> Holds, byte[] Tones, Noise Patches)> rules = [];

    public GroundPainter(Terrain terrain, TextNode text, List<(Area Area, Color Color)> coats, int seed)
    {
        this.terrain = terrain;
        // The last coat comes first in the list, and so wins. A coat has a single tone, so its
        // default noise is not used.
        foreach (var (area, color) in Enumerable.Reverse(coats)) rules.Add((area.Contains, [IndexOf(color)], default));
        foreach (var rule in text.Items)
        {
            rule.AllowOnly([.. GroundFilter.Words, "color", "size"]);
            // The seed depends on the place in the list, coats included, so adding a coat or an
            // earlier rule moves the patches of those after it.
            var patches = new Noise(seed + rules.Count, rule["size"]?.Float() ?? UsualPatchMetres);
            rules.Add((new GroundFilter(rule, terrain).Holds, [.. rule.Need("color").OneOrMore().Select(tone => IndexOf(Recoloring.None.Of(tone)))], patches));
        }
        if (rules.Count == 0 || colors.Count > byte.MaxValue) throw text.Error("The ground has 1 to 255 colours.");
    }

    /// <param name="paved">The colours that are laid with stones.</param>
    public TerrainPaint Paint(TextNode? paved)
    {
        var side = terrain.Cells + 1;
        var corners = new byte[side * side];
        Parallel.For(0, corners.Length, i => corners[i] = PaintAt(PointOf(i % side, i / side)));
        // An entry stays 0 where both ends have the same colour or the edge would leave the grid.
        // FindBorder gives 1 to 255, so a real border is never 0.
        var borders = new byte[corners.Length * TerrainPaint.Edges.Length];
        Parallel.For(0, borders.Length, i =>
        {
            var (corner, edge) = Math.DivRem(i, TerrainPaint.Edges.Length);
            var (z, x) = Math.DivRem(corner, side);
            var (from, to) = TerrainPaint.Edges[edge];
            if (x + from.X + to.X >= side || z + to.Z >= side) return;
            var paint = corners[terrain.IndexOf(x + from.X, z + from.Z)];
            var other = corners[terrain.IndexOf(x + to.X, z + to.Z)];
            var (start, end) = (PointOf(x + from.X, z + from.Z), PointOf(x + to.X, z + to.Z));
            // The colour of the earlier rule keeps its true outline, also where a sliver of a third lies between the two.
            if (paint < other) borders[i] = FindBorder(start, end, paint);
            else if (other < paint) borders[i] = (byte)(256 - FindBorder(end, start, other));
        });
        var stones = paved?.Items.Select(static tone => Recoloring.None.Of(tone).ToRgba()).ToArray() ?? [];
        return new TerrainPaint([.. colors.Select(color => Grains.Mark(color, stones.Contains(color) ? EGrain.Paving : EGrain.Flecks))], corners, borders);
    }

    /// <summary>
    /// Halves the way between two corners, in parts of 256. If the colour ends at 0.7 of the way,
    /// the tries go 128, 192, 160, 176, 184, 180, 178 and the result is 179. Expects the given
    /// paint to be the one at the start.
    /// </summary>
    byte FindBorder(Vector2 from, Vector2 to, byte paint)
    {
        var border = 128;
        for (var i = 1; i <= Halvings; i++) border += (PaintAt(Vector2.Lerp(from, to, border / 256f)) == paint ? 128 : -128) >> i;
        return (byte)border;
    }

    byte PaintAt(Vector2 point)
    {
        foreach (var (holds, tones, patches) in rules)
        {
            // With three tones, noise of 0.5 gives 1.5 and so the middle tone. Values below 0.25
            // or above 0.75 are clamped to the first or last tone.
            if (!holds(point)) continue;
            // Noise keeps near a half, so its middle is spread over all tones.
            return tones.Length == 1 ? tones[0] : tones[Math.Clamp((int)((patches.At(point) - 0.25f) * 2 * tones.Length), 0, tones.Length - 1)];
        }
        // Where no rule holds, the last one serves as the ground colour.
        return rules[^1].Tones[0];
    }

    Vector2 PointOf(int x, int z) => terrain.Origin + new Vector2(x, z) * terrain.CellSize;

    /// <summary>
    /// Colours are numbered by first use, and Paint relies on this order to tell the earlier rule.
    /// A colour used again keeps its first number.
    /// </summary>
    byte IndexOf(Color color)
    {
        if (!colors.Contains(color.ToRgba())) colors.Add(color.ToRgba());
        return (byte)colors.IndexOf(color.ToRgba());
    }
}
