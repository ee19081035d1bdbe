/*
 * Derives colliders from the same text that Shapes draws. Of scales a unit cube to the size of a
 * box or cylinder, or to each slab that Slabs cuts from a wall, and then applies the part's place.
 * A wall's openings come from Shapes.Openings, so they pass the same checks as for the mesh.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>The collider of a model's part: a cube of one metre around the origin, or the capsule in it, brought to its place.</summary>
readonly record struct SolidPart(Matrix4x4 Place, string Tag, bool IsRound = false)
{
    public static IEnumerable<SolidPart> Of(TextNode part, Matrix4x4 place, TextNode tag)
    {
        if (part["box"] is { } box) return [new SolidPart(Matrix4x4.CreateScale(MeanSize(box)) * place, tag.Tag())];
        // Lazy: the wall is read, and its errors thrown, only when the result is enumerated.
        if (part["wall"] is { } wall) return Slabs(wall).Select(slab => new SolidPart(Maths.Matrix(slab.Center, Quaternion.Identity, slab.Size) * place, tag.Tag()));
        var cylinder = part["cylinder"] ?? throw part.Error("Only a box, a wall or a cylinder can be solid. Put one without a colour into other shapes.");
        var width = cylinder.Need("radius").Float() * 2;
        var height = cylinder.Need("height").Float();
        // Radius 0.25 and height 2 give a capsule; radius 0.5 and height 0.8 are wider than tall
        // and keep the cube.
        return [new SolidPart(Matrix4x4.CreateScale(width, height, width) * place, tag.Tag(), IsRound: height > width)];
    }

    static Vector3 MeanSize(TextNode box)
    {
        // A tapering box gets the mean of its base and top: widths 2 and 1 make 1.5.
        if (box.IsList) return box.Vector3();
        var size = box.Need("size").Vector3();
        return box["top"]?.Vector2() is { } top ? new Vector3((size.X + top.X) / 2, size.Y, (size.Z + top.Y) / 2) : size;
    }

    /// <summary>The wall between its openings, and above and below them.</summary>
    static IEnumerable<Bounds> Slabs(TextNode wall)
    {
        // Width and depth are halved around the origin, but the height stays whole, as a wall
        // stands on y 0.
        var half = wall.Need("size").Vector3() * new Vector3(0.5f, 1, 0.5f);
        var openings = Shapes.Openings(wall).OrderBy(static opening => opening.Y).ToArray();
        // Cuts the wall into upright strips at each side of an opening, so an opening spans a
        // strip fully or not at all. A wall 4 wide and 3 high with the opening [0, 1, 1, 1] has
        // edges -2, -0.5, 0.5, 2 and yields four slabs.
        float[] edges = [.. openings.SelectMany(static o => new[] { o.Min.X, o.Max.X }).Append(-half.X).Append(half.X).Distinct().Order()];
        foreach (var (left, right) in edges.Zip(edges.Skip(1)))
        {
            var floor = 0f;
            var ceiling = new Rect(left, half.Y, right - left, 0);
            // Openings come sorted by sill, so floor climbs from one to the next; the ceiling, of
            // no height, closes the strip at the top.
            foreach (var opening in openings.Where(o => o.Min.X < right && left < o.Max.X).Append(ceiling))
            {
                // Gaps of a centimetre or less get no slab, nor does an opening that starts at the
                // floor.
                if (opening.Y - floor > 0.01f) yield return new Bounds(new Vector3(left, floor, -half.Z), new Vector3(right, opening.Y, half.Z));
                floor = opening.Max.Y;
            }
        }
    }
}
