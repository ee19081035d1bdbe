using Tavrin.App;

namespace Tavrin.Character;

public sealed partial class CharStateSyncComp
{
    readonly StateCache<EStateType, ServerStateBase> serverStateInsCache = new(CharStateData.GetNewServerStateByType);
    ServerStateBase? curServerStateIns;

    /// <summary>
    /// The only way to change the state. The sub-state <c>None</c> asks for the main state's first one; one that the main
    /// state does not allow is dropped. A death in Survival is final.
    /// </summary>
    public void ChangeCharState(EStateType type, ESubStateType subType = ESubStateType.None, bool SubStateIsSuccess = false)
    {
        Log.log("ChangeCharState", Core.CharData.curName, type, subType);
        var isFinallyDead = CheckCurState(EStateType.Died) && CheckCurSubState(ESubStateType.SurvivalDead);
        if (isFinallyDead && type != EStateType.None) return;

        var state = getServerStateIns(type);
        var mainChanged = state != curServerStateIns;
        if (mainChanged) EnterMainState(state, SubStateIsSuccess);

        var asksForFirst = subType == ESubStateType.None;
        var wanted = asksForFirst ? state.GetFirstSubState() : subType;
        var subChanges = asksForFirst ? wanted != ESubStateType.None : state.CheckSubStateTypeAllow(wanted) && wanted != state.CurSubStateType;
        if (subChanges)
        {
            curStateData.CurSubStateType = wanted;
            state.ChangeSubState(wanted, SubStateIsSuccess);
        }
        if (mainChanged || subChanges) syncStateData(SubStateIsSuccess);
    }

    /// <summary>The object of a sub-state, to hand it its values before it is entered.</summary>
    public ServerSubStateBase GetServerSubState(EStateType type, ESubStateType subType) => getServerStateIns(type).getSubStateIns(subType);

    public override void onServerInit() => ChangeCharState(EStateType.None);

    public override void onServerClear()
    {
        if (curServerStateIns != null) ChangeCharState(EStateType.None);
    }

    public override void onServerPlayerDisconnect() => curServerStateIns?.onCharacterDisconnect();

    public override void onServerPlayerReconnect() => curServerStateIns?.onCharacterReconnect();

    void EnterMainState(ServerStateBase state, bool success)
    {
        var former = curServerStateIns;
        curStateData.CurStateType = state.StateType;
        former?.onExitState(state.StateType, success);
        state.onEnterState(former?.StateType ?? EStateType.None);
        curServerStateIns = state;
    }

    /// <summary>A new record always counts as a change.</summary>
    void syncStateData(bool success) => curStateData = new CharStateModel
    {
        CurStateType = curServerStateIns!.StateType,
        CurSubStateType = curServerStateIns.CurSubStateType,
        SubStateIsSuccess = success,
    };

    ServerStateBase getServerStateIns(EStateType type) => serverStateInsCache.Get(type, Core);
}
