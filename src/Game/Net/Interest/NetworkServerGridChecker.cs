using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>
/// On the server: who is sent a character or a piece of goods. A character is seen from its own and the eight cells of
/// <see cref="playerResolution"/> around it, goods likewise in cells of <see cref="goodsResolution"/>. Teams and spectators add observers of their own.
/// Clients hide some of them again: <see cref="Render.ClientPlayerVisibleController"/>.
/// </summary>
public partial class NetworkServerGridChecker : GridCheckerBase
{
    /// <summary>The side of a cell, in metres.</summary>
    public const int goodsResolution = 30;

    /// <inheritdoc cref="goodsResolution"/>
    public const int playerResolution = 300;

    // Each is named after who looks for whom in it.
    static readonly Grid2D<NetworkIdentity> playerFindGoodsGrid = new();
    static readonly Grid2D<NetworkIdentity> playerFindPlayerGrid = new();
    static readonly Grid2D<NetworkIdentity> goodsFindPlayerGrid = new();

    readonly GridSeat<NetworkIdentity> playerFindGoodsPrevious = new(playerFindGoodsGrid);
    readonly GridSeat<NetworkIdentity> playerFindPlayerPrevious = new(playerFindPlayerGrid);
    readonly GridSeat<NetworkIdentity> goodsFindPlayerPrevious = new(goodsFindPlayerGrid);

    /// <summary>A list, since a combined delegate is copied for each player who comes or goes.</summary>
    readonly List<Action<NetworkIdentity>> destroyListeners = [];

    static NetworkServerGridChecker() => Statics.OnReset(ResetGrid);

    /// <summary>The object is destroyed.</summary>
    public event Action<NetworkIdentity> DestroyAction
    {
        add => destroyListeners.Add(value);
        remove => destroyListeners.Remove(value);
    }

    /// <summary>Who sees the object, apart from its owner, who always does.</summary>
    public HashSet<Connection> Obs { get; } = [];

    protected bool isDestroy { get; private set; }

    GridCell PlayerCell => playerFindPlayerGrid.ProjectToGrid(Transform.Position, playerResolution);

    GridCell GoodsCell => playerFindGoodsGrid.ProjectToGrid(Transform.Position, goodsResolution);

    public static void ResetGrid()
    {
        playerFindGoodsGrid.Clear();
        playerFindPlayerGrid.Clear();
        goodsFindPlayerGrid.Clear();
    }

    /// <summary>A character of any kind.</summary>
    public virtual bool IsPlayer() => Owner != null;

    /// <summary>A character that a client plays.</summary>
    public virtual bool IsRealPlayer() => Owner != null;

    public virtual bool IsAI() => Owner != null && Owner.PlayerObject != Identity;

    public virtual bool IsGoods() => Owner == null;

    public virtual bool IsTeammate(uint netId) => false;

    /// <summary>Shows the object to a client at once.</summary>
    public void AddObs(Connection? connection)
    {
        if (connection != null) Obs.Add(connection);
        RebuildObservers();
    }

    /// <summary>Hides the object from a client at once.</summary>
    public void RemoveObs(Connection? connection)
    {
        if (connection != null) Obs.Remove(connection);
        RebuildObservers();
    }

    public void RebuildObservers() => Identity.RebuildObservers();

    protected override void OnServerStart()
    {
        if (IsRealPlayer()) TakeCharacterSeats();
        GoodsUpdateGird();
    }

    protected override void OnFrame()
    {
        if (!IsServer || !IsPlayer()) return;
        TakeCharacterSeats();
        if (IsUpdateDue()) UpdateNeighbours();
        if (IsRealPlayer() && Owner is { } owner && GoodsCell != lastGoodsCell) UpdateGoodsOf(owner);
    }

    protected override void OnDestroyed()
    {
        playerFindPlayerPrevious.Leave();
        goodsFindPlayerPrevious.Leave();
        playerFindGoodsPrevious.Leave();
        ForgetGoods();
        isDestroy = true;
        foreach (var listener in destroyListeners) listener(Identity);
        destroyListeners.Clear();
        Obs.Clear();
    }

    protected override bool OnCheckObserver(Connection connection)
    {
        if (forceHidden || connection.PlayerObject is not { } player) return false;
        // Collected goods lie nowhere, wherever they are parked.
        if (!IsPlayer() && !playerFindGoodsPrevious.IsTaken) return Obs.Contains(connection);
        var resolution = IsPlayer() ? playerResolution : goodsResolution;
        var grid = playerFindPlayerGrid;
        if (grid.IsNeighbours(grid.ProjectToGrid(Transform.Position, resolution), grid.ProjectToGrid(player.Transform.Position, resolution)))
            Obs.Add(connection);
        return Obs.Contains(connection);
    }

    protected override void OnRebuildObservers(HashSet<Connection> observers, bool initial)
    {
        if (forceHidden) return;
        foreach (var connection in Obs) observers.Add(connection);
    }

    protected override void OnSetHostVisibility(bool visible) => EnableRenderers(visible, hidden: true);
}
