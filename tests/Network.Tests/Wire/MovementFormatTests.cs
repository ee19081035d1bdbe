/*
 * Writes turns with WriteTurn, reads them back with ReadTurn and checks the size and the remaining
 * angle: two bytes where only yaw is given, six otherwise.
 */
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

public sealed class MovementFormatTests
{
    [Theory]
    [InlineData(0, 0, 0, 2), InlineData(0, 90, 0, 2), InlineData(0, 180, 0, 2), InlineData(0, -0.001f, 0, 2), InlineData(0, 300, 0, 2)]
    [InlineData(1, 90, 0, 6), InlineData(90, 0, 0, 6), InlineData(-40, 200, 30, 6), InlineData(0, 0, 180, 6)]
    public void A_turn_arrives_and_an_upright_one_takes_two_bytes(float pitch, float yaw, float roll, int bytes)
    {
        var turn = Maths.Euler(pitch, yaw, roll);
        var writer = new NetworkWriter();
        // A quaternion and its negative are the same rotation, so both signs must give the same
        // size and arrive as the same turn.
        foreach (var same in new[] { turn, -turn })
        {
            writer.Clear();
            writer.WriteTurn(same);
            Assert.Equal(bytes, writer.Length);
            Assert.InRange(Maths.Angle(turn, new NetworkReader(writer.Written.ToArray()).ReadTurn()), 0, 0.2f);
        }
    }
}
