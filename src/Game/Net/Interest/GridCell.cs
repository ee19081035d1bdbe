namespace Tavrin.Net;

/// <summary>A cell of a <see cref="Grid2D{T}"/>.</summary>
public readonly record struct GridCell(int x, int y)
{
    public static GridCell operator +(GridCell a, GridCell b) => new(a.x + b.x, a.y + b.y);
}
