using System.Numerics;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A piece at its place in the world.</summary>
/// <param name="Text">What placed it, for errors.</param>
/// <param name="Kind">For a building: the name by which it is stocked.</param>
/// <param name="IsScenery">It is drawn with all other props, not by an object of its own.</param>
sealed record Placed(Piece Piece, Matrix4x4 Place, TextNode Text, string? Kind, bool IsScenery)
{
    public Vector2 Center => Place.Translation.XZ();

    public float Radius { get; } = Piece.Radius * MathF.Max(Place.X.Length(), Place.Z.Length());

    /// <summary>How far a point of the ground lies outside its footprint; 0 within.</summary>
    public float DistanceTo(Vector2 point)
    {
        Matrix4x4.Invert(Place, out var toPiece);
        var local = Vector3.Transform(new Vector3(point.X, Place.M42, point.Y), toPiece);
        return Vector2.Distance(point, Vector3.Transform(Vector3.Clamp(local, Piece.Footprint.Min, Piece.Footprint.Max), Place).XZ());
    }

    /// <summary>Whether one of its colliders comes this near to a place.</summary>
    public bool Reaches(Vector3 place, float metres) => Piece.Solids.Exists(solid =>
    {
        var box = solid.Place * Place;
        Matrix4x4.Invert(box, out var toCube);
        var nearest = Vector3.Clamp(Vector3.Transform(place, toCube), new Vector3(-0.5f), new Vector3(0.5f));
        return Vector3.Distance(place, Vector3.Transform(nearest, box)) < metres;
    });

    public override string ToString() => FormattableString.Invariant($"{Kind ?? Piece.Name} at ({Center.X:0}, {Center.Y:0})");
}
