using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Hovers over an area and bombs it. Shot down, it leaves a box, and is back for the next area.</summary>
public sealed partial class BombDragon : NetWorkBehaviourBase, IDamageable
{
    const int UsualHealth = 2000;
    const int UsualBoxId = 1101;
    /// <summary>From its death or its dismissal until it is gone.</summary>
    const float LeaveSeconds = 4;
    const float BoxSinkSeconds = 5;
    const float GroundSearchMetres = 1000;

    /// <summary>What shots meet. It is there only while the dragon is.</summary>
    public SceneObject HitBoxes = null!;

    /// <summary>Server: it was killed over this area.</summary>
    bool isDead;

    /// <summary>Where it hovers, above the centre of the area. Hooks run in the order of the fields, so it is there before it appears.</summary>
    [Synced(nameof(OnBombPointChange))] public partial Vector3 bombingPoint { get; set; }

    /// <summary>It is out over an area.</summary>
    [Synced(nameof(OnReadyBomb))] public partial bool isReadyBomb { get; set; }

    [Synced(nameof(IsBombChange))] public partial bool isBombing { get; set; }

    /// <summary>Only the server knows its health. It tells those who shoot.</summary>
    public int MaxHealth { get; private set; } = UsualHealth;
    public int CurrentHealth { get; private set; } = UsualHealth;

    static int TeamSize => (int?)TavrinNetworkManager.Instance?.PlayerCount ?? 0;

    static int GetHP(BombingAreaConfig config) => TeamSize switch
    {
        1 => config.BombDragonHPSingle,
        2 => config.BombDragonHPDouble,
        4 => config.BombDragonHPFour,
        _ => UsualHealth,
    };

    static int GetBoxID() => TeamSize switch
    {
        1 => BoxConfigCache.Instance.DragonBoxIds.GetIndex(0),
        2 or 4 => BoxConfigCache.Instance.DragonBoxIds.GetIndex(1),
        _ => UsualBoxId,
    };

    public Transform GetTransform() => Transform;

    /// <summary>Server, before it is spawned.</summary>
    /// <param name="layer">The mask of what bombs fall on, and of what shields from them.</param>
    public void Initialized(BombingAreaConfig config, int layer)
    {
        _bombingAreConfig = config;
        _layer = layer;
        CurrentHealth = MaxHealth = GetHP(config);
        EventCenter.fire<IDamageable>(Events.SERVER_ADD_DAMAGEABLE, this);
    }

    public void TakeDamage(DamageData data)
    {
        if (!isReadyBomb) return;
        if (data.DamageType == BattleDamageType.GunDamage) TakeDamage(data.AttackerNetId, data.WeaponId, data.DamageRate);
        else if (data.IsByGrenade()) TakeGrenadeDamage(data);
    }

    /// <summary>Server: a bullet. The shooter is told the health that is left.</summary>
    public void TakeDamage(uint causerId, int weaponId, float finalDamageRate)
    {
        if (CurrentHealth < 1 || CharacterManager.GetCharacterServer(causerId) is not { } attacker) return;
        if (PropDamage.OfWeapon(new DamageData { WeaponId = weaponId, DamageRate = finalDamageRate }, attacker, Transform) is not { } damage) return;
        CurrentHealth -= PropDamage.Points(damage);
        TargetDragonHealthChange(attacker.PlayedBy, CurrentHealth, MaxHealth);
        ReportHit(attacker, damage);
    }

    /// <summary>Server: a blast, which brings its damage along.</summary>
    public void TakeGrenadeDamage(DamageData data)
    {
        if (CurrentHealth < 1 || CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        CurrentHealth -= PropDamage.Points(data.ResultDamageVal);
        ReportHit(attacker, data.ResultDamageVal);
    }

    /// <summary>Server: kills it, whatever health it has, if it is out and alive.</summary>
    public void OnDamagedHandler(bool isDie)
    {
        if (!isDie || isDead || !isReadyBomb) return;
        isDead = true;
        RpcDead();
        After(LeaveSeconds, StopBomb);
        if (BoxCreator.CreateBox(RESOURCES_RES_NAME.COMMON_SCENE_DRAGON_BOX, GetBoxID(), Transform.Position, Vector3.Zero) is not { } box) return;
        Tweens.Move(box.Transform, SceneRaycastHelper.GetGroundPoint(Transform.Position, GroundSearchMetres), BoxSinkSeconds).SetEase(EEase.InCubic);
    }

    /// <summary>Server: it leaves for the rest of the battle.</summary>
    public void Dispose()
    {
        EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);
        StopBomb();
        StopAllRoutines();
        After(LeaveSeconds, () => NetworkServer.Destroy(SceneObject));
    }

    void ReportHit(CharacterNetCore attacker, float damage)
    {
        var died = CurrentHealth < 1;
        attacker.SyncNetComp.targetDamageCallClient(attacker, damage, crit: false, DamagePart.BombDragon, died);
        OnDamagedHandler(died);
    }
}
