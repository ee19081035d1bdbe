using System.Collections;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Survival's warm-up: waits for enough players, then counts down to the battle.</summary>
public sealed partial class GameStatePreBattle : WarmUpStateBase
{
    /// <summary>Seconds.</summary>
    [Synced(nameof(UpdateRemainReadyTime))] public partial int remainTime { get; set; } = 60;

    /// <summary>Clients show the circle around the ready area.</summary>
    [Synced(nameof(planeColliderIsShowChange))] public partial bool planeColliderIsShow { get; set; }

    public override void onServerInit()
    {
        remainTime = ReadWarmUpSeconds(remainTime);
        planeColliderIsShow = true;
    }

    public override void onServerClear()
    {
        StopAllRoutines();
        planeColliderIsShow = false;
        EventCenter.fire(Events.GAME_STATE_PREBATTLE_CLIENT_CLEAR);
    }

    protected override IEnumerator CountDown()
    {
        while (remainTime > 0)
        {
            yield return Wait.Seconds(1);
            remainTime--;
        }
        // With nobody left in the warm-up the battle has ended before it began.
        if (BattleHelper.GetNetManager<BattleManager>() is { CurGameMode: not { battleHasEnd: true } } battle) battle.StateManager.ChangeState(eGameState.GameStateBattle);
    }
}
