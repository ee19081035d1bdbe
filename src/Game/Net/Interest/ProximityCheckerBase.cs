using System.Numerics;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>A checker whose grids hold the connections of the objects that have owners.</summary>
public abstract class ProximityCheckerBase : GridCheckerBase
{
    public ProximityPlane checkMethod;

    protected GridCell CellOf(Grid2D<Connection> grid, Vector3 position, int resolution) =>
        grid.ProjectToGrid(checkMethod == ProximityPlane.Upright ? position with { Z = position.Y } : position, resolution);

    /// <summary>Whether the object that a client plays is in this object's cell or one of the eight around it.</summary>
    protected bool IsNear(Connection connection, Grid2D<Connection> grid, int resolution) =>
        connection.PlayerObject is { } player
        && grid.IsNeighbours(CellOf(grid, Transform.Position, resolution), CellOf(grid, player.Transform.Position, resolution));
}
