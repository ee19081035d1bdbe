using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

// Giving up, going down, rescuing, showing off, and ending an action.
public sealed partial class SyncComp
{
    /// <summary>Server: downs him.</summary>
    public void Weak()
    {
        if (!ServerOff()) State.ChangeCharState(EStateType.FallDown, ESubStateType.Weak);
    }

    /// <summary>Server: he leaves the battle for his result, and dies of it if he lives. From the warm-up he may come back to the others until it is over.</summary>
    public void LeaveBattle()
    {
        if (!IsOut && Data.Presence != EPresence.Left) BattleHelper.GetNetManager<BattleManager>()?.CurGameMode?.TellThatHeHasLeft(Core);
        Core.teamModel?.ForgetMark(NetId);
        if (MatchRules.IsWarmUp && BattleHelper.GetNetManager<WatchBattleManager>()?.CheckHasRealPlayer(NetId) == true) return;
        OwnerData.TakeDamage(OwnerData.currentHealth, BattleDamageType.SelfDamage, 0, DamagePart.Body);
        State.ChangeCharState(EStateType.Over);
        if (Core.PlayedBy is { } connection) EventCenter.fire(Events.MAKE_PLAYER_SETTLE, connection, true);
    }

    [Command]
    void OnCmd_ActiveDied() => LeaveBattle();

    [Command]
    void OnCmd_Die() => OwnerData.Suicide();

    /// <param name="teamId">The network id of the downed teammate.</param>
    [Command]
    void OnCmd_Rescue(uint teamId)
    {
        if (!MayStartAction || State.CheckCurSubState(ESubStateType.Rescue)) return;
        if (CharacterManager.GetCharacterServer(teamId) is not { } mate || IsEnemy(mate)) return;
        var waitsForHelp = mate.StateComp.CheckCurSubState(ESubStateType.Weak) && mate.Actor.Server_PoseState != eActorState.Swimming;
        if (!waitsForHelp || mate.CharData.GetCurRescueCfg() is not { } rescue) return;
        Core.Actor.RescueUId = teamId;
        SubState<ServerSubStateRescue>(ESubStateType.Rescue).RescueTime = rescue.RescueTime;
        StartAction(ESubStateType.Rescue);
        mate.StateComp.ChangeCharState(EStateType.FallDown, ESubStateType.Rescued);
    }

    [Command]
    void OnCmd_RescueBySelf()
    {
        if (!MatchRules.IsTraining || !IsDown || Data.GetCurRescueCfg() is not { } rescue) return;
        EndAction();
        OwnerData.SetCurrentHealth(rescue.RescueHP);
    }

    /// <summary>A rescue that is left lays the teammate down again by itself. Its cancel may cross with its success, and then means nothing.</summary>
    [Command]
    void OnCmd_CancelAction(AgentActionFactory.AgentState stateType)
    {
        var isTooLate = stateType == AgentActionFactory.AgentState.Rescue && !State.CheckCurSubState(ESubStateType.Rescue);
        if (IsAlive && !isTooLate && Enum.IsDefined(stateType)) EndAction();
    }

    /// <summary>Only for the two actions that the client times. The server alone says when the others have succeeded.</summary>
    [Command]
    void OnCmd_FinishAction(ESubStateType subStateType)
    {
        var clientTimesIt = subStateType is ESubStateType.ManualReload or ESubStateType.Display;
        if (clientTimesIt && State.CheckCurSubState(subStateType)) EndAction(success: true);
    }

    [Command]
    void OnCmd_DisplayAction(int actionId)
    {
        if (!MayStartAction || !Configs.Expression_Action.ContainsKey(actionId)) return;
        var last = State.CurDisplayData;
        State.CurDisplayData = new DisplayData(last.displayId == actionId ? last.count + 1 : 0, actionId);
        StartAction(ESubStateType.Display);
        RequestDataManager.ReqReportUseMotion(NetId);
    }
}
