/*
 * Keeps the connections of owners in one static grid, which these checkers share, and reads an
 * object's observers out of it. A frame on the server seats the owner first and only then
 * rebuilds, so that a due rebuild finds him in his present cell.
 */
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>The simplest checker: an object is seen from its own cell of 33 m and the eight around it. No template carries it.</summary>
public sealed class NetworkProximityGridChecker : ProximityCheckerBase
{
    public const int visRange = 100;
    public const int resolution = visRange / 3;

    static readonly Grid2D<Connection> grid = new();

    readonly GridSeat<Connection> previous = new(grid);

    static NetworkProximityGridChecker() => Statics.OnReset(grid.Clear);

    GridCell Cell => CellOf(grid, Transform.Position, resolution);

    protected override void OnFrame()
    {
        if (!IsServer) return;
        // Without an owner the value is null, which empties the seat: such an object is seen by
        // others but adds no observer.
        previous.Put(Owner, Cell);
        if (IsUpdateDue()) Identity.RebuildObservers();
    }

    protected override void OnDestroyed() => previous.Leave();

    protected override bool OnCheckObserver(Connection connection) => !forceHidden && IsNear(connection, grid, resolution);

    protected override void OnRebuildObservers(HashSet<Connection> observers, bool initial)
    {
        if (!forceHidden) grid.GetWithNeighbours(Cell, observers);
    }

    protected override void OnSetHostVisibility(bool visible) => EnableRenderers(visible, hidden: false);
}
