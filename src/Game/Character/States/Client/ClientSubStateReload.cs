/*
 * Entry copies the synced reload time and type, then splits the work: AnimateBody runs only where
 * the character is simulated, AnimateWeapon on every client, though not for bows. A magazine is
 * one clip with a speed set for it, while single cartridges run as a routine through start, keep
 * and end clips. Exit with success lets those routines run on, so that the closing clip and change
 * of hands can finish; exit without it goes through BreakOff, which stops them and resets body and
 * gun.
 */
using System.Collections;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Shows a reload: a whole magazine, or one cartridge after the other. The server says when it ends.</summary>
public sealed class ClientSubStateReload : ClientSubStateBase
{
    /// <summary>The bow's release plays out before the next arrow is taken.</summary>
    const float BowDelaySeconds = 0.25f;
    /// <summary>
    /// Wait after the end clip starts, before the gun goes back to the right hand.
    /// </summary>
    const float SingleEndSeconds = 0.53f;

    /// <summary>A sniper rifle with a magazine: the seconds until each change of hands, the first to the left.</summary>
    static readonly float[] sniperHandSeconds = [0.3f, 0.86f, 2.36f, 0.8f];

    /// <summary>
    /// Type and time are copied on entry and stay fixed for this reload; ReloadCount is read from
    /// the synced value as the loop runs.
    /// </summary>
    ReloadAnimType reloadAnimType;
    float reloadTime;
    WeaponController? weapon;
    Routine? bodyRoutine;
    Routine? weaponRoutine;
    Routine? bowDelay;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        // Whoever loads round by round can fire in place of that.
        if (isLocalPlayer && charCore.StateComp.ReloadType != ReloadAnimType.Single) EventCenter.fire(Events.HUD_CANCLE_FIRE, false);
        Actor.BeginAction(AgentActionFactory.AgentState.Reload);
        weapon = Weapons?.GetActiveWeapon();
        if (weapon is not { IsGun: true }) return;

