using Tavrin.App;

namespace Tavrin.Battle;

/// <summary>Training: it never begins or ends, admits everybody and reports nothing.</summary>
public sealed class GameModeTraining : GameModeBase
{
    public override void onServerClear() => StopAllRoutines();

    public override void onClientStart() => EventCenter.fire(Events.SWITCH_PLAYERSNUM_SHOW, false);

    public override void onClientClear() => StopAllRoutines();
}
