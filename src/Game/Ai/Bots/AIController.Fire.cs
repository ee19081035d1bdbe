using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Ai;

// A burst: the trigger is held until the weapon reports one shot or swing.
public partial class AIController
{
    /// <summary>A gun that is empty or busy does not fire. By the time it does, the aim would be stale.</summary>
    const float LongestPullSeconds = 1;

    Action? afterOneShootHandler;
    Routine? fireRoutine;
    /// <summary>The fire loop that the pending burst listens to.</summary>
    WeaponBase? firingWeapon;
    bool hasFired;

    /// <summary>A burst is pending, and <see cref="Fire"/> does nothing.</summary>
    public bool IsFiring => firingWeapon != null;

    WeaponController? WeaponInHand => actor.m_WeaponsManger?.GetActiveWeapon();

    Transform? Chest => actor.CharBone.GetBone(CharacterBonePartType.Spine1);

    /// <summary>The muzzle of the gun in hand.</summary>
    public bool TryGetFirePos(out Vector3 pos)
    {
        var muzzle = WeaponInHand?.MuzzlePoint;
        pos = muzzle.IsAlive() ? muzzle.Position : Vector3.Zero;
        return muzzle.IsAlive();
    }

    /// <summary>Unlike a player, a bot does not raise its gun before a wall. A shot must not start behind it for that.</summary>
    public bool SticksThroughWall(Vector3 muzzle) => Chest is { } chest && !IsClear(chest.Position, muzzle);

    /// <summary>The fire loop of the bot's control rig; null before it has one.</summary>
    public WeaponBase? GetCurrentWeapon() => actor.IsAlive() && actor.playerController.IsAlive() ? actor.playerController.m_Weapon : null;

    /// <summary>Pulls the trigger once, with the muzzle pointing along <paramref name="dir"/>.</summary>
    public void Fire(Vector3 dir)
    {
        if (IsFiring || GetCurrentWeapon() is not { } weapon) return;
        if (TryGetFirePos(out var muzzle)) weapon.FirePosition = SticksThroughWall(muzzle) ? Chest!.Position : muzzle;
        weapon.FireRotation = Maths.FromTo(Vector3.UnitZ, dir);
        firingWeapon = weapon;
        hasFired = false;
        weapon.evtOnFire += OnShot;
        weapon.evtOnAttack += OnShot;
        EventCenter.targetFire(actor, Events.ACTION_START_FIRE);
        fireRoutine = StartRoutine(HoldTrigger());
    }

    /// <summary>It is called after each shot or swing of a burst.</summary>
    public void SetAfterOneShootFunc(Action? func) => afterOneShootHandler = func;

    /// <summary>Lets go of the trigger, whether the shot has come or not.</summary>
    public void EndBurst()
    {
        if (firingWeapon is not { } weapon) return;
        firingWeapon = null;
        StopRoutine(fireRoutine);
        weapon.evtOnFire -= OnShot;
        weapon.evtOnAttack -= OnShot;
        // As the button's release, which also has the bolt of a sniper rifle worked.
        if (actor.IsAlive() && actor.HasAuthority) EventCenter.targetFire(actor, Events.ACTION_STOP_FIRE);
        else if (weapon.IsAlive()) weapon.StopFire();
    }

    IEnumerator HoldTrigger()
    {
        var inHand = WeaponInHand;
        var end = Time.Now + LongestPullSeconds;
        while (!hasFired && Time.Now < end && WeaponInHand == inHand && GetCurrentWeapon() == firingWeapon) yield return null;
        EndBurst();
    }

    void OnShot()
    {
        hasFired = true;
        afterOneShootHandler?.Invoke();
    }
}
