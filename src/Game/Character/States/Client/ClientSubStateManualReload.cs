using System.Collections;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Shows the bolt or pump being worked after a shot. The simulating client tells the server when it is done.</summary>
public sealed class ClientSubStateManualReload : ClientSubStateBase
{
    /// <summary>The shell flies out after this time, and the bolt is home after as much again.</summary>
    const float StrokeSeconds = 0.5f;
    const float LongestKickWaitSeconds = 0.2f;

    WeaponController? weapon;
    Routine? routine;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        weapon = Weapons?.GetActiveWeapon();
        if (weapon == null) return;
        Actor.BeginAction(AgentActionFactory.AgentState.ManualReload);
        routine = Actor.StartRoutine(Actor.IsLocal ? WorkOwnBolt(weapon) : WorkBolt(weapon));
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        var isCutShort = routine is { IsDone: false };
        routine?.Stop();
        if (weapon == null) return;
        weapon.BoltHomeTime = double.NegativeInfinity;
        if (!SubStateIsSuccess)
        {
            Body?.LeaveStates(AnimHelper.UpperLayer, ReloadClips.Bolt);
            Weapons?.RefreshWeapon(weapon);
        }
        // An observer may hear of the end before his own routine has given the gun back.
        else if (isCutShort) Weapons?.PassToHand(weapon, isRight: true);
    }

    IEnumerator WorkOwnBolt(WeaponController gun)
    {
        // The gun leaves his eye at once, and comes back to it when the action is over, if he still wants to aim.
        Actor.playerController?.FollowAim();
        var latest = Time.Now + LongestKickWaitSeconds;
        while (isLocalPlayer && Actor.playerController?.m_CamControl?.recoverOver == false && Time.Now < latest) yield return null;

        Body?.SetFloat(AnimHelper.reloadTypeHashId, BattleHelper.GetManualReloadTypeValue(gun.ConfigId));
        Actor.PlayAnimation(ReloadClips.Bolt, AnimHelper.UpperLayer);
        yield return WorkBolt(gun);
        charCore.SyncNetComp.Cmd_FinishAction(ESubStateType.ManualReload);
    }

    IEnumerator WorkBolt(WeaponController gun)
    {
        gun.BoltHomeTime = Time.Now + 2 * StrokeSeconds;
        var hasBolt = gun.weaponType != WeaponType.ShotGun;
        if (hasBolt)
        {
            Weapons?.PassToHand(gun, isRight: false);
            gun.m_Animator?.Play(ReloadClips.Bolt);
        }
        yield return Wait.Seconds(StrokeSeconds);
        Weapons?.OnPlayShellHandler(force: true);
        yield return Wait.Seconds(StrokeSeconds);
        if (hasBolt) Weapons?.PassToHand(gun, isRight: true);
    }
}
