using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The warm-up of a battle of two teams: whoever comes stands in his team's base.</summary>
public sealed partial class GameStateAgainstPreBattle : WarmUpStateBase
{
    [Synced(nameof(UpdateRemainReadyTime))] public partial int remainTime { get; set; } = 30;

    public override void onServerStart() => remainTime = ReadWarmUpSeconds(remainTime);

    public override void onClientClear() => StopAllRoutines();

    protected override void onPlayerAddOver(uint netId)
    {
        base.onPlayerAddOver(netId);
        if (CharacterManager.GetCharacterServer(netId) is { } player) AgainstMapBornPointManager.Place(player, tellsClient: false);
    }

    /// <summary>The 0 is shown for a second too.</summary>
    protected override IEnumerator CountDown()
    {
        while (remainTime >= 0)
        {
            yield return Wait.Seconds(1);
            remainTime--;
        }
        BattleHelper.GetNetManager<BattleManager>()?.StateManager.ChangeState(eGameState.GameStateAgainstBattle);
    }

    void UpdateRemainReadyTime(int old, int now) => EventCenter.fire(Events.STATEVIEW_COUNTDOWN, Math.Max(now, 0));
}
