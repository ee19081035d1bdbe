/*
 * Paints a text's shapes into a raster, which PictureSource then finishes and turns into bytes.
 * Build sets the scale from the text's units to pixels and draws the top shapes in order, so later
 * ones cover earlier ones. Draw works out place and colour for each copy, and DrawOnce picks what
 * to paint. Groups and used drawings lead back to Draw with the place and colour reached so far.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>Flat pictures from a list of polygons, boxes, discs, arcs, lines and letters, the first at the back.</summary>
sealed class DrawingSource(BuildInput input, Raster raster)
{
    const string FontFile = "Fonts/noto-sc-bold.otf";

    /// <summary>
    /// Static and so shared between builds, which is why Write locks the font it takes from here.
    /// </summary>
    static readonly ConcurrentDictionary<string, Font> fonts = [];
    static readonly string[] kinds = ["polygon", "box", "disc", "arc", "line", "text", "shapes", "use"];

    /// <summary>
    /// Paths of the drawings being painted now, the outermost at the bottom; DrawUsed looks here to
    /// refuse a circle.
    /// </summary>
    readonly Stack<string> open = new([input.Path]);

    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly([.. PictureSource.PaintedWords, "units", "color", "shapes"]);
        var raster = PictureSource.NewRaster(text);
        var size = new Vector2(raster.Width, raster.Height);
        // A picture of 128 by 128 pixels with units of [64, 64] gets a scale of 2, so the point
        // (10, 5) lands at (20, 10). Without units, a unit is a pixel.
        var place = Matrix3x2.CreateScale(size / (text["units"]?.Vector2() ?? size));
        var drawing = new DrawingSource(input, raster);
        foreach (var shape in text.Need("shapes").Items) drawing.Draw(shape, place, text["color"]?.Color() ?? Color.White);
        return PictureSource.Finish(raster, text, usualRim: 0);
    }

    /// <param name="color">Of the group around it; null erases.</param>
    void Draw(TextNode shape, Matrix3x2 outer, Color? color)
    {
        shape.AllowOnly([.. kinds, "color", "erase", "width", "corner", "size", "at", "turn", "scale", "mirror", "repeat"]);
        // An erased group passes null down, yet a shape in it with a color of its own paints
        // again.
        color = shape["erase"]?.Bool() == true ? null : shape["color"]?.Color() ?? color;
        var at = shape["at"]?.Vector2() ?? Vector2.Zero;
        var own = Matrix3x2.CreateScale(shape["scale"]?.Float() ?? 1) * Turn(shape["turn"]?.Float() ?? 0);
        var repeat = shape["repeat"];
        repeat?.AllowOnly("count", "step", "turn");
        for (var i = 0; i < (repeat?.Need("count").Int() ?? 1); i++)
        {
            // The leftmost matrix acts first: a copy is scaled and turned about its own origin,
            // then stepped, then moved by "at". A step of [10, 0] with "at" [5, 5] puts three
            // copies at x 5, 15 and 25.
            var copy = own * Turn(i * (repeat?["turn"]?.Float() ?? 0)) * Matrix3x2.CreateTranslation(i * (repeat?["step"]?.Vector2() ?? Vector2.Zero));
            var around = Matrix3x2.CreateTranslation(at) * outer;
            DrawOnce(shape, copy * around, color);
            // The flip comes before "at", so the mirror's axis runs through that point: a copy
            // stepped by 10 gets a twin at −10.
            if (shape["mirror"]?.Bool() == true) DrawOnce(shape, copy * Matrix3x2.CreateScale(-1, 1) * around, color);
        }
    }

    void DrawOnce(TextNode shape, Matrix3x2 place, Color? color)
    {
        if (shape["use"] is { } used) DrawUsed(used, place, color);
        else if (shape["shapes"] is { } group) DrawAll(group, place, color);
        else if (shape["text"] is { } text) Write(text.Text, place, shape.Need("size").Float(), color);
        else raster.Fill([.. ContoursOf(shape).Select(contour => Array.ConvertAll(contour, p => Vector2.Transform(p, place)))], color);
    }

    void DrawAll(TextNode shapes, Matrix3x2 place, Color? color)
    {
        foreach (var shape in shapes.Items) Draw(shape, place, color);
    }

    /// <summary>
    /// Takes only the shapes of the other drawing. Its size, units and color are not read, so its
    /// numbers count in the units of the shape that uses it.
    /// </summary>
    void DrawUsed(TextNode path, Matrix3x2 place, Color? color)
    {
        var source = input.Asset(path, typeof(Sprite));
        if (Path.GetExtension(source) != Path.GetExtension(input.Path)) throw path.Error($"'{path.Text}' is not made from a drawing.");
        if (open.Contains(source)) throw path.Error($"'{path.Text}' uses itself.");
        open.Push(source);
        DrawAll(input.ReadText(source).Need("shapes"), place, color);
        // Off the stack again, so that one drawing can be used twice side by side.
        open.Pop();
    }

    /// <summary>
    /// Letters take only the position and mean scale of their place: stretched 2 by 8, they grow by
    /// √16 = 4. A turn or mirror can move them but leaves them upright.
    /// </summary>
    void Write(string text, Matrix3x2 place, float size, Color? color)
    {
        var font = fonts.GetOrAdd(input.Use(FontFile), static file => new Font(file));
        lock (font) raster.Write(text, font, place.Translation, size * MathF.Sqrt(MathF.Abs(place.GetDeterminant())), color);
    }

    /// <summary>With a "width" a closed shape is only its edge. An arc without one is a slice of its disc.</summary>
    static List<Vector2[]> ContoursOf(TextNode shape)
    {
        if (shape["line"] is { } line) return Contours.Line(Points(line, least: 2), shape.Need("width").Float());
        var width = shape["width"]?.Float();
        if (shape["arc"]?.Floats(5) is [var x, var y, var radius, var from, var to])
        {
            var arc = Contours.Arc(new(x, y), radius, from, to);
            return width is { } thick ? Contours.Line(arc, thick) : [[new(x, y), .. arc]];
        }
        var edge = ClosedEdge(shape);
        // The first point comes again at the end, or the stroke would leave a gap there.
        return width is { } stroke ? Contours.Line([.. edge, edge[0]], stroke) : [edge];
    }

    static Vector2[] ClosedEdge(TextNode shape)
    {
        if (shape["polygon"] is { } polygon) return Points(polygon, least: 3);
        if (shape["disc"]?.Vector3() is { } disc) return Contours.Disc(disc.AsVector2(), disc.Z);
        if (shape["box"]?.Vector4() is { } box) return Contours.Box(new Rect(box.X, box.Y, box.Z, box.W), shape["corner"]?.Float() ?? 0);
        throw shape.Error($"A shape is one of these: {string.Join(", ", kinds)}.");
    }

    static Vector2[] Points(TextNode list, int least)
    {
        var points = list.Items.Select(static p => p.Vector2()).ToArray();
        return points.Length >= least ? points : throw list.Error($"{least} points or more belong here.");
    }

    static Matrix3x2 Turn(float degrees) => Matrix3x2.CreateRotation(degrees * Maths.ToRadians);
}