        reloadTime = charCore.StateComp.ReloadTime;
        reloadAnimType = charCore.StateComp.ReloadType;
        if (Actor.IsLocal)
        {
            Actor.LeaveAim();
            Actor.playerController?.EndAimPause();
            // Loaded singly, ReloadTime covers one cartridge: an opening of 0.5 and three
            // cartridges of 0.6 make 2.3 seconds. Otherwise it is already the whole.
            var seconds = reloadAnimType == ReloadAnimType.Single ? ReloadPlan.OpeningSeconds(weapon.Row, reloadTime) + reloadTime * charCore.StateComp.ReloadCount : reloadTime;
            EventCenter.targetFire(Actor, Events.ON_RELOADING, seconds);
            if (Body != null) AnimateBody(Body, weapon);
        }
        if (!weapon.IsBowSpecialType()) AnimateWeapon(weapon);
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        if (isLocalPlayer) EventCenter.fire(Events.HUD_CANCLE_FIRE, true);
        // In a final death body and gun are left as they are; only the fire event above still goes
        // out.
        if (charCore.StateComp.CheckCurSubState(ESubStateType.SurvivalDead)) return;
        // Stopped even on success, unlike the other routines, so that a delayed arrow clip cannot
        // start after the sub-state has ended.
        bowDelay?.Stop();
        if (!SubStateIsSuccess) BreakOff();
        else if (weapon?.IsBowSpecialType() == true) Weapons?.SetArrowTransform(true);
    }

    void BreakOff()
    {
        charCore.TellPlayer(Events.MSG_ACTION_RELOAD_SHUTDOWN);
        bodyRoutine?.Stop();
        weaponRoutine?.Stop();
        if (Actor.IsLocal)
        {
            Body?.LeaveStates(AnimHelper.UpperLayer,
                ReloadClips.Normal, ReloadClips.Quick, ReloadClips.SingleStart, ReloadClips.SingleKeep, ReloadClips.SingleEnd, ReloadClips.Launcher);
        }
        // Comparing with false also leaves out a missing weapon, for which the call gives null.
        if (weapon?.IsBowSpecialType() == false) Weapons?.RefreshWeapon(weapon);
    }

    void AnimateBody(Animator body, WeaponController gun)
    {
        if (gun.IsBowSpecialType())
        {
            // Drawing counts as well as releasing: if either clip is on the upper layer, the arrow
            // waits for BowDelaySeconds, otherwise it is taken at once.
            var isShooting = body.IsInState(ClientSubStateCharge.Release, AnimHelper.UpperLayer)
                || body.IsInState(ClientSubStateCharge.Charge, AnimHelper.UpperLayer);
            bowDelay = Do(TakeArrow, isShooting, BowDelaySeconds);
            return;
        }
        body.SetFloat(AnimHelper.reloadTypeHashId, BattleHelper.GetReloadTypeValue(gun.ConfigId));
        if (reloadAnimType == ReloadAnimType.Single)
        {
            bodyRoutine = Actor.StartRoutine(LoadOneByOne(body, AnimHelper.UpperLayer, gun));
            return;
        }
        // The changes of hands run beside the magazine clip started below, and only for a normal
        // reload, not a quick one.
        if (reloadAnimType == ReloadAnimType.Normal && gun.weaponType == WeaponType.Sniper) bodyRoutine = Actor.StartRoutine(PassSniperBetweenHands(gun));
        PlayMagazine(body, AnimHelper.UpperLayer, gun);
    }

    void TakeArrow()
    {
        // The speed is the reciprocal of the time, so a reload of 2 seconds gives 0.5.
        Body?.SetFloat(AnimHelper.reloadSpeedHashId, 1 / reloadTime);
        Body?.CrossFade(ReloadClips.Launcher, FadeSeconds, AnimHelper.UpperLayer);
    }

    /// <summary>
    /// Loaded singly, a shotgun gets no clips of its own unless IsS686Type holds for it; the body's
    /// routine is not affected.
    /// </summary>
    void AnimateWeapon(WeaponController gun)
    {
        if (reloadAnimType != ReloadAnimType.Single)
        {
            if (gun.m_Animator.IsAlive()) PlayMagazine(gun.m_Animator, layer: 0, gun);
        }
        else if (gun.weaponType != WeaponType.ShotGun || BattleHelper.IsS686Type(gun.ConfigId)) weaponRoutine = Actor.StartRoutine(LoadWeaponOneByOne(gun));
    }

    void PlayMagazine(Animator animator, int layer, WeaponController gun)
    {
        // When no speed is returned, the animator keeps the one it had.
        if (ReloadClips.Speed(reloadAnimType, BattleHelper.GetReloadTypeValue(gun.ConfigId), reloadTime) is { } speed)
            animator.SetFloat(AnimHelper.reloadSpeedHashId, speed);
        animator.Play(reloadAnimType == ReloadAnimType.Quick ? ReloadClips.Quick : ReloadClips.Normal, layer);
    }

    /// <summary>
    /// Shared by body and gun, each with its own animator and layer, so both keep the same timing.
    /// With an opening of 0.5, 0.6 per cartridge and a count of 3, the keep clip plays at 0.5, 1.1
    /// and 1.7 and the end clip at 2.3. A count of zero goes from the opening straight to the end
    /// clip.
    /// </summary>
    IEnumerator LoadOneByOne(Animator animator, int layer, WeaponController gun)
    {
        animator.Play(ReloadClips.SingleStart, layer);
        yield return Wait.Seconds(ReloadPlan.OpeningSeconds(gun.Row, reloadTime));
        for (var count = 0; count < charCore.StateComp.ReloadCount; count++)
        {
            animator.Play(ReloadClips.SingleKeep, layer);
            yield return Wait.Seconds(reloadTime);
        }
        animator.Play(ReloadClips.SingleEnd, layer);
    }

    IEnumerator LoadWeaponOneByOne(WeaponController gun)
    {
        if (!gun.m_Animator.IsAlive())
        {
            Log.logError("武器无动画控制器", gun.ConfigId);
            yield break;
        }
        var changesHands = BattleHelper.SingleReloadChangeHand(gun.ConfigId);
        if (changesHands) Weapons?.PassToHand(gun, isRight: false);
        // Waits for the whole nested routine, so the gun stays in the left hand until the last
        // cartridge is in.
        yield return LoadOneByOne(gun.m_Animator, layer: 0, gun);
        yield return Wait.Seconds(SingleEndSeconds);
        if (changesHands) Weapons?.PassToHand(gun, isRight: true);
    }

    IEnumerator PassSniperBetweenHands(WeaponController gun)
    {
        // Each wait counts from the change before it, so the table passes the gun at 0.3, 1.16,
        // 3.52 and 4.32 seconds, whatever reloadTime is. A Kar type goes left at once and right
        // after reloadTime.
        float[] waits = BattleHelper.IsKarSniperType(gun.ConfigId) ? [0, reloadTime] : sniperHandSeconds;
        for (var i = 0; i < waits.Length; i++)
        {
            if (waits[i] > 0) yield return Wait.Seconds(waits[i]);
            // Even steps go to the left hand and odd ones to the right, so a list of waits needs
            // an even length to end on the right.
            Weapons?.PassToHand(gun, isRight: i % 2 == 1);
        }
    }
}
