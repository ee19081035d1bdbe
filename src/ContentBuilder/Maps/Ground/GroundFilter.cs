using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Where a rule of a map holds: by area, height and slope.</summary>
/// <param name="origin">Where the points of the text are counted from.</param>
sealed class GroundFilter(TextNode text, Terrain terrain, Vector2 origin = default)
{
    public static readonly string[] Words = [.. Area.Words, "above", "below", "steeper", "flatter"];

    readonly float above = text["above"]?.Float() ?? float.NegativeInfinity;
    readonly float below = text["below"]?.Float() ?? float.PositiveInfinity;
    readonly float? steeper = text["steeper"]?.Float();
    readonly float? flatter = text["flatter"]?.Float();

    /// <summary>Null for everywhere.</summary>
    public Area? Area { get; } = Area.Find(text)?.Moved(origin);

    public bool Holds(Vector2 point)
    {
        if (Area?.MayBeNear(point, 0) == false) return false;
        var height = terrain.HeightAt(point);
        if (height <= above || height >= below || Area?.Contains(point) == false) return false;
        if (steeper == null && flatter == null) return true;
        var slope = Landscape.SlopeAt(terrain, point);
        return !(slope <= steeper || slope >= flatter);
    }
}
