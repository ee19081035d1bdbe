/*
 * Checks how goods on the ground appear to and vanish from one client as its player changes cells
 * or the goods are collected, dropped or hidden. The constructor builds a bare server with a
 * player at 0, and each test adds goods and moves that player. The expected values fit cells
 * centred on multiples of 30 metres, with the player's own cell and its neighbours in sight.
 */
using System.Numerics;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Net;

public sealed class GoodsInterestTests
{
    readonly BareServer server = new();
    readonly NetworkServerGridChecker player;
    readonly SilentClient client;

    public GoodsInterestTests()
    {
        player = server.Spawn<NetworkServerGridChecker>(0);
        client = SilentClient.Play(player.Identity);
        // It had no owner at its spawn, and so counted as goods.
        player.Identity.ForgetOwner();
        // Has to come between the loss of the owner and the new SetPlayerObject: the player leaves
        // the goods while it is ownerless and is then handed back to its client.
        player.GoodsClear();
        NetworkServer.SetPlayerObject(client, player.Identity);
        GameWorld.RunFrames(1);
    }

    [Fact]
    public void Goods_come_and_go_with_the_nine_cells_of_30_metres_around_a_player()
    {
        // These lie in cells -1, 1, 2 and 3. From 14 the player is still in cell 0 and sees -1 to
        // 1, from 16 it is in cell 1 and sees 0 to 2, and from 120 it is in cell 4 and sees 3 to
        // 5.
        GameNetworkServerGridChecker[] goods = [Goods(-44), Goods(44), Goods(46), Goods(76)];
        Assert.Equal([true, true, false, false], goods.Select(client.Sees));

        BareServer.Move(player, 14);
        Assert.Equal([true, true, false, false], goods.Select(client.Sees));
        BareServer.Move(player, 16);
        Assert.Equal([false, true, true, false], goods.Select(client.Sees));
        BareServer.Move(player, 120);
        Assert.Equal([false, false, false, true], goods.Select(client.Sees));
    }

    [Fact]
    public void Collected_goods_vanish_for_everybody_until_they_are_dropped()
    {
        var goods = Goods(0);
        BareServer.Move(player, 30);
        goods.GoodsClear();
        Assert.False(client.Sees(goods));

        var latecomer = SilentClient.Play(server.Spawn<NetworkProximityGridChecker>(0).Identity);
        Assert.False(latecomer.Sees(goods));

        // Dropped just out of his sight, before he has left the cell from which he knew them.
        goods.Transform.Position = new Vector3(90, 0, 0);
        // Follows the new position, by which the goods are entered again, now in cell 3. The
        // player in cell 1 sees up to cell 2, and from 60, in cell 2, he reaches them.
        goods.GoodsUpdateGird();
        Assert.False(client.Sees(goods));
        BareServer.Move(player, 60);
        Assert.True(client.Sees(goods));
    }

    [Fact]
    public void Hidden_goods_stay_hidden_from_whoever_comes_near()
    {
        var goods = Goods(90);
        goods.forceHidden = true;
        BareServer.Move(player, 90);
        Assert.False(client.Sees(goods));
    }

    [Fact]
    public void A_client_that_returns_is_sent_the_goods_around_it_and_later_loses_them()
    {
        var goods = Goods(0);
        BareServer.Move(player, 30);
        client.Disconnect();
        player.Identity.OnlyClearConnectClient();

        var returned = SilentClient.Play(player.Identity);
        // The player has not moved while its client changed, so the goods are sent by this call
        // and not by a change of cell. Losing them at 60 shows that the new client is tracked like
        // the old one.
        player.ForceUpdateGoodsObs();
        Assert.True(returned.Sees(goods));
        BareServer.Move(player, 60);
        Assert.False(returned.Sees(goods));
    }

    GameNetworkServerGridChecker Goods(float x) => server.Spawn<GameNetworkServerGridChecker>(x);
}
