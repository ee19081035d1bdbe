namespace Tavrin.Net;

/// <summary>Keeps one value in one cell of a grid, and remembers which.</summary>
public sealed class GridSeat<T>(Grid2D<T> grid) where T : class
{
    /// <summary>Far from every place of a map.</summary>
    public static readonly GridCell Nowhere = new(int.MaxValue, int.MaxValue);

    T? seated;

    public GridCell Cell { get; private set; } = Nowhere;

    public bool IsTaken => seated != null;

    /// <summary>Moves the value to a cell, in place of whatever sat here before. Null sits nowhere.</summary>
    public void Put(T? value, GridCell cell)
    {
        if (value == seated && cell == Cell) return;
        Leave();
        if (value == null) return;
        grid.Add(cell, value);
        seated = value;
        Cell = cell;
    }

    public void Leave()
    {
        if (seated != null) grid.Remove(Cell, seated);
        seated = null;
        Cell = Nowhere;
    }
}
