/*
 * Casts a ray of 1 m along the camera's view and, while it meets the surroundings, holds the gun
 * raised. HandleEnter announces the block and takes the first HandleStay step, which is then
 * repeated to keep animator and gun in place. HandleExit withdraws the announcement and restores
 * the aimed view or the gun's usual place.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Raises the gun out of the way while it points into a wall right ahead.</summary>
public sealed class WeaponTrigger : ITriggerHandler
{
    const float GunHeightMetres = 1.6f;
    const float GunReachMetres = 1;

    /// <summary>The raised gun's place in the hand.</summary>
    static readonly Vector3 commonOffset = new(-0.133f, -0.055f, 0.046f);
    static readonly Quaternion commonRot = Maths.Euler(90, -56, -50);

    public bool IsTriggering { get; set; }

    public bool Check(CharacterActor actor)
    {
        // Changing to something other than a gun answers false too, so a block that is on ends
        // through HandleExit.
        if (actor.m_WeaponsManger?.CurWeaponType != CurWeaponType.Gun || actor.playerController?.m_FpCamera is not { } camera) return false;
        var gun = actor.Transform.Position + Vector3.UnitY * GunHeightMetres;
        return Physics.Raycast(gun, camera.Transform.Forward, GunReachMetres, LayerHelper.GetEnviromentLayerMask(), triggers: false);
    }

    public void HandleEnter(CharacterActor actor)
    {
        Announce(actor, isBlocked: true);
        // HandleStay does not move an aimed gun, so it is hidden instead.
        if (actor.IsAim) actor.m_WeaponsManger?.GetActiveWeapon()?.SetRenderVisible(false);
        HandleStay(actor);
    }

    /// <summary>It comes down for a reload, which moves it by itself, and goes up again after it.</summary>
    public void HandleStay(CharacterActor actor)
    {
        var model = actor.m_WeaponsManger?.GetActiveWeapon()?.transform;
        var isReloading = AgentActionFactory.IsReloading(actor.AgentState);
        if (!isReloading) actor.m_Animator?.SetBool(AnimHelper.barrierHitHashId, true);
        if (actor.IsAim || !model.IsAlive() || model.Parent != actor.m_WeaponsManger!.WeaponRoot) return;
        // Finding the gun exactly at the raised offset means that it was put there here. The
        // configured place is therefore set once, and later frames leave the reload's movement
        // alone.
        if (!isReloading) model.SetLocal(commonOffset, commonRot, model.LocalScale);
        else if (model.LocalPosition == commonOffset) model.SetTransform(actor.m_WeaponsManger.GetActiveWeapon()!.ConfigId);
    }

    public void HandleExit(CharacterActor actor)
    {
        // This comes before the aim is shown again, because SetIsAim keeps scope and weapon camera
        // off while OnBarrier is true.
        Announce(actor, isBlocked: false);
        actor.m_Animator?.SetBool(AnimHelper.barrierHitHashId, false);
        if (actor.m_WeaponsManger?.GetActiveWeapon() is not { } weapon) return;
        if (actor.IsAim) actor.playerController?.ChangeAimStateForWatch(true);
        else if (!AgentActionFactory.IsReloading(actor.AgentState)) actor.m_WeaponsManger.RefreshWeapon(weapon);
    }

    static void Announce(CharacterActor actor, bool isBlocked)
    {
        actor.OnBarrier = isBlocked;
        actor.Core.ItemNetComp.Cmd_SetBarrierState(isBlocked);
        EventCenter.fire(Events.MSG_BARRIER_STATE, isBlocked);
    }
}
