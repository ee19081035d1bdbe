using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

// A shot on the server: a ray against the world, a test against the enemies' hit boxes, then whatever comes first.
public sealed partial class SyncComp
{
    /// <summary>A shot starts beside the player. The rest allows for a run or a fall on a slow line.</summary>
    const float OriginToleranceMetres = 12;
    const float RangeToleranceMetres = 0.01f;
    const float NeckSearchMetres = 1;
    const int AutoAimRow = 1;
    const int ShieldHitSound = 81;
    const int attackLayer = 1 << (int)ELayer.Damageable;

    readonly RayHit[] fireRayHits = new RayHit[20];
    readonly List<BeShotObj> beShotObjList = [];

    /// <summary>Behind a pierced object: the percent of the damage that is kept, and of the remaining range.</summary>
    int[] throughWallProps = [];
    (Vector3 Origin, Vector3 Direction) fireRay;
    Predicate<CharacterNetCore>? isEnemy;

    /// <summary>Server: one bullet, from its start to all that it does.</summary>
    public void Fire(Vector3 origin, Vector3 dir, float fireRange, int weaponId)
    {
        if (ServerOff() || !IsAlive) return;
        try
        {
            EventCenter.targetFire(this, Events.ON_SERVER_GUN_FIRE);
            OwnerData.OnCostBullet(1);
            fireRay = (origin, Maths.Normalize(dir));
            GetBeShotObjWithPhyRay(fireRange);
            var enemy = GetBeShotCharacter(out var tag, out var metres);
            if (enemy != null)
            {
                var hit = new RayHit { Point = origin + (fireRay.Direction * metres), Normal = -fireRay.Direction, Distance = metres };
                ShotRules.Insert(beShotObjList, new BeShotObj(eBeShotObjType.Character, enemy.SceneObject, metres, 0, hit));
            }
            ShotRules.Cut(beShotObjList);
            StrikeAll(weaponId, tag);
        }
        catch (Exception error)
        {
            Log.logError(error);
        }
        finally
        {
            beShotObjList.Clear();
        }
    }

    /// <summary>Server: a bullet has met a player's shield. The buff that made the shield keeps its health.</summary>
    void hitShield(Vector3 point, uint causerId, int weaponId, uint shieldOwnerId, float finalDamageRate)
    {
        if (ServerOff() || CharacterManager.GetCharacterServer(causerId) is not { } shooter) return;
        if (!Configs.Weapon.TryGetValue(weaponId, out var gun)) return;
        if (DamageRules.ToShield(gun, Vector3.Distance(shooter.Transform.Position, point)) is not { } damage) return;
        damage = shooter.CharDataOwner.WithOwnBonus(damage, ItemConfigUtils.GetWeaponType(weaponId));
        Rpc_PlaySound(shieldOwnerId, ShieldHitSound);
        EventCenter.fire(Events.BUFFER_SHIELD_ON_HIT, shieldOwnerId, damage * finalDamageRate);
    }

    [Command]
    void OnCmdFire(Vector3 origin, Vector3 dir, float fireRange, int weaponId)
    {
        if (IsNearHim(origin) && IsDirection(dir) && HoldsGunWithRange(weaponId, fireRange)) Fire(origin, dir, fireRange, weaponId);
    }

    /// <summary>The client hit where it saw the enemy. If he is about there on the server too, the shot goes to the same spot of him.</summary>
    [Command]
    void OnCmdFireWithAutoAim(Vector3 origin, Vector3 dir, float fireRange, int weaponId, uint aimPlayerId, Vector3 aimPlayerPos, Vector3 hitOffsetPos)
    {
        if (!IsDirection(dir) || !IsPoint(aimPlayerPos) || !IsPoint(hitOffsetPos)) return;
        if (hitOffsetPos != Vector3.Zero && CharacterManager.GetCharacterServer(aimPlayerId)?.Transform.Position is { } position)
        {
            var limit = Configs.Autoaim.GetValueOrDefault(AutoAimRow)?.AimServerDisLimit ?? 0;
            if (Vector3.Distance(position, aimPlayerPos) < limit) dir = position + hitOffsetPos - origin;
        }
        OnCmdFire(origin, dir, fireRange, weaponId);
    }

    [Command]
    void OnCmd_FireEffect(int canFireCount)
    {
        OwnerData.EndShot();
        Rpc_OnFire(NetId, canFireCount);
    }

    bool IsNearHim(Vector3 point) => Vector3.Distance(point, Transform.Position) <= OriginToleranceMetres;

    bool HoldsGunWithRange(int weaponId, float range)
    {
        if (Inventory.GetActiveWeapon() is not { } gun || gun.ConfigId != weaponId || OwnerData.checkWeaponUnuseType(gun.weaponType)) return false;
        if (Configs.Weapon.GetValueOrDefault(weaponId)?.WeaponPos is not [.., var farthest]) return false;
        return range > 0 && range <= farthest + FittedParts.Sum(Data, gun, static part => part.AddWeaponPos) + RangeToleranceMetres;
    }

    /// <summary>Lists what the ray meets in the world, up to the first thing that stops it. It pierces one object at most.</summary>
    void GetBeShotObjWithPhyRay(float fireRange)
    {
        var hits = fireRayHits.AsSpan(0, Physics.RaycastAll(fireRay.Origin, fireRay.Direction, fireRayHits, fireRange, LayerHelper.GetHitLayerMask()));
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var reach = fireRange;
        foreach (var hit in hits)
        {
            if (!ValidFireTarget(hit, reach)) continue;
            if (beShotObjList.Count == 0 && Pierces(hit.SceneObject))
            {
                var kept = (fireRange - hit.Distance) * throughWallProps[1] / 100;
                beShotObjList.Add(new BeShotObj(eBeShotObjType.PenetrateObj, hit.SceneObject, hit.Distance, kept, hit));
                reach = hit.Distance + kept;
                continue;
            }
            var kind = KindOf(hit.SceneObject);
            if (kind == eBeShotObjType.None) continue;
            beShotObjList.Add(new BeShotObj(kind, hit.SceneObject, hit.Distance, 0, hit));
            return;
        }
    }

