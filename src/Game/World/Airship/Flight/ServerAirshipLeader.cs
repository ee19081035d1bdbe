using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Flies as one who is alone, and tells his followers of every step.</summary>
public sealed class ServerAirshipLeader : ServerAirshipSolo
{
    NetworkIdentity? leader;

    public override void StartControl(TeamParachutingData? data, NetworkIdentity player)
    {
        base.StartControl(data, player);
        leader = player;
    }

    public override void Step()
    {
        base.Step();
        if (leader != null) EventCenter.fire(Events.SERVER_LEADER_UPDATE_TRANSFORM, leader.NetId, leader.Transform.Position, leader.Transform.Euler);
    }
}
