using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

public sealed partial class GameModeSurvival
{
    public override void onClientInit()
    {
        base.onClientInit();
        callRefreshBattleState();
        SyncPoisonCircle();
    }

    public override void onClientClear() => StopAllRoutines();

    protected override void clientDoSettle(bool isActiveQuit)
    {
        EventCenter.fire(Events.CLIENT_BATTLE_OVER, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);
        // At the end of the whole battle the server says when.
        if (isActiveQuit) AfterDeath(ClientEnterSettle);
    }

    protected override void ClientEnterSettle() => EventCenter.fire(Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE, canIsTriggerLuaBoo: true);

    static void SyncPoisonCircle() => BattleHelper.GetNetManager<PoisonCircle>()?.ShowPoisonEffect(true);

    void onNumPlayerChange(int old, int now) => callRefreshBattleState();

    void onSurvivalCountChange(int old, int now) => callRefreshBattleState();

    void callRefreshBattleState() => EventCenter.fire(Events.STATEVIEW_UPDATE_SURVIVIL, survivalCount, numPlayers);

    [TargetCall]
    void OnTargetRpc_advanceSettle()
    {
        var isPlaying = CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true, StateComp.CurStateType: EStateType.Alive };
        if (isPlaying && !clientHasSettle) EventCenter.fire(Events.Advance_BattleSettle_CS2L, canIsTriggerLuaBoo: true);
    }
}
