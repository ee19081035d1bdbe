/*
 * Keeps the health of a non-player target on the server and tells the clients about its hits and
 * death. TakeDamage picks a handler by damage type, the handler settles the amount, and OnDamaged
 * takes it off the synced health and may set died. The hit is then stored and announced, followed
 * by the death if there was one. Subclasses can override each of these steps.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Combat;

/// <summary>Something with health that is no player, such as an animal. It wears no armour, and dies once.</summary>
public partial class DamageableEntity : EntityBase, IDamageable
{
    const int WeaponTypeSlots = 16;

    public bool CanDamagedByEnergyBurst = true;
    /// <summary>By the value of the <see cref="WeaponType"/>; 1 for those beyond its end.</summary>
    public float[] WeaponDamageMultiplier = [.. Enumerable.Repeat(1f, WeaponTypeSlots)];

    [Synced(nameof(OnCurrentHealthChanged))] public partial int currentHP { get; set; }

    /// <summary>
    /// OnDamaged sets it when health reaches 0, and from then on TakeDamage ignores further hits.
    /// </summary>
    [Synced] public partial bool died { get; set; }

    /// <summary>A subclass sets it before the object starts.</summary>
    public virtual int MaxHealth { get; set; }

    public int CurrentHealth => currentHP;

    public DamageData LastServerDamageData { get; private set; }

    public ClientDamageData LastClientDamageData { get; private set; }

    public Transform GetTransform() => Transform;

    public override void onCommonInit()
    {
        base.onCommonInit();
        // A client has the server's value by now, which is less if it meets a wounded one.
        if (IsServer) currentHP = MaxHealth;
    }

    public override void onServerInit()
    {
        base.onServerInit();
        // Goes out after the base set-up; onServerClear fires the matching removal, so an override
        // of either must still call its base.
        EventCenter.fire<IDamageable>(Events.SERVER_ADD_DAMAGEABLE, this);
    }

    public override void onServerClear()
    {
        base.onServerClear();
        EventCenter.fire<IDamageable>(Events.SERVER_REMOVE_DAMAGEABLE, this);
    }

    /// <summary>Everybody hears of a hit, also of one whose kind does no harm here.</summary>
    public virtual void TakeDamage(DamageData data)
    {
        if (died) return;
        // A kind without a case, such as PoisonDamage, takes no health but still goes through the
        // announcement below.
        switch (data.DamageType)
        {
            case BattleDamageType.MeleeDamage or BattleDamageType.GunDamage:
                // By reference, so that the damage worked out there also reaches the stored record
                // and the clients.
                TakeWeaponDamage(ref data);
                break;
            case BattleDamageType.GrenadeDamege or BattleDamageType.GrenadeWeaponDamege:
                TakeGrenadeDamage(data);
                break;
            case BattleDamageType.TrueDamage:
                TakeTrueDamage(data);
                break;
            case BattleDamageType.OilDrumDamage:
                TakeOilDrumDamage(data);
                break;
        }
        // Must come before OnDamaged_Server, which builds the clients' message from this property.
        LastServerDamageData = data;
        OnDamaged_Server();
        // It was false on entry, so true here means that this very hit killed; clients hear of the
        // hit first, then of the death.
        if (died) OnDied_Server();
    }

    /// <summary>Works the damage out, and writes it into the record.</summary>
    protected virtual void TakeWeaponDamage(ref DamageData data)
    {
        var type = ItemConfigUtils.GetWeaponType(data.WeaponId);
        // Without a known weapon or a living record of the attacker on the server, the hit costs
        // nothing and ResultDamageVal stays as it came.
        if (type == WeaponType.None || CharacterManager.GetCharacterServer(data.AttackerNetId) is not { } attacker) return;
        // Melee damage is flat, while gun damage depends on the distance from the attacker's
        // present position to the hit point.
        var damage = type == WeaponType.Melee
            ? Configs.MeleeWeapon[data.WeaponId].Damage
            : CommonTool.GetGunDamage(Configs.Weapon[data.WeaponId], Vector3.Distance(attacker.Transform.Position, data.HitInfo.Point));
        var multiplier = (int)type < WeaponDamageMultiplier.Length ? WeaponDamageMultiplier[(int)type] : 1;
        if (damage <= 0) return;
        // With a part rate of 2, 30 after the attacker's bonus and a multiplier of 0.5, the result
        // is 30.
        data.ResultDamageVal = CommonTool.GetDamageRate(data.WeaponId, data.Part) * attacker.CharDataOwner.WithOwnBonus(damage, type) * multiplier;
        OnDamaged(data.ResultDamageVal, data.DamageType, data.AttackerNetId, data.WeaponId, data.Part, crit: false);
    }

    protected virtual void TakeTrueDamage(DamageData data)
    {
        if (CanDamagedByEnergyBurst) TakeAsItComes(data, weaponId: 0);
    }

    protected virtual void TakeGrenadeDamage(DamageData data) => TakeAsItComes(data, data.WeaponId);

    protected virtual void TakeOilDrumDamage(DamageData data) => TakeAsItComes(data, weaponId: 0);

    /// <summary>Loses health, rounded up to whole points, and shows the causer his hit.</summary>
    protected virtual void OnDamaged(float value, BattleDamageType type, uint causerId, int weaponId, DamagePart part, bool crit)
    {
        if (value <= 0 || died) return;
        // Rounding up makes any positive hit cost at least one point: 0.2 takes 1, and 29.3
        // against 30 health kills.
        currentHP = Math.Max(0, currentHP - (int)MathF.Ceiling(value));
        died = currentHP == 0;
        // The causer is sent the unrounded value, and died must be settled by now because it goes
        // along.
        if (CharacterManager.GetCharacterServer(causerId) is { } causer) causer.SyncNetComp.targetDamageCallClient(causer, value, crit, part, died);
    }

    protected virtual void OnDamaged_Server()
    {
        Rpc_OnDamaged(ClientDamageData.CopyFromDamageData(LastServerDamageData));
        EventCenter.targetFire(this, Events.ON_ENTITY_SERVER_DAMAGED);
    }

    protected virtual void OnDied_Server()
    {
        Rpc_OnDied();
        EventCenter.targetFire(this, Events.ON_ENTITY_SERVER_DIED);
        EventCenter.fire(Events.SERVER_ON_ENTITY_DIED, NetId);
    }

    protected virtual void OnCurrentHealthChanged(int old, int now) { }

    protected virtual void OnDamaged_Client() => EventCenter.targetFire(this, Events.CLIENT_ON_ENTITY_DAMAGED);

    protected virtual void OnDied_Client() => EventCenter.targetFire(this, Events.CLIENT_ON_ENTITY_DIED);

    /// <summary>
    /// Trusts ResultDamageVal as the cause filled it in, and counts the hit as Body, so no part
    /// rate or weapon multiplier applies.
    /// </summary>
    void TakeAsItComes(DamageData data, int weaponId) =>
        OnDamaged(data.ResultDamageVal, data.DamageType, data.AttackerNetId, weaponId, DamagePart.Body, crit: false);

    [ClientCall]
    void OnRpc_OnDamaged(ClientDamageData data)
    {
        // Stored before the event fires, so that its listeners can read this hit.
        LastClientDamageData = data;
        OnDamaged_Client();
    }

    [ClientCall]
    void OnRpc_OnDied() => OnDied_Client();
}
