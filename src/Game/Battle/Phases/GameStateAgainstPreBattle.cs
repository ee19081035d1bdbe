using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The warm-up of a battle of two teams: whoever comes stands in his team's base.</summary>
public sealed partial class GameStateAgainstPreBattle : WarmUpStateBase
{
    /// <summary>So much is left when everybody is there: his client still takes its loading screen away.</summary>
    const int GatheredSeconds = 2;

    [Synced(nameof(UpdateRemainReadyTime))] public partial int remainTime { get; set; } = 30;

    public override void onServerStart() => remainTime = ReadWarmUpSeconds(remainTime);

    public override void onClientClear() => StopAllRoutines();

    protected override void onPlayerAddOver(uint netId)
    {
        base.onPlayerAddOver(netId);
        if (CharacterManager.GetCharacterServer(netId) is { } player) AgainstMapBornPointManager.Place(player, tellsClient: false);
    }

    /// <summary>It is there for those who load longer, so it is cut short once nobody is missing. The 0 takes a second too.</summary>
    protected override IEnumerator CountDown()
    {
        while (remainTime >= 0)
        {
            if (IsEverybodyHere()) remainTime = Math.Min(remainTime, GatheredSeconds);
            yield return Wait.Seconds(1);
            remainTime--;
        }
        BattleHelper.GetNetManager<BattleManager>()?.StateManager.ChangeState(eGameState.GameStateAgainstBattle);
    }

    static bool IsEverybodyHere() =>
        CharacterManager.Players().Count(static player => player.CharData.Presence == EPresence.Plays) >= TavrinNetworkManager.Instance?.runServerData.realPlayerNum;

    /// <summary>The player sees one countdown: the fight's own goes on where this one ends.</summary>
    void UpdateRemainReadyTime(int old, int now) => EventCenter.fire(Events.STATEVIEW_COUNTDOWN, now < 0 ? 0 : now + GameStateAgainstBattle.FirstCount + 1);
}
