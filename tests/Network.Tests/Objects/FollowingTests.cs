using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Network.Tests;

/// <summary>How an observer's copy moves between the records that it gets.</summary>
public sealed class FollowingTests
{
    [Theory, InlineData(60), InlineData(144)]
    public void A_runner_advances_in_every_frame_at_about_his_speed(int framesASecond)
    {
        const float Speed = 6;
        Time.FrameCap = framesASecond;
        var copy = new SceneObject("runner").Add<NetworkIdentity>().Add<NetworkTransform>();
        var start = Time.Now;

        for (var frame = 0; frame < 3 * framesASecond; frame++)
        {
            var before = copy.Transform.Position.X;
            if (MovementClock.IsDue) copy.ReadMovement(RecordAt(Speed * (float)(Time.Now - start)));
            GameWorld.RunFrames(1);
            if (frame > framesASecond) Assert.InRange((copy.Transform.Position.X - before) / Time.Delta, 0.8 * Speed, 1.2 * Speed);
        }
    }

    static NetworkReader RecordAt(float x)
    {
        var record = new NetworkWriter();
        record.WriteByte(MovementClock.Number);
        record.WritePlace(new Vector3(x, 0, 0));
        record.WriteTurn(Quaternion.Identity);
        return new NetworkReader(record.Written.ToArray());
    }
}
