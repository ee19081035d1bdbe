using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Character;

/// <summary>From boarding the airship to the landing. Meanwhile the server moves the player, and he sees far.</summary>
public sealed class ClientStateParachuting : ClientStateBase
{
    const int FramesBeforeNudge = 2;

    public override void onEnterState(EStateType oldState)
    {
        base.onEnterState(oldState);
        if (!isLocalPlayer) return;
        SetSight(EStateType.ParachutingState);
        TerrainManager.ChangeState(isHigh: false);
        charCore.Get<NetworkTransform>()?.ClientAuthority = false;
        charCore.Actor.ChangePoseState(eActorState.Stand);
    }

    public override void onExitState(EStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (!isLocalPlayer) return;
        SetSight(EStateType.Alive);
        charCore.Get<NetworkTransform>()?.ClientAuthority = true;
        TimerManager.instance.FrameOnce(FramesBeforeNudge, Nudge);
        // The server enters and leaves the landing within one step, so only a host ever sees that sub-state.
        if (newState == EStateType.Alive) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Explore);
    }

    static void SetSight(EStateType state)
    {
        SurvivalModeLODManager.PlayerStateChange((int)state);
        SurvivalFogManager.PlayerStateChange((int)state);
    }

    /// <summary>A small move, so that the place of the landing is sent.</summary>
    void Nudge()
    {
        if (!charCore.IsAlive()) return;
        charCore.Transform.Euler += new Vector3(0, -0.1f, 0);
        charCore.Transform.Position += new Vector3(0, 0.1f, 0);
    }
}
