using Tavrin.Battle;

namespace Tavrin.Character;

/// <summary>A main state as a client shows it. It takes whatever sub-state the server names.</summary>
public class ClientStateBase : CharStateBase
{
    readonly StateCache<ESubStateType, ClientSubStateBase> subStateInsCache = new(CharStateData.GetClientSubStateIns);
    ClientSubStateBase? CurSubStateIns;

    public ESubStateType CurSubStateType { get; private set; } = ESubStateType.None;

    protected bool isLocalPlayer => charCore.IsLocalPlayer;

    public override void onStateUpdate()
    {
        base.onStateUpdate();
        CurSubStateIns?.onStateUpdate();
    }

    public override void onExitState(EStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        ChangeSubState(ESubStateType.None, SubStateIsSuccess);
    }

    /// <summary>The character's actor has finished loading.</summary>
    public virtual void onClientCreateOver() => CurSubStateIns?.onClientCreateOver();

    public void ChangeSubState(ESubStateType type, bool SubStateIsSuccess)
    {
        if (type == CurSubStateType) return;
        var next = getSubStateIns(type);
        EndAction();
        CurSubStateIns?.onExitState(type, SubStateIsSuccess);
        next.onEnterState(CurSubStateType);
        CurSubStateType = type;
        CurSubStateIns = next;
    }

    public ClientSubStateBase getSubStateIns(ESubStateType type) => subStateInsCache.Get(type, charCore);

    /// <summary>The action ends with its sub-state, whatever follows. One that the player has begun meanwhile goes on.</summary>
    void EndAction()
    {
        var actor = charCore.Actor;
        if (actor.AgentState == CommonTool.GetAgentState(CurSubStateType)) actor.AgentState = AgentActionFactory.AgentState.Idle;
    }
}
