/*
 * Turns one part of a model's text into geometry in a MeshBuilder. Add sets the colour, then the
 * first shape word it finds in the part picks the builder call; helpers check the input, fill in
 * defaults and throw errors that point at the text. Loft and outline multiply a change of axes
 * into builder.Place and nothing here puts the old one back, so a caller must set Place for each
 * part. Openings also serves SolidPart, which keeps a wall's colliders in step with its mesh.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>The shapes that a part of a model can have.</summary>
static class Shapes
{
    const float UsualRound = 0.5f;

    /// <summary>
    /// Must stand above Words, which spreads it, because static fields are filled in textual order.
    /// A new shape needs its name here and a branch in Add.
    /// </summary>
    static readonly string[] names = ["box", "wedge", "cylinder", "cone", "ball", "lathe", "loft", "outline", "wall", "letters"];

    // The builder lofts and pulls along y. These change the axes so that the numbers mean what they do in a text.
    static readonly Matrix4x4 swapYZ = new(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1);
    /// <summary>
    /// With row vectors, (x, y, z) becomes (y, x, z): what the builder lofts along y runs along x.
    /// </summary>
    static readonly Matrix4x4 swapXY = new(0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1);
    /// <summary>
    /// (x, y, z) becomes (y, z, x): the pull along y turns to x, and the builder's z becomes y.
    /// </summary>
    static readonly Matrix4x4 sideView = new(0, 0, 1, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1);

    /// <summary>What a part may say of its shape.</summary>
    public static readonly string[] Words = [.. names, "round", "along", "open", "width", "bevel"];

    public static void Add(MeshBuilder builder, TextNode part, PartContext context)
    {
        builder.Color = context.Colors.Of(context.Color ?? throw part.Error("A part has a 'color'."));
        var open = part["open"]?.Choice<EOpenEnds>() ?? EOpenEnds.none;
        // "both" has the value 3, which holds the flags first (1) and last (2), so it opens both
        // ends. Without "open" both are closed.
        var (closesFirst, closesLast) = (!open.HasFlag(EOpenEnds.first), !open.HasFlag(EOpenEnds.last));
        if (part["box"] is { } box) AddBox(builder, box);
        else if (part["wedge"] is { } wedge) builder.Wedge(wedge.Vector3());
        else if (part["cylinder"] is { } cylinder) builder.Cylinder(Size(cylinder, "radius"), Size(cylinder, "height"), Sides(cylinder, "radius", "height"));
        else if (part["cone"] is { } cone) builder.Cone(Size(cone, "radius"), Size(cone, "height"), Sides(cone, "radius", "height"), closesFirst);
        else if (part["ball"] is { } ball) AddBall(builder, Size(ball, "radius"), Sides(ball, "radius"));
        else if (part["lathe"] is { } lathe) builder.Lathe(Profile(lathe), Sides(lathe, "profile"), closesFirst, closesLast);
        else if (part["loft"] is { } loft) AddLoft(builder, part, loft, context.Colors, closesFirst, closesLast);
        else if (part["outline"] is { } outline) AddOutline(builder, part, outline);
        else if (part["wall"] is { } wall) AddWall(builder, wall);
        else if (part["letters"] is { } letters) Letters.Add(builder, letters);
        else throw part.Error($"A part has a shape: {string.Join(", ", names)}.");
    }

    /// <summary>[width, height, depth], or the same as "size" with the width and depth of its "top".</summary>
    static void AddBox(MeshBuilder builder, TextNode box)
    {
        if (box.IsList)
        {
            builder.Box(box.Vector3());
            return;
        }
        box.AllowOnly("size", "top");
        var size = (box["size"] ?? throw box.Error("A box has a 'size'.")).Vector3();
        // Without a "top" the upper face is as large as the base, which makes the sides straight.
        // The Y of this vector is a depth, along z.
        var top = box["top"]?.Vector2() ?? new Vector2(size.X, size.Z);
        builder.Block(size, top.X, top.Y);
    }

    static void AddBall(MeshBuilder builder, float radius, int sides)
    {
        // Half a turn takes half as many bands as the full circle has sides, rounded up: 8 sides
        // give 4 bands and 5 points, 3 sides give 2 bands.
        var bands = (sides + 1) / 2;
        var profile = new Vector2[bands + 1];
        for (var i = 0; i <= bands; i++)
        {
            // The angle goes from 0 to half a turn, so the profile climbs from (0, -radius) to (0,
            // radius) around the origin; with 4 bands, i = 2 gives (radius, 0).
            var (sin, cos) = float.SinCosPi((float)i / bands);
            profile[i] = new Vector2(sin, -cos) * radius;
        }
        builder.Lathe(profile, sides);
    }

    static void AddLoft(MeshBuilder builder, TextNode part, TextNode loft, Recoloring colors, bool closesFirst, bool closesLast)
    {
        var rings = new List<LoftRing>();
        // Carried from ring to ring: a colour named by one ring holds for those after it until
        // another names its own.
        var color = builder.Color;
        foreach (var ring in loft.Items)
        {
            var words = ring.Items.ToList();
            // A number starts with a digit, a sign or a point, so a leading letter marks a colour.
            // It leaves the copied list before the numbers are counted.
            if (words.Count > 0 && char.IsLetter(words[^1].Text.FirstOrDefault()))
            {
                color = colors.Of(words[^1]);
                words.RemoveAt(words.Count - 1);
            }
            if (words.Count is < 3 or > 5) throw ring.Error("A ring is [y, width, depth], then maybe z and x, then maybe a colour.");
            // The zeros stand in for a missing z and x: [1, 2, 3] is read as 1, 2, 3, 0, 0.
            float[] numbers = [.. words.Select(static w => w.Float()), 0, 0];
            rings.Add(new LoftRing(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], color));
        }
        if (rings.Count < 2) throw loft.Error("A loft has two rings or more.");
        var round = part["round"]?.Float() ?? UsualRound;
        if (round is < 0 or > 1) throw part.Error("'round' goes from 0 to 1.");
        // The change of axes stands on the left, so it acts on the shape before the part's own
        // place does.
        builder.Place = Axes(part, "y", swapXY) * builder.Place;
        builder.Loft([.. rings], round, closesFirst, closesLast);
    }

    static void AddOutline(MeshBuilder builder, TextNode part, TextNode outline)
    {
        var points = outline.Items.Select(static p => p.Vector2()).ToArray();
        if (points.Length < 3) throw outline.Error("An outline has three points or more.");
        builder.Place = Axes(part, "x", sideView) * builder.Place;
        try
        {
            builder.Outline(points, part.Need("width").Float(), part["bevel"]?.Float() ?? 0);
        }
        catch (ArgumentException)
        {
            // The builder's exception does not know the text, so it is exchanged for an error at
            // the outline.
            throw outline.Error("The lines of this outline cross.");
        }
    }

    /// <summary>
    /// Loft and outline differ in their usual axis and in their matrix for x. The usual axis is a
    /// valid one, so only a written "along" reaches the error, and Need finds it.
    /// </summary>
    static Matrix4x4 Axes(TextNode part, string usual, Matrix4x4 alongX) => (part["along"]?.Text ?? usual) switch
    {
        "x" => alongX,
        "y" => Matrix4x4.Identity,
        "z" => swapYZ,
        _ => throw part.Need("along").Error("A shape runs along x, y or z."),
    };

    static void AddWall(MeshBuilder builder, TextNode wall) => builder.Wall(wall.Need("size").Vector3(), Openings(wall));

    /// <summary>An opening is [x of its middle, y of its sill, width, height].</summary>
    public static List<Rect> Openings(TextNode wall)
    {
        // Keeps rounding in sill + height from refusing an opening that ends right at the top of
        // the wall.
        const float tolerance = 1e-4f;
        wall.AllowOnly("size", "openings");
        var size = wall.Need("size").Vector3();
        var openings = new List<Rect>();
        foreach (var text in wall["openings"]?.Items ?? [])
        {
            var numbers = text.Floats(4);
            var (x, sill, width, height) = (numbers[0], numbers[1], numbers[2], numbers[3]);
            // Some wall must remain left and right: in a wall 4 wide, x 1.5 and width 1 reach 2
            // and are refused. A sill of 0 is allowed, as for a door.
            if (MathF.Abs(x) + width / 2 >= size.X / 2 || sill < 0 || sill + height > size.Y + tolerance) throw text.Error("This opening does not lie within its wall.");
            // Strict comparisons let openings touch: one that ends at x 0 and one that starts
            // there do not overlap.
            bool Overlaps(Rect other) => x - width / 2 < other.X + other.Width && other.X < x + width / 2 && sill < other.Y + other.Height && other.Y < sill + height;
            if (openings.Exists(Overlaps)) throw text.Error("This opening overlaps another.");
            // Stored by its left edge, not its middle: [1, 0.9, 1.2, 1.1] becomes a Rect at x 0.4,
            // y 0.9.
            openings.Add(new Rect(x - width / 2, sill, width, height));
        }
        return openings;
    }

    static float Size(TextNode shape, string name) => (shape[name] ?? throw shape.Error($"This shape has a '{name}'.")).Float();

    /// <summary>
    /// Also refuses unknown words in the shape, so the others must name all that it may have beside
    /// "sides".
    /// </summary>
    static int Sides(TextNode shape, params ReadOnlySpan<string> others)
    {
        shape.AllowOnly([.. others, "sides"]);
        var sides = shape["sides"]?.Int() ?? 8;
        // The default of 8 is in range, so the error is reached only when "sides" is written and
        // not null.
        return sides is >= 3 and <= 64 ? sides : throw shape["sides"]!.Error("A round shape has 3 to 64 sides.");
    }

    static Vector2[] Profile(TextNode lathe)
    {
        var profile = (lathe["profile"] ?? throw lathe.Error("A lathe has a 'profile' of [radius, height] points.")).Items.Select(static p => p.Vector2()).ToArray();
        return profile.Length >= 2 ? profile : throw lathe.Error("A profile has two points or more.");
    }

    /// <summary>Named as a text writes them.</summary>
    enum EOpenEnds { none, first, last, both }
}
