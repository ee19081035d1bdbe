using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A follower's place in the formation. Clients that show the formation use it too.</summary>
/// <param name="followIndex">His place among the leader's followers; −1 puts him on the leader.</param>
public sealed class ServerAirshipFollowControl(Transform follower, int followIndex)
{
    static readonly Vector3[] offsetArray = [new(0, 0, 0), new(-3.5f, 0, -5), new(0, 0, -5), new(3.5f, 0, -5)];

    public void UpdateTransform(Vector3 leaderPosition, Quaternion leaderRotation)
    {
        var offset = offsetArray[Math.Min(followIndex + 1, offsetArray.Length - 1)];
        follower.SetPositionAndRotation(leaderPosition + Vector3.Transform(offset, leaderRotation), leaderRotation);
    }
}
