/*
 * Keeps one sub-state at a time inside a main state. onStateCreate allows None and enters it;
 * subclasses call it first and then add their own types with addSubSateType, and ChangeSubState
 * refuses types that were not added. Updates, disconnects and reconnects are passed on to the
 * current sub-state. Leaving the main state changes to None, so that the exit of the current
 * sub-state still runs.
 */
using Tavrin.App;

namespace Tavrin.Character;

/// <summary>A main state on the server: it holds the current sub-state, and knows which ones it allows.</summary>
public class ServerStateBase : CharStateBase
{
    readonly StateCache<ESubStateType, ServerSubStateBase> subStateInsCache = new(CharStateData.GetServerSubStateIns);
    readonly List<ESubStateType> subStateList = [];

    /// <summary>Still the old one while a new sub-state is being entered.</summary>
    public ESubStateType CurSubStateType { get; private set; } = ESubStateType.None;

    public ServerSubStateBase? CurSubStateIns { get; private set; }

    public override void onStateCreate()
    {
        addSubSateType(ESubStateType.None);
        ChangeSubState(ESubStateType.None, false);
    }

    public override void onStateUpdate() => CurSubStateIns?.onStateUpdate();

    public override void onExitState(EStateType newState, bool SubStateIsSuccess) => ChangeSubState(ESubStateType.None, SubStateIsSuccess);

    public virtual void onCharacterDisconnect() => CurSubStateIns?.onCharacterDisconnect();

    public virtual void onCharacterReconnect() => CurSubStateIns?.onCharacterReconnect();

    /// <summary>Where a request for the sub-state <c>None</c> leads.</summary>
    public virtual ESubStateType GetFirstSubState() => ESubStateType.None;

    public bool CheckSubStateTypeAllow(ESubStateType subType) => subStateList.Contains(subType);

    public void ChangeSubState(ESubStateType type, bool SubStateIsSuccess)
    {
        // A request for the current type is ignored, except at creation: the type is None from the
        // start but has no instance yet, and None has to be entered once.
        if (type == CurSubStateType && CurSubStateIns != null) return;
        if (!CheckSubStateTypeAllow(type))
        {
            Log.logError("状态切换失败:要切换的子状态不在允许状态列表中");
            return;
        }
        var next = getSubStateIns(type);
        // The old sub-state is left before the new one is entered, and each is told the type of
        // the other. The fields change last, because onEnterState needs the old type.
        CurSubStateIns?.onExitState(type, SubStateIsSuccess);
        next.onEnterState(CurSubStateType);
        CurSubStateType = type;
        CurSubStateIns = next;
    }

    public ServerSubStateBase getSubStateIns(ESubStateType type) => subStateInsCache.Get(type, charCore);

    protected void addSubSateType(params ReadOnlySpan<ESubStateType> subTypes)
    {
        foreach (var subType in subTypes)
        {
            if (!subStateList.Contains(subType)) subStateList.Add(subType);
        }
    }
}
