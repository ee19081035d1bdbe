using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

public sealed partial class GameModeSurvival
{
    /// <summary>Without a shot or a hit near by, a fight is over.</summary>
    const float QuietSeconds = 10;

    bool hasEnteredSettle;

    public override void onClientInit()
    {
        base.onClientInit();
        callRefreshBattleState();
        SyncPoisonCircle();
    }

    public override void onClientClear() => StopAllRoutines();

    protected override void clientDoSettle(bool isActiveQuit) => EventCenter.fire(Events.CLIENT_BATTLE_OVER, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);

    protected override void ClientEnterSettle()
    {
        if (!hasEnteredSettle) EventCenter.fire(Events.CLIENT_REQUEST_SETTLE_AND_ENTER_SETTLE, canIsTriggerLuaBoo: true);
        hasEnteredSettle = true;
    }

    static void SyncPoisonCircle() => BattleHelper.GetNetManager<PoisonCircle>()?.ShowPoisonEffect(true);

    void onNumPlayerChange(int old, int now) => callRefreshBattleState();

    void onSurvivalCountChange(int old, int now) => callRefreshBattleState();

    void callRefreshBattleState() => EventCenter.fire(Events.STATEVIEW_UPDATE_SURVIVIL, survivalCount, numPlayers);

    /// <summary>Nobody around has fired or been hit lately.</summary>
    public static bool IsQuiet() =>
        CharacterManager.GetVisibleCharactersClient()?.Values
            .Any(static player => player.IsAlive() && Time.Now - Math.Max(player.SyncNetComp.LastShotTime, player.SyncNetComp.LastHitTime) < QuietSeconds) != true;

    [TargetCall]
    void OnTargetRpc_advanceSettle() => StartRoutine(OfferSettleAfterFight());

    /// <summary>The offer would cover the picture of a fight.</summary>
    IEnumerator OfferSettleAfterFight()
    {
        while (!IsQuiet()) yield return null;
        var isPlaying = CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true, StateComp.CurStateType: EStateType.Alive };
        if (isPlaying && !clientHasSettle) EventCenter.fire(Events.Advance_BattleSettle_CS2L, canIsTriggerLuaBoo: true);
    }
}
