using System.Numerics;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Things by the squares of ground that they reach into.</summary>
sealed class Buckets<T>(float squareMetres)
{
    static readonly List<T> none = [];

    readonly Dictionary<(int X, int Z), List<T>> squares = [];

    public void Add(T thing, Vector2 min, Vector2 max)
    {
        foreach (var square in Squares(min, max))
        {
            if (!squares.TryGetValue(square, out var things)) squares[square] = things = [];
            things.Add(thing);
        }
    }

    /// <summary>What may reach a point.</summary>
    public List<T> At(Vector2 point) => squares.GetValueOrDefault(SquareOf(point), none);

    /// <summary>What may come near a point; some of it more than once.</summary>
    public IEnumerable<T> Near(Vector2 point, float metres) =>
        Squares(point - new Vector2(metres), point + new Vector2(metres)).SelectMany(square => squares.GetValueOrDefault(square, none));

    (int X, int Z) SquareOf(Vector2 point) => ((int)MathF.Floor(point.X / squareMetres), (int)MathF.Floor(point.Y / squareMetres));

    IEnumerable<(int X, int Z)> Squares(Vector2 min, Vector2 max)
    {
        var (first, last) = (SquareOf(min), SquareOf(max));
        for (var z = first.Z; z <= last.Z; z++)
            for (var x = first.X; x <= last.X; x++) yield return (x, z);
    }
}
