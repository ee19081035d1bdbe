/*
 * Announces the death on entry, then marks the body as gone after LyingSeconds and hides the
 * character once the gaze is over.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Dead for good. The body stays until he has had his look at the killer.</summary>
public sealed class ServerSubStateSurvivalDead : ServerTimedSubState
{
    const int LingerMilliseconds = 3000;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        EventCenter.fire(Events.ON_PLAYER_DIE, charCore.NetId);
        charCore.OnServerPlayerDied();
        var gazeMilliseconds = BattleHelper.GetNetManager<PlayerGazeManager>()?.GetWholeTime() ?? 0;
        After(ClientSubStateSurvivalDead.LyingSeconds, () =>
        {
            charCore.StateComp.IsBodyGone = true;
            // Counted from the death: a gaze of 5000 ms gives 8 s in all, less the LyingSeconds
            // already waited.
            After((gazeMilliseconds + LingerMilliseconds) / 1000f - ClientSubStateSurvivalDead.LyingSeconds, () => charCore.StateComp.HideOnChecker = true);
        });
    }
}
