/*
 * Feeds hand-built command packets to NetworkServer.Receive and reads X on the server to see which
 * of them moved the hero. The constructor gives the owner authority over the hero's movement, and
 * Rest builds each packet. A record carries a number and a placement, and both decide whether it
 * counts.
 */
using System.Numerics;

namespace Tavrin.Network.Tests;

/// <summary>Which of an owner's records move his object on the server.</summary>
public sealed class OwnerMovementTests : IDisposable
{
    readonly TestServer server = new();
    readonly Recorder owner;
    readonly NetworkTransform hero;

    public OwnerMovementTests()
    {
        owner = server.AddRecorder();
        hero = owner.PlayerObject!.SceneObject.Get<NetworkTransform>()!;
        hero.ClientAuthority = true;
    }

    float X => hero.Transform.Position.X;

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(5, 6, 2, 2)]
    [InlineData(5, 4, 2, 1)]
    [InlineData(255, 0, 2, 2)]
    [InlineData(0, 255, 2, 1)]
    [InlineData(5, 6, float.NaN, 1)]
    [InlineData(5, 6, float.PositiveInfinity, 1)]
    public void A_record_counts_when_it_is_newer_and_names_a_place(byte first, byte second, float x, float expected)
    {
        // The number is a byte that wraps: 0 after 255 is newer, so X becomes 2, while 255 after 0
        // is older and X stays 1. NaN and infinity are dropped although 6 is newer than 5.
        Rest(first, x: 1);
        Rest(second, x);
        Assert.Equal(expected, X);
    }

    [Fact]
    public void Records_from_before_a_teleport_do_not_undo_it()
    {
        Rest(1, x: 1);
        // This makes placement 0 out of date: record 2 is newer but ignored, and record 3 counts
        // because it names placement 1.
        hero.Transform.Position = new(9, 0, 0);
        Rest(2, x: 2);
        Assert.Equal(9, X);

        Rest(3, x: 10, placement: 1);
        Assert.Equal(10, X);
    }

    /// <summary>The command by which an owner tells where he has come to rest.</summary>
    void Rest(byte number, float x, byte placement = 0)
    {
        var message = new NetworkWriter();
        message.WriteUInt16(MessageIds.Command);
        message.WriteUInt32(hero.NetId);
        foreach (var each in (byte[])[hero.Place, 0, number, placement]) message.WriteByte(each);
        message.WriteVector3(new(x, 0, 0));
        message.WriteQuaternion(Quaternion.Identity);
        // The length comes first in two bytes, low byte first. The high one is fixed at 0, so a
        // message must stay below 256 bytes.
        byte[] packet = [(byte)message.Length, 0, .. message.Written];
        NetworkServer.Receive(owner, packet, 0, packet.Length);
    }
}
