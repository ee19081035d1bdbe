/*
 * Checks two kinds of grid checker on a bare server, where nothing but position, ownership and
 * attachment decides who sees what. The plain one has a single border for coming into sight and
 * leaving it, the steady one has two, so what it shows depends on the path taken. BareServer.Move
 * lets enough time pass after each step for the checkers to look again.
 */
using System.Numerics;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Net;

public sealed class ProximityCheckerTests
{
    readonly BareServer server = new();

    [Fact]
    public void The_plain_checker_is_seen_from_the_next_cell_and_no_farther()
    {
        var thing = server.Spawn<NetworkProximityGridChecker>(0);
        var player = server.Spawn<NetworkProximityGridChecker>(49);
        var client = SilentClient.Play(player.Identity);
        Assert.True(client.Sees(thing));

        Assert.Equal([true, false, true], new[] { 49, 50, -49 }.Select(x =>
        {
            BareServer.Move(player, x);
            return client.Sees(thing);
        }).ToArray());

        // The player goes to the same x as the thing, so the 100 metres of height are what parts
        // them once the plane is upright.
        thing.checkMethod = ProximityPlane.Upright;
        thing.Transform.Position = new Vector3(0, 100, 0);
        BareServer.Move(player, 0);
        Assert.False(client.Sees(thing));
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 66)]
    public void The_steady_checker_is_found_from_one_cell_away_and_lost_at_three(bool hasOwner, int cellMetres)
    {
        var thing = server.Spawn<NetworkProximityGridAddChecker>(0);
        if (hasOwner) SilentClient.Play(thing.Identity);
        var player = server.Spawn<NetworkProximityGridAddChecker>(1000);
        var client = SilentClient.Play(player.Identity);

        // Cell 2 comes up three times with different answers: not found when coming from afar,
        // kept when coming from cell 1, and not found again after the loss at cell 3. With an
        // owner the cells are 66 metres wide, so the first stop is at 132 instead of 20.
        Assert.Equal([false, true, true, false, false], new[] { 2, 1, 2, 3, 2 }.Select(cell =>
        {
            BareServer.Move(player, cell * cellMetres);
            return client.Sees(thing);
        }).ToArray());
    }

    [Fact]
    public void An_attached_object_is_seen_with_its_carrier_and_stays_with_his_own_client()
    {
        var carrier = server.Spawn<NetworkProximityGridAddChecker>(0);
        var walker = server.Spawn<NetworkProximityGridAddChecker>(1000);
        var (own, other) = (SilentClient.Play(carrier.Identity), SilentClient.Play(walker.Identity));
        var gun = server.Spawn<NetworkProximityGridAddChecker>(5000);
        // With its own checker off, the gun's place at 5000 no longer matters and its carrier
        // decides who sees it.
        gun.SetEnable(false);

        carrier.Add(gun.Identity);
        Assert.Equal((true, false), (own.Sees(gun), other.Sees(gun)));
        BareServer.Move(walker, 0);
        Assert.True(other.Sees(gun));
        BareServer.Move(walker, 1000);
        Assert.False(other.Sees(gun));

        BareServer.Move(walker, 0);
        // Takes the gun from the other client at once, though he still stands beside the carrier,
        // but not from the carrier's own.
        carrier.Remove(gun.Identity);
        Assert.Equal((true, false), (own.Sees(gun), other.Sees(gun)));

        carrier.forceHidden = true;
        // The walker is already at 0; the call is there for the time it lets pass.
        BareServer.Move(walker, 0);
        Assert.Equal((true, false), (own.Sees(carrier), other.Sees(carrier)));
    }
}