    /// <summary>
    /// What lies between the camera and the player is not in his way. Nor are the capsules that carry a body or let
    /// triggers notice it: they enclose its hit boxes, and would take every head shot.
    /// </summary>
    bool ValidFireTarget(RayHit hit, float reach)
    {
        var isHull = hit.Collider is CharacterController || (hit.Collider.IsTrigger && hit.SceneObject.Layer == ELayer.IgonreRaycast);
        return !isHull && hit.Distance <= reach && Vector3.Dot(hit.Point - Transform.Position, Transform.Forward) > 0;
    }

    bool Pierces(SceneObject obstacle)
    {
        if (BattleHelper.GetNetManager<BattleManager>()?.IsPenetrationObject(obstacle) != true) return false;
        if (!Inventory.CanPenetrate(out var values) || values is not { Length: >= 2 }) return false;
        throughWallProps = values;
        return true;
    }

    /// <summary><c>None</c> for what the shot passes: himself, his team and the dead.</summary>
    eBeShotObjType KindOf(SceneObject met)
    {
        var damageable = met.GetInParents<IDamageable>();
        if (damageable == null) return met.Layer == ELayer.Water ? eBeShotObjType.Water : eBeShotObjType.SceneObj;
        if (damageable is SyncComp player && (!IsEnemy(player.Core) || player.OwnerData.CheckIsDie())) return eBeShotObjType.None;
        return met.Tag == ETag.Shield ? eBeShotObjType.Shield : eBeShotObjType.CanBeDamageObj;
    }

    bool IsEnemy(CharacterNetCore other) => other != Core && other.CharData.TeamId != Data.TeamId;

    /// <summary>The enemy whose hit box the ray meets first once it has passed the shooter. A body counts as long as it is seen.</summary>
    CharacterNetCore? GetBeShotCharacter(out string tag, out float metres)
    {
        var (origin, direction) = fireRay;
        var behindHim = MathF.Max(0, Vector3.Dot(Transform.Position - origin, direction));
        var enemy = PlayerRaycast.First(origin + (direction * behindHim), direction, isEnemy ??= IsVisibleEnemy, out tag, out metres);
        metres += behindHim;
        return enemy;
    }

    bool IsVisibleEnemy(CharacterNetCore other) => IsEnemy(other) && !other.StateComp.IsBodyGone && other.CheckerComp is not { forceHidden: true };

    void StrikeAll(int weaponId, string enemyTag)
    {
        var damageRate = 1f;
        foreach (var (kind, met, _, _, hit) in beShotObjList)
        {
            if (kind != eBeShotObjType.PenetrateObj) OwnerData.OnHitAll();
            if (kind is eBeShotObjType.CanBeDamageObj or eBeShotObjType.Shield or eBeShotObjType.Character) OwnerData.OnHitAllPlayer();
            switch (kind)
            {
                case eBeShotObjType.PenetrateObj:
                    Rpc_SpawnBulletHole(hit.Point, hit.Normal, met.GetInParents<NetworkIdentity>());
                    damageRate *= throughWallProps[0] / 100f;
                    break;
                case eBeShotObjType.SceneObj:
                    Rpc_HitWall(hit.Point, hit.Normal, met.GetInParents<NetworkIdentity>());
                    EventCenter.fire(Events.BE_HIT_EXCEPT_PLAYER, hit, weaponId);
                    break;
                case eBeShotObjType.Water:
                    Rpc_HitWater(hit.Point);
                    EventCenter.fire(Events.BE_HIT_EXCEPT_PLAYER, hit, weaponId);
                    break;
                case eBeShotObjType.Shield:
                    Rpc_HitShield(hit.Point, hit.Normal);
                    if (met.GetInParents<SyncComp>() is { } bearer) hitShield(hit.Point, NetId, weaponId, bearer.NetId, damageRate);
                    break;
                default:
                    var part = kind == eBeShotObjType.Character ? ShotRules.PartOf(enemyTag) : PartAt(hit);
                    Hurt(met.GetInParents<IDamageable>(), BattleDamageType.GunDamage, weaponId, hit, part, damageRate);
                    break;
            }
            Rpc_PlayBulletVFX(hit.Point);
        }
    }

    /// <summary>Where the ray itself meets a collider, "Head" is only the zone around the head: the "Neck" inside it decides.</summary>
    DamagePart PartAt(RayHit hit)
    {
        if (hit.SceneObject.Tag != ETag.Head) return ShotRules.PartOf(hit.SceneObject.Tag);
        var meetsMore = Physics.Raycast(hit.Point, fireRay.Direction, out var behind, NeckSearchMetres, attackLayer);
        return meetsMore && behind.SceneObject.Tag == ETag.Neck ? DamagePart.Head : DamagePart.Body;
    }

    void Hurt(IDamageable? entity, BattleDamageType type, int weaponId, RayHit hit, DamagePart part, float damageRate)
    {
        entity?.TakeDamage(new DamageData
        {
            WeaponId = weaponId,
            AttackerNetId = NetId,
            HitInfo = hit,
            DamageRate = damageRate,
            Part = part,
            DamageType = type,
        });
    }
}
