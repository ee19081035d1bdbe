/*
 * Announces the death, opens the view of the killer where it applies and, unless the match is
 * settled, schedules the respawn. The view needs a real player and the config switch; otherwise
 * gaze is null and the calls on it are skipped. When the time is up, Respawn stops the view and
 * changes him to Alive with the sub-state Invincible.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Character;

/// <summary>Dead in a battle of two teams, and waiting to be reborn.</summary>
public sealed class ServerSubStateAgainstDead : ServerTimedSubState
{
    const int GazeIsOn = 1;

    /// <summary>Null unless he is looking at his killer.</summary>
    PlayerGazeManager? gaze;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        EventCenter.fire(Events.ON_PLAYER_DIE, charCore.NetId);
        charCore.OnServerPlayerDied();
        var gazes = AgainstGoodsConfigCache.Instance.DeadGazeSwitch == GazeIsOn && charCore.CharData.IsRealPlayer;
        gaze = gazes ? BattleHelper.GetNetManager<PlayerGazeManager>() : null;
        gaze?.StartEnterGazeState(charCore.PlayedBy, charCore.CharDataOwner.killerId);
        gaze?.StartTimer(charCore.NetId, callback: null);
        Log.log(charCore.CharData.curName, "进入对抗死亡状态");
        // This death has decided the battle.
        if (MatchRules.IsSettled) return;
        // The config counts in milliseconds: 5000 gives 5 seconds.
        var seconds = AgainstGoodsConfigCache.Instance.RespawnTime / 1000f;
        gaze?.ServerPrepareOpenView(charCore.NetId, charCore.CharDataOwner.killerId, charCore.CharDataOwner.killerWeaponID, seconds);
        After(seconds, Respawn);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        Log.log(charCore.CharData.curName, "退出对抗死亡状态");
    }

    void Respawn()
    {
        // Asked again, because the battle can be decided while he waits.
        if (MatchRules.IsSettled) return;
        gaze?.ServerStopGaze(charCore.NetId);
        charCore.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Invincible);
    }
}
