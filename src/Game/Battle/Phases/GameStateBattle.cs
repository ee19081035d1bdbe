using Tavrin.App;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>Survival's battle itself. It lasts until the server stops.</summary>
public sealed class GameStateBattle : GameStateBase
{
    static GameStateBattle() => Statics.OnReset(() => ClientBattleStartTime = 0);

    /// <summary>When the last battle began on this client, in seconds since the program's start.</summary>
    public static float ClientBattleStartTime { get; private set; }

    public override void onServerInit()
    {
        EventCenter.fire(Events.SERVER_START_BATTLE);
        EventCenter.fire(Events.GAME_STATE_BATTLE_SERVER_INIT);
    }

    public override void onClientInit()
    {
        ClientBattleStartTime = (float)Time.Real;
        EventCenter.fire(Events.STATEVIEW_COUNTDOWN, 0);
    }

    public override void onClientStart() => ScenesBronObj.HideSceneBorn();
}
