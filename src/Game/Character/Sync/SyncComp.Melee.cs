/*
 * Judges on the server what a swing or the energy sword's burst hits, and has clients show the
 * burst. Both damage commands check his state and weapon, walk the melee targets that
 * DamageableManager lists, and pass on those within reach. A swing goes through MeleeDamage, which
 * sets fireRay anew for each target and looks for the part before it calls Hurt, while a burst
 * deals its damage directly. The effects take a route of their own: a command comes in, and an Rpc
 * has clients play the effect on the player it names.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;

namespace Tavrin.Character;

// Swings, and the energy sword's burst.
public sealed partial class SyncComp
{
    const float MeleeRayMetres = 20;
    const uint BurstAttackVfx = 6;
    const uint BurstBodyVfx = 7;
    const int BurstVfxMilliseconds = 500;
    const float BurstAttackVfxHeight = 0.6f;
    const float BurstAttackVfxSpeed = 1.2f;

    /// <summary>From the feet to the height at which a wall stops a swing.</summary>
    static readonly Vector3 ChestOffset = Vector3.UnitY;

    /// <summary>The weapon in hand, or the bare hands.</summary>
    int WeaponIdInHand => Inventory.GetActiveWeapon()?.ConfigId ?? Const.RiotId;

    static bool IsDownedPlayer(IDamageable target) => target is SyncComp { IsDown: true };

    /// <summary>
    /// Null if this client has no character for that player, so a caller must allow for there being
    /// no effect.
    /// </summary>
    static SceneObject? PlayBurstEffect(uint playerId, string effect, Vector3 offset, Quaternion rotation) =>
        CharacterManager.GetCharacterClient(playerId) is { } player
            ? BattleEffectManager.PlayVFXWithParent(effect, player.Transform, offset, rotation, BurstVfxMilliseconds)
            : null;

    [Command]
    void OnCmdAttack(Vector3 pos, Vector3 dir, int meleeId)
    {
        if (!IsAlive || meleeId != WeaponIdInHand || !IsNearHim(pos) || !IsDirection(dir)) return;
        if (!Configs.MeleeWeapon.TryGetValue(meleeId, out var weapon)) return;
        EventCenter.fire(Events.BE_HIT_WITH_MELEE, (pos, dir, meleeId, fireRay, attackLayer));
        var own = Transform.Position;
        foreach (var target in DamageableManager.GetAllMeleeDamageables(Core))
        {
            var position = target.GetTransform().Position;
            // A target in line with his look is measured against the direction to itself, so no
            // angle lies between the two; any other is measured against the way his body faces.
            var facing = ShotRules.IsLookedAt(position - pos, dir) ? position - own : Transform.Forward;
            if (!ShotRules.SwingReaches(position - own, facing, IsDownedPlayer(target), weapon.Dist, weapon.HitAngle)) continue;
            // Both ends are raised by 1 from the feet, so that the line does not run along the
            // ground. If it meets something on the default mask, the target goes unhurt.
            if (!Physics.LineTest(own + ChestOffset, position + ChestOffset, LayerHelper.GetDefaultMask())) MeleeDamage(target, pos, dir, meleeId);
        }
    }

    /// <summary>The part is whichever he looks at. Of a thing, it is that of whatever the ray meets.</summary>
    void MeleeDamage(IDamageable entity, Vector3 pos, Vector3 dir, int meleeId)
    {
        fireRay = (pos, Maths.Normalize(dir));
        var part = DamagePart.Body;
        // This stands if no ray finds a better point: the chest, with the normal turned back
        // towards him.
        var hit = new RayHit { Point = entity.GetTransform().Position + ChestOffset, Normal = -fireRay.Direction };
        if (entity is SyncComp player)
        {
            var tag = player.Core.Actor.GetFirstHitBobyTag(pos, fireRay.Direction, out var metres);
            // A negative distance means that the ray missed the figure, and it stays a body hit at
            // the chest. With 1.5, the point lies 1.5 along the ray from pos.
            if (metres >= 0) (part, hit) = (ShotRules.PartOf(tag), hit with { Point = pos + (fireRay.Direction * metres) });
        }
        else if (Physics.Raycast(pos, dir, out var met, MeleeRayMetres, attackLayer))
        {
            (part, hit) = (PartAt(met), met);
        }
        Hurt(entity, BattleDamageType.MeleeDamage, meleeId, hit, part, damageRate: 1);
    }

    [Command]
    void OnCmd_BurstDamage()
    {
        if (!IsAlive || WeaponIdInHand != Const.EnergySwordId || !Configs.MeleeWeapon.TryGetValue(Const.EnergySwordId, out var sword)) return;
        foreach (var target in DamageableManager.GetAllMeleeDamageables(Core))
        {
            var toTarget = target.GetTransform().Position - Transform.Position;
            // The burst goes by the way his body faces, not by where he looks.
            if (ShotRules.BurstReaches(toTarget, Transform.Forward, IsDownedPlayer(target), sword.Dist, sword.HitAngle)) BurstDamage(target);
        }
    }

    void BurstDamage(IDamageable entity) => entity.TakeDamage(new DamageData
    {
        WeaponId = Const.EnergySwordId,
        AttackerNetId = NetId,
        DamageType = BattleDamageType.TrueDamage,
        ResultDamageVal = GameSettings.Instance.BattleSetting.BurstDamage,
    });

    [Command]
    void OnCmd_PlayBurstVFX(uint vfxId)
    {
        // An id that is neither of the two plays nothing.
        if (vfxId == BurstBodyVfx) Rpc_Burst_BodyVFX(NetId);
        if (vfxId == BurstAttackVfx) Rpc_Burst_AttackVFX(NetId);
    }

    [ClientCall]
    void OnRpc_Burst_BodyVFX(uint playerId) => PlayBurstEffect(playerId, BATTLE_EFFECT.ENERGY_SWORD_BODY_VFX, Vector3.Zero, Maths.Euler(-90, 0, 0));

    [ClientCall]
    void OnRpc_Burst_AttackVFX(uint playerId) =>
        PlayBurstEffect(playerId, BATTLE_EFFECT.ENERGY_SWORD_ATTACK_VFX, Vector3.UnitY * BurstAttackVfxHeight, Maths.Euler(0, -45, 0))
            ?.ParticleSpeed(BurstAttackVfxSpeed);
}
