/*
 * Starts the fight when SERVER_START_BATTLE fires: the server sets parachutingState to None, puts
 * living real players into the plain Alive state, and calls RpcSetStartPos, which has clients run
 * LocalPlayerStart.SetStartPos. The change of the synced state runs OnStateChange, which readies
 * terrain, level of detail and fog for play on the ground.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.World;

/// <summary>Opens a Survival battle: takes the players from the warm-up into the fight.</summary>
// Shell: lacks the airship and its route, so everybody starts on the ground, whatever ServerConst.enableParachuting says.
public sealed partial class ParachutingManager : NetBehaviourSingleBase
{
    [Synced(nameof(OnStateChange))] public partial ParachutingState parachutingState { get; set; }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_START_BATTLE, OnStartBattle);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_START_BATTLE, OnStartBattle);

    void OnStartBattle()
    {
        parachutingState = ParachutingState.None;
        // Walks a copy, so a state change that alters the collection cannot break the loop; a null
        // collection counts as empty.
        foreach (var player in CharacterManager.GetAllPlayersServer()?.Values.ToArray() ?? [])
            if (player.CharCore.IsAlive() && player.IsRealPlayer) player.CharCore.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None);
        RpcSetStartPos();
    }

    void OnStateChange(ParachutingState old, ParachutingState now)
    {
        if (now != ParachutingState.None) return;
        Handler.Handle(HandlerEvent.AirshipNearGround);
        TerrainManager.ChangeState(isHigh: true);
        SurvivalModeLODManager.PlayerStateChange((int)EStateType.Alive);
        SurvivalFogManager.PlayerStateChange((int)EStateType.Alive);
    }

    [ClientCall] void OnRpcSetStartPos() => LocalPlayerStart.SetStartPos();
}
