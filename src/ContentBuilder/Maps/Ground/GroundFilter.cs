using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Where a rule of a map holds: by area, height and slope.</summary>
sealed class GroundFilter(TextNode text, Terrain terrain)
{
    public static readonly string[] Words = [.. Area.Words, "above", "below", "steeper", "flatter"];

    readonly float above = text["above"]?.Float() ?? float.NegativeInfinity;
    readonly float below = text["below"]?.Float() ?? float.PositiveInfinity;
    readonly float? steeper = text["steeper"]?.Float();
    readonly float? flatter = text["flatter"]?.Float();

    /// <summary>Null for everywhere.</summary>
    public Area? Area { get; } = Area.Find(text);

    public bool Holds(Vector2 point)
    {
        if (Area?.Contains(point) == false) return false;
        var height = terrain.HeightAt(point);
        if (height <= above || height >= below) return false;
        if (steeper == null && flatter == null) return true;
        var slope = Landscape.SlopeAt(terrain, point);
        return !(slope <= steeper || slope >= flatter);
    }
}
