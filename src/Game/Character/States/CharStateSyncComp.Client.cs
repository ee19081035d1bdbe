/*
 * Keeps the client's state object in step with the record in curStateData. A new record and the
 * end of the client's creation both lead to onCharStateChange, which changes the main state first
 * and the sub-state after it.
 */
using Tavrin.App;

namespace Tavrin.Character;

public sealed partial class CharStateSyncComp
{
    readonly StateCache<EStateType, ClientStateBase> clientStateInsCache = new(CharStateData.GetNewClientStateByType);
    ClientStateBase? curClientStateIns;

    public ClientSubStateBase GetClientSubState(EStateType type, ESubStateType subType) => getClientStateIns(type).getSubStateIns(subType);

    public override void onClientCreateOver()
    {
        // Must come first: it sets curClientStateIns, which on a first creation would otherwise be
        // null and miss the hook below.
        onCharStateChange();
        curClientStateIns?.onClientCreateOver();
    }

    public override void onClientClear()
    {
        curClientStateIns?.onExitState(EStateType.None, false);
        // With no former state, the next change enters its state anew, coming from None.
        curClientStateIns = null;
    }

    void onCharDataChange(CharStateModel old, CharStateModel now)
    {
        // A record that comes early is applied when the actor has loaded.
        if (!Core.Actor.clientHasLoaderOver) return;
        if (IsLocalPlayer)
        {
            Log.log("角色状态刷新", old.CurStateType, old.CurSubStateType, now.CurStateType, now.CurSubStateType);
            EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_STATE_CHANGE, now.CurStateType, now.CurSubStateType);
        }
        onCharStateChange();
    }

    void onCharStateChange()
    {
        var record = curStateData;
        var former = curClientStateIns;
        var state = getClientStateIns(record.CurStateType);
        // Compares objects, so it relies on the cache giving the same one for a type. From
        // Alive/Normal to Alive/Reload, only the sub-state changes.
        if (state != former)
        {
            former?.onExitState(state.StateType, record.SubStateIsSuccess);
            state.onEnterState(former?.StateType ?? EStateType.None);
            // Set last, so during exit and enter the field still holds the former state.
            curClientStateIns = state;
        }
        if (record.CurSubStateType != state.CurSubStateType) state.ChangeSubState(record.CurSubStateType, record.SubStateIsSuccess);
    }

    void onDisplayChanged(DisplayData old, DisplayData now)
    {
        // An id of 0 is ignored, and the earlier DisplayId stays.
        if (now.displayId == 0) return;
        var display = (ClientSubStateDisplay)GetClientSubState(EStateType.Alive, ESubStateType.Display);
        display.DisplayId = now.displayId;
        if (Core.Actor.AgentState == AgentActionFactory.AgentState.Display) display.RefreshDisplayAction();
    }

    ClientStateBase getClientStateIns(EStateType type) => clientStateInsCache.Get(type, Core);
}
