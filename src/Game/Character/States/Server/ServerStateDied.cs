using Tavrin.App;

namespace Tavrin.Character;

/// <summary>Dead: for good in Survival, until the respawn in a battle of two teams.</summary>
public sealed class ServerStateDied : ServerStateBase
{
    public override void onStateCreate()
    {
        base.onStateCreate();
        addSubSateType(ESubStateType.AgainstDead, ESubStateType.SurvivalDead);
    }

    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        charCore.CharDataOwner.AddPlayerDiedCount();
        EventCenter.fire(Events.SERVER_ON_PLAYER_DEAD, charCore.CharData.TeamId, charCore.NetId);
    }
}
