/*
 * Places a follower on this client by the same formation rule that the server uses.
 * StartSimulation switches off his NetworkTransform, OnLateFrame sets him by the leader's current
 * transform, and StopFollow hands him back to the network's movement.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Holds a follower in his place behind the leader as this client shows him, so that the formation does not jitter.</summary>
public sealed class ClientAirshipFollowSimulator : Component
{
    ServerAirshipFollowControl? airshipControl;
    NetworkTransform? movement;
    uint leaderId;

    public void StartSimulation(TeamParachutingData? leaderData, NetworkIdentity? follower)
    {
        if (leaderData == null || follower == null)
        {
            Log.log("缺少参数 ");
            return;
        }
        leaderId = leaderData.NetId;
        movement = follower.Get<NetworkTransform>();
        movement?.Enabled = false;
        // The first follower has index 0 and gets the offset (−3.5, 0, −5); one who is not in the
        // list gets −1 and sits on the leader.
        airshipControl = new ServerAirshipFollowControl(follower.Transform, Array.IndexOf(leaderData.Follow ?? [], follower.NetId));
    }

    public void StopFollow()
    {
        airshipControl = null;
        if (movement.IsAlive()) movement.Enabled = true;
    }

    protected override void OnLateFrame()
    {
        if (NetworkIdentity.Find(leaderId) is { Transform: var leader }) airshipControl?.UpdateTransform(leader.Position, leader.Rotation);
    }
}
