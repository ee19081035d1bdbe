using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// A checker that does not flicker at the edge of a cell: a client begins to see the object from one cell away and
/// loses it at three. Objects with an owner use cells of 66 m, all others cells of 10 m. Attached objects are seen with it.
/// No template carries it: goods and characters have a <see cref="NetworkServerGridChecker"/>.
/// </summary>
public sealed class NetworkProximityGridAddChecker : ProximityCheckerBase
{
    public const int goodsVisRange = 30;
    public const int playerVisRange = 200;
    public const int goodsResolution = goodsVisRange / 3;
    public const int playerResolution = playerVisRange / 3;

    static readonly Grid2D<Connection> goodsGrid = new();
    static readonly Grid2D<Connection> playerGrid = new();
    static readonly HashSet<Connection> withinTwoCells = [];

    readonly GridSeat<Connection> goodsPrevious = new(goodsGrid);
    readonly GridSeat<Connection> playerPrevious = new(playerGrid);
    readonly HashSet<Connection> _goodsObservers = [];
    readonly HashSet<Connection> _playerObservers = [];
    readonly List<NetworkIdentity> kids = [];
    bool behaviorEnable = true;

    static NetworkProximityGridAddChecker() => Statics.OnReset(() =>
    {
        goodsGrid.Clear();
        playerGrid.Clear();
    });

    (Grid2D<Connection> Grid, int Resolution, HashSet<Connection> Kept) Scale =>
        Owner != null ? (playerGrid, playerResolution, _playerObservers) : (goodsGrid, goodsResolution, _goodsObservers);

    public static void ResetGrid() => goodsGrid.Clear();

    /// <summary>Attaches an object: from now on it is seen by whoever sees this one.</summary>
    public void Add(NetworkIdentity identity)
    {
        if (kids.Contains(identity)) return;
        kids.Add(identity);
        Identity.OnVisitorAdd(identity);
    }

    public void Remove(NetworkIdentity identity)
    {
        if (kids.Remove(identity)) Identity.OnVisitorRemove(identity);
    }

    /// <summary>While it is off, the object keeps its cells and its observers.</summary>
    public void SetEnable(bool enable) => behaviorEnable = enable;

    protected override void OnFrame()
    {
        if (!IsServer || !behaviorEnable) return;
        goodsPrevious.Put(Owner, CellOf(goodsGrid, Transform.Position, goodsResolution));
        playerPrevious.Put(Owner, CellOf(playerGrid, Transform.Position, playerResolution));
        if (IsUpdateDue()) Identity.VeskRebuildObservers(kids);
    }

    protected override void OnDestroyed()
    {
        goodsPrevious.Leave();
        playerPrevious.Leave();
        kids.Clear();
    }

    protected override bool OnCheckObserver(Connection connection)
    {
        var (grid, resolution, kept) = Scale;
        if (forceHidden || !IsNear(connection, grid, resolution)) return false;
        kept.Add(connection);
        return true;
    }

    protected override void OnRebuildObservers(HashSet<Connection> observers, bool initial)
    {
        if (forceHidden) return;
        var (grid, resolution, kept) = Scale;
        var cell = CellOf(grid, Transform.Position, resolution);
        grid.GetWithNeighbours(cell, kept);
        grid.GetWithNeighbours25(cell, withinTwoCells);
        kept.IntersectWith(withinTwoCells);
        withinTwoCells.Clear();
        observers.UnionWith(kept);
    }

    protected override void OnSetHostVisibility(bool visible) => EnableRenderers(visible, hidden: true);
}
