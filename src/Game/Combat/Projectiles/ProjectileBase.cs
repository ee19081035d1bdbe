using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Render;

namespace Tavrin.Combat;

/// <summary>
/// What a bow or a launcher shoots. The server flies it, straight at first and then falling; where it strikes, everything
/// around takes the weapon's whole damage. Take one from the <see cref="ItemPool"/>, then <see cref="Init"/> and <see cref="Fire"/>.
/// </summary>
public abstract partial class ProjectileBase : NetWorkBehaviourBase
{
    /// <summary>The blast stands this far off what was struck, so that a wall shields those behind it.</summary>
    const float BlastClearanceMetres = 0.05f;

    /// <summary>Until it has flown so far, it strikes nothing of its shooter's: who has only just taken out his bow still has the arrow behind his back.</summary>
    const float LeavingMetres = 2;

    /// <summary>A line that begins inside the shooter's own shield does not meet it again.</summary>
    const float IntoShieldMetres = 0.01f;

    static readonly int CollideLayer = LayerHelper.GetLayerMask(ELayer.Default, ELayer.Damageable, ELayer.Water, ELayer.Terrain);

    /// <summary>The net id of the shooter.</summary>
    public uint OwnerId;
    /// <summary>Where his camera stands: it flies toward what that looks at.</summary>
    public Vector3 rayCameraPos;

    /// <summary>The template by which the <see cref="ItemPool"/> keeps it.</summary>
    internal string TemplateOfPool = "";

    protected float maxDistance = 800;
    protected float damageRadius;
    protected float currentSpeed;
    protected float gravity;
    /// <summary>How far ahead the aim point is looked for.</summary>
    protected float noGravityDistance;
    /// <summary>How far it flies before it begins to fall.</summary>
    protected float noGravityMovement;

    float maxDamage;
    float movement;
    Vector3 velocity;
    /// <summary>Whose shield it has struck, and so does him no harm; 0 for nobody's.</summary>
    uint shieldBearerId;
    Predicate<CharacterNetCore>? isInTheWay;

    public int WeaponId { get; private set; }

    bool IsLeaving => movement < LeavingMetres;

    /// <summary>It is flying.</summary>
    public bool fireStart { get; private set; }

    public virtual void Init(int weaponId)
    {
        WeaponId = weaponId;
        movement = 0;
        shieldBearerId = 0;
        if (!Configs.Weapon.TryGetValue(weaponId, out var weapon)) return;
        maxDistance = weapon.WeaponPos[^1];
        maxDamage = weapon.Damage;
    }

    /// <param name="direction">Where the shooter's camera looks.</param>
    public virtual void Fire(Vector3 origin, Vector3 direction)
    {
        var farPoint = rayCameraPos + Maths.Normalize(direction) * noGravityDistance;
        var aimPoint = Meets(rayCameraPos, farPoint, out var hit) ? hit.Point : farPoint;
        velocity = Maths.Normalize(aimPoint - origin) * currentSpeed;
        Transform.Position = origin;
        Transform.LookAt(aimPoint);
        fireStart = true;
        Identity.RebuildObservers();
        // A host's client starts a pooled object once, not at every shot.
        if (CommonConst.isHost) OnCreate();
        // At the shooter, as with any gun: on the projectile it would end as soon as that strikes something.
        CharacterManager.GetCharacterServer(OwnerId)?.SyncNetComp.Rpc_Launch(Look.ShotSound);
    }

    public virtual void Bomb()
    {
        fireStart = false;
        var centre = Transform.Position;
        Rpc_BombFeedBack(centre);
        float? damage = null;
        foreach (var target in DamageableManager.GetAllGrenadeWeaponDamageables())
        {
            var isShielded = target is SyncComp player && player.NetId == shieldBearerId;
            if (isShielded || !Blast.Reaches(centre, damageRadius, target, out _)) continue;
            damage ??= DamageWithShootersBonus();
            target.TakeDamage(new DamageData
            {
                WeaponId = WeaponId,
                AttackerNetId = OwnerId,
                DamageType = BattleDamageType.GrenadeWeaponDamege,
                ResultDamageVal = damage.Value,
            });
        }
        Dispose();
    }

    /// <summary>Goes back to the pool, and out of the clients' sight.</summary>
    public virtual void Dispose()
    {
        fireStart = false;
        ItemPool.Instance.Release(this);
        Identity.RebuildObservers();
    }

    protected override void OnFixedStep()
    {
        if (fireStart && IsServer) OnFixedUpdate();
    }

    protected virtual void OnFixedUpdate()
    {
        if (movement > noGravityMovement) velocity.Y -= gravity * Time.FixedDelta;
        var position = Transform.Position;
        var nextPos = position + velocity * Time.FixedDelta;
        var strikes = Meets(position, nextPos, out var hit) && !IsLeavingShooter(hit);
        Transform.LookAt(nextPos);
        Transform.Position = strikes ? hit.Point + hit.Normal * BlastClearanceMetres : nextPos;
        movement += Vector3.Distance(position, nextPos);
        if (strikes) WearShield(hit);
        if (strikes || movement > maxDistance) Bomb();
    }

    float DamageWithShootersBonus() =>
        CharacterManager.GetCharacterServer(OwnerId)?.CharDataOwner.WithOwnBonus(maxDamage, ItemConfigUtils.GetWeaponType(WeaponId)) ?? maxDamage;

    void WearShield(RayHit hit)
    {
        if (hit.Collider is not { } collider || collider.SceneObject.Tag != ETag.Shield) return;
        if (collider.SceneObject.GetInParents<CharacterActor>() is not { } bearer) return;
        shieldBearerId = bearer.NetId;
        EventCenter.fire(Events.BUFFER_SHIELD_ON_HIT, shieldBearerId, maxDamage);
    }

    /// <summary>The first thing on a line: something of the world, or a player's body.</summary>
    bool Meets(Vector3 from, Vector3 to, out RayHit hit)
    {
        var direction = Maths.Normalize(to - from);
        var meetsWorld = Physics.LineTest(from, to, out hit, CollideLayer);
        if (meetsWorld && IsShootersShield(hit)) meetsWorld = Physics.LineTest(hit.Point + direction * IntoShieldMetres, to, out hit, CollideLayer);
        var player = PlayerRaycast.First(from, direction, isInTheWay ??= IsInTheWay, out _, out var metres);
        if (player == null || metres > Vector3.Distance(from, meetsWorld ? hit.Point : to)) return meetsWorld;
        hit = new RayHit { Point = from + direction * metres, Normal = -direction, Distance = metres };
        return true;
    }

    bool IsInTheWay(CharacterNetCore player) => !player.CharDataOwner.CheckIsDie() && (!IsLeaving || player.NetId != OwnerId);

    bool IsLeavingShooter(RayHit hit) => IsLeaving && IsOnShooter(hit);

    bool IsShootersShield(RayHit hit) => hit.SceneObject.Tag == ETag.Shield && IsOnShooter(hit);

    bool IsOnShooter(RayHit hit) => hit.Collider?.SceneObject.GetInParents<CharacterActor>()?.NetId == OwnerId;

    [ClientCall]
    void OnRpc_BombFeedBack(Vector3 hitPos)
    {
        BattleResManager.PlayEffectBombVFX(Look.BlastEffect, hitPos);
        ReleaseModel();
        CombatSounds.PlayAt(Look.BlastSound, hitPos);
    }
}
