using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Sounds;

/// <summary>Hertz that pass through some values at even steps. They slide evenly to the ear, so by factors.</summary>
sealed class Slide(params float[] points)
{
    public static Slide? Read(TextNode? text, float factor)
    {
        if (text == null) return null;
        var points = Array.ConvertAll(text.OneOrMore(), point => point.Float() * factor);
        return points.Length > 0 && points.Min() > 0 ? new Slide(points) : throw text.Error("Hertz are above 0.");
    }

    /// <param name="done">From 0 at the beginning to 1 at the end.</param>
    public float At(float done)
    {
        if (points.Length == 1) return points[0];
        var place = Math.Clamp(done, 0, 1) * (points.Length - 1);
        var before = Math.Min((int)place, points.Length - 2);
        return points[before] * MathF.Pow(points[before + 1] / points[before], place - before);
    }
}
