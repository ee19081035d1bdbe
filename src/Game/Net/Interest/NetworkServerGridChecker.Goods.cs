using Tavrin.Network;

namespace Tavrin.Net;

// Goods do nothing in a frame. A player who enters another cell subscribes to the goods around it, and leaves the rest.
public partial class NetworkServerGridChecker
{
    /// <summary>Below every map. What is parked there is near nobody, though the cells know no height.</summary>
    const float LowestMetres = -1000;

    /// <summary>Shared by all checkers. It is empty again before anybody's observers are rebuilt.</summary>
    static readonly HashSet<NetworkIdentity> playersAround = [];

    HashSet<NetworkIdentity> previousNeighboursGoods = [];
    HashSet<NetworkIdentity> nextNeighboursGoods = [];
    GridCell lastGoodsCell = GridSeat<NetworkIdentity>.Nowhere;

    Action<NetworkIdentity> OnGoodsDestroyed => field ??= RemovePreviousNeighbourGoods;

    /// <summary>For goods that were dropped or moved: they are found at their new place, and shown to those near it.</summary>
    public void GoodsUpdateGird()
    {
        if (!IsGoods() || Transform.Position.Y < LowestMetres) return;
        playerFindGoodsPrevious.Put(Identity, GoodsCell);
        UpdateGoodsNeighboursObs();
    }

    /// <summary>Shows goods to the characters near them, and hides them from nobody.</summary>
    public void UpdateGoodsNeighboursObs()
    {
        goodsFindPlayerGrid.GetWithNeighbours(GoodsCell, playersAround);
        foreach (var character in playersAround)
        {
            if (character.Owner is not { } connection) continue;
            Obs.Add(connection);
            // Or he would keep them for ever, if his next cell is already out of their sight.
            if (character.GridChecker is { } player && player.IsRealPlayer() && player.previousNeighboursGoods.Add(Identity))
                DestroyAction += player.OnGoodsDestroyed;
        }
        playersAround.Clear();
        RebuildObservers();
    }

    /// <summary>For goods that were collected: nobody sees or finds them any more.</summary>
    public void GoodsClear()
    {
        if (!IsGoods()) return;
        playerFindGoodsPrevious.Leave();
        Obs.Clear();
        RebuildObservers();
    }

    /// <summary>Sends a player all goods around him anew.</summary>
    public void ForceUpdateGoodsObs()
    {
        if (Owner is not { } owner) return;
        foreach (var goods in previousNeighboursGoods) goods.GridChecker?.RemoveObs(owner);
        UpdateGoodsOf(owner);
    }

    void UpdateGoodsOf(Connection owner)
    {
        lastGoodsCell = GoodsCell;
        var around = nextNeighboursGoods;
        playerFindGoodsGrid.GetWithNeighbours(lastGoodsCell, around);
        foreach (var goods in previousNeighboursGoods)
        {
            if (around.Contains(goods) || goods.GridChecker is not { } checker) continue;
            checker.DestroyAction -= OnGoodsDestroyed;
            checker.Unsubscribe(owner);
        }
        foreach (var goods in around)
        {
            if (goods.GridChecker is not { } checker) continue;
            if (!previousNeighboursGoods.Contains(goods)) checker.DestroyAction += OnGoodsDestroyed;
            // Also those that he knew: they may have been carried off and dropped again, without him.
            checker.Subscribe(owner);
        }
        nextNeighboursGoods = previousNeighboursGoods;
        nextNeighboursGoods.Clear();
        previousNeighboursGoods = around;
    }

    // A whole rebuild for each would cost the square of the players who enter a town together.
    void Subscribe(Connection connection)
    {
        if (Obs.Add(connection) && !forceHidden) Identity.Show(connection);
    }

    void Unsubscribe(Connection connection)
    {
        if (Obs.Remove(connection) && connection != Owner) Identity.Hide(connection);
    }

    void RemovePreviousNeighbourGoods(NetworkIdentity goods) => previousNeighboursGoods.Remove(goods);

    void ForgetGoods()
    {
        foreach (var goods in previousNeighboursGoods)
            if (goods.GridChecker is { } checker) checker.DestroyAction -= OnGoodsDestroyed;
        previousNeighboursGoods.Clear();
    }
}
