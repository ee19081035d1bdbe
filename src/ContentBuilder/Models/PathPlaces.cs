using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Maps;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>Places along the <see cref="Spline"/> of a template, so that a track is built from the very path that one rides.</summary>
static class PathPlaces
{
    /// <summary>From end to end, facing along the path. On a closed path the last place is the first again.</summary>
    /// <param name="every">Metres between two places; without it, they are the path's own points.</param>
    /// <param name="isUpright">They turn with the path, but do not pitch with it.</param>
    public static Matrix4x4[] Along(BuildInput input, TextNode path, TextNode? every, bool isUpright)
    {
        var root = Skeleton.Read(input, path).Root;
        var spline = root.Components.Find(static component => component.Type.Type == typeof(Spline));
        if (spline == null || root.Children.Count < 2) throw path.Error("A path is a template with a Spline and two children or more.");
        if (every?.Float() <= 0) throw every.Error("'every' is a length above 0.");
        var points = root.Children.ConvertAll(static child => child.Position);
        var curve = new SplineCurve(points, spline.Value(nameof(Spline.IsClosed), false), spline.Value(nameof(Spline.IsSmooth), true));

        var steps = every == null ? 0 : (int)MathF.Ceiling(curve.Length / every.Float());
        var shares = every == null ? points.Select(curve.Nearest) : Enumerable.Range(0, steps + 1).Select(i => (float)i / steps);
        if (every == null && curve.IsClosed) shares = shares.Append(1);
        return [.. shares.Select(Place)];

        Matrix4x4 Place(float share)
        {
            var way = curve.TangentAt(share);
            return Maths.Matrix(curve.PointAt(share), Maths.LookRotation(isUpright ? way with { Y = 0 } : way), Vector3.One);
        }
    }
}
