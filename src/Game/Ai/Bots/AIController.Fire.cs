using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Ai;

public partial class AIController
{
    /// <summary>A long gun reaches so far from the chest that holds it.</summary>
    const float GunMetres = 1.5f;

    Action? afterOneShootHandler;

    /// <summary>A burst is pending, and <see cref="Fire"/> does nothing.</summary>
    public bool IsFiring => Trigger.IsHeld;

    internal WeaponController? WeaponInHand => actor.m_WeaponsManger?.GetActiveWeapon();

    BotTrigger Trigger => field ??= new(this, () => afterOneShootHandler?.Invoke());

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

    /// <summary>Where a shot begins: at the muzzle, unless that is beyond a wall, or beyond an enemy at arm's length.</summary>
    public Vector3 ShotStart(Vector3 muzzle) =>
        Chest is { } chest && (SticksThroughWall(muzzle) || (AttackTarget.IsAlive() && MetresTo(AttackTarget) < GunMetres)) ? chest.Position : muzzle;

    /// <summary>The fire loop of the bot's control rig; null before it has one.</summary>
    public WeaponBase? GetCurrentWeapon() => actor.IsAlive() && actor.playerController.IsAlive() ? actor.playerController.m_Weapon : null;

    /// <summary>Pulls the trigger once, with the muzzle pointing along <paramref name="dir"/>.</summary>
    public void Fire(Vector3 dir) => FireAlong(() => dir);

    /// <summary>Pulls the trigger once, at a part of somebody's body. Of who stands behind a fence, that is his head.</summary>
    /// <param name="hits">False to pass between the two offsets beside it, in metres.</param>
    public void FireAt(CharacterActor target, CharacterBonePartType part, bool hits, float minOffset, float maxOffset)
    {
        var side = Randoms.Range(-1f, 1f);
        FireAlong(() => target.IsAlive() && TryGetFirePos(out var muzzle) ? LineFrom(ShotStart(muzzle)) : Transform.Forward);

        Vector3 LineFrom(Vector3 start)
        {
            var mark = (target.CharBone.GetBone(part) ?? target.Transform).Position;
            if (HidesBehindFence(target, start, mark) && target.CharBone.GetBone(CharacterBonePartType.Head) is { } head) mark = head.Position;
            return Maths.Normalize(hits ? mark - start : BotAim.Miss(mark - start, minOffset, maxOffset, side));
        }
    }

    /// <summary>Pulls the trigger once. The muzzle follows the line of fire until the shot, since a runner has to raise his gun first.</summary>
    public void FireAlong(Func<Vector3> line)
    {
        if (IsFiring || GetCurrentWeapon() is not { } weapon) return;
        Trigger.Pull(actor, weapon, () =>
        {
            if (TryGetFirePos(out var muzzle)) weapon.FirePosition = ShotStart(muzzle);
            weapon.FireRotation = Maths.FromTo(Vector3.UnitZ, line());
        });
    }

    /// <summary>It is called after each shot or swing of a burst.</summary>
    public void SetAfterOneShootFunc(Action? func) => afterOneShootHandler = func;

    /// <summary>Lets go of the trigger, whether the shot has come or not.</summary>
    public void EndBurst() => Trigger.Release();
}
