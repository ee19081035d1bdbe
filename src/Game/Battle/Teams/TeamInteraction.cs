using System.Numerics;
using Tavrin.App;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Carries a player's map mark to his team.</summary>
public sealed partial class TeamInteraction : NetWorkBehaviourBase
{
    /// <summary>On the server, set by his team: given whether the mark is hidden, whose it is, and where.</summary>
    public Action<bool, uint, Vector2>? TeamMateMark { get; set; }

    public override void onClientAddListenerLocal() => EventCenter.register(Events.TeamMate_Mark, OnTeamMateMark);

    public override void onClientRemoveListenerLocal() => EventCenter.unRegister(Events.TeamMate_Mark, OnTeamMateMark);

    protected override void OnDestroyed()
    {
        TeamMateMark = null;
        base.OnDestroyed();
    }

    /// <summary>Once he spectates, his soul sends the marks.</summary>
    void OnTeamMateMark(bool isHide, uint netID, Vector2 pos)
    {
        if (IsLocalPlayer) CmdOnTeamMateMark(isHide, netID, pos);
    }

    [Command]
    void OnCmdOnTeamMateMark(bool isHide, uint netID, Vector2 pos)
    {
        if (netID == NetId && float.IsFinite(pos.LengthSquared())) TeamMateMark?.Invoke(isHide, netID, pos);
    }
}
