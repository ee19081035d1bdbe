using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>On the server: the battle's phase. Each phase is a networked object, so that clients run their side of it.</summary>
public sealed class GameStateManager
{
    const string PhaseFolder = "Common/Prefabs/GameStatePrefab/";

    SceneObject? curGameMode;

    public GameStateBase? CurStateIns { get; private set; }

    /// <summary>Stays <see cref="eGameState.Undefined"/> on a pure client.</summary>
    public eGameState CurrState { get; private set; }

    /// <summary>Ends the phase that runs and begins another, both inside the call.</summary>
    public void ChangeState(eGameState newState)
    {
        Log.log("服务器切换状态", CurrState, newState);
        DestroyPhase();
        CurrState = newState;
        EventCenter.fire(Events.SERVER_STATE_CHANGE, CurrState);
        if (newState == eGameState.Undefined || !Enum.IsDefined(newState)) return;
        curGameMode = BattleHelper.ServerSpawnIdentity(PhaseFolder + newState);
        CurStateIns = curGameMode?.Get<GameStateBase>();
    }

    /// <summary>Ends the phase without telling anybody.</summary>
    public void ClearAll()
    {
        CurrState = eGameState.Undefined;
        DestroyPhase();
    }

    void DestroyPhase()
    {
        CurStateIns = null;
        NetworkServer.Destroy(curGameMode);
        curGameMode = null;
    }
}
