using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Character;

public sealed partial class CharacterDataOwner
{
    /// <summary>Server: his health as a share of the most that he can have.</summary>
    public float hpChangeRate { get; private set; }

    int HealthCap => maxHealth + extraHealth;

    public bool CheckIsDie() => Core.StateComp.CheckCurState(EStateType.Died);

    /// <summary>
    /// The one way by which health changes: below 0 is damage, above is healing, 0 applies the cap anew. At no health
    /// the battle's mode decides what becomes of him.
    /// </summary>
    public void HPModify(int val, uint causerId, BattleDamageType damageType, DamagePart part)
    {
        if (ServerOff() || RefusesHealthChange(damageType)) return;
        float cap = HealthCap;
        var changed = (int)Math.Min((long)currentHealth + val, int.MaxValue);
        if (val < 1) CountDamage(currentHealth - Math.Max(changed, 0), causerId);
        else CureVal += Math.Min(changed, HealthCap) - currentHealth;

        SetCurrentHealth(changed);
        if (currentHealth <= 0)
        {
            EventCenter.fire(Events.BEFORE_PLAYER_DIE, NetId, causerId);
            SetCurrentHealth(0);
            Context.SetArgs(HandlerEvent.HP0, (Core, damageType, part, causerId));
            Handler.Handle(HandlerEvent.HP0);
        }
        else
        {
            SetCurrentHealth(Math.Min(currentHealth, HealthCap));
            EventCenter.fire(Events.BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH, NetId, currentHealth >= maxHealth);
        }
        EventCenter.fire(Events.ON_HP_CHANGE, NetId, val, currentHealth, cap);
    }

    /// <summary>Stores health, past every rule.</summary>
    public void SetCurrentHealth(int value)
    {
        currentHealth = value;
        Core.CharData.currentHealth = value;
        hpChangeRate = HealthCap == 0 ? 0 : (float)value / HealthCap;
        var isFull = value >= 1 && value == HealthCap;
        EventCenter.fire(Events.BUFFER_TRIGGER_ON_HEALTH_CHANGE, NetId, !isFull, hpChangeRate);
    }

    public void SetExTraHealth(int value)
    {
        extraHealth = value;
        Core.CharData.extraHealth = value;
    }

    /// <summary>Raises or lowers the cap of his health.</summary>
    public void ChangeExtraHealth(float delta)
    {
        var change = (int)MathF.Ceiling(delta);
        SetCurrentHealth(HealthRules.HealthAfterExtraChange(currentHealth, change, HealthCap + change));
        SetExTraHealth(extraHealth + change);
        HPModify(0, 0, BattleDamageType.None, DamagePart.Body);
    }

    /// <summary>Damage from the world or from himself, rounded up. True when he is dead afterwards.</summary>
    public bool TakeDamage(float damage, BattleDamageType type, uint causerId, DamagePart part)
    {
        if (ServerOff()) return false;
        if (AppConst.DebugModelBoo) Rpc_LogDemage(damage, (int)type, causerId, NetId);
        if (type == BattleDamageType.PoisonDamage) damage *= 1 - PoisonDamageReduceRate;
        var before = Core.StateComp.CurStateType;
        HPModify(-(int)MathF.Ceiling(damage), causerId, type, part);

        var died = CheckIsDie();
        var fell = died ? before != EStateType.Died : WasDownedSince(before);
        if (fell && type == BattleDamageType.PoisonDamage) ReportToKillFeed(causerId, KillDamageType.LIGHT, !died, weaponId: 0);
        if (fell && type == BattleDamageType.BoomDamage) ReportToKillFeed(0, KillDamageType.BOOM, !died, weaponId: 0);
        return died;
    }

    /// <summary>Damage from another player. True when he is dead afterwards.</summary>
    public bool TakeDamageByOther(float damage, BattleDamageType type, uint killerId, int weaponId, DamagePart part)
    {
        var wasDead = CheckIsDie();
        if (damage < 0) return wasDead;
        var before = Core.StateComp.CurStateType;
        var died = TakeDamage(damage, type, killerId, part);
        if (type != BattleDamageType.GrenadeDamege || wasDead) return died;

        Core.SyncNetComp.TargetBeBoomAudioChange(Core.PlayedBy);
        if (died || WasDownedSince(before)) CheckGrenadeDamage(killerId, weaponId, isWeak: !died);
        return died;
    }

    public void Suicide() => TakeDamage(HealthCap, BattleDamageType.SelfDamage, 0, DamagePart.Body);

    /// <summary>Tells the kill feed that a grenade downed or killed him.</summary>
    public void CheckGrenadeDamage(uint causerId, int grenadeId, bool isWeak)
    {
        ReportToKillFeed(causerId, KillDamageType.ZOOM, isWeak, grenadeId);
        if (!isWeak) EventCenter.fire(Events.BUFFER_TRIGGER_ON_KILL, causerId, WeaponType.None, NetId);
    }

    internal bool WasDownedSince(EStateType before) => before != EStateType.FallDown && Core.StateComp.CheckCurState(EStateType.FallDown);

    internal void ReportToKillFeed(uint attackerId, KillDamageType damageType, bool isDowned, int weaponId, bool isHead = false) =>
        EventCenter.fire(Events.SERVER_BATTLE_HURT_INFO, new BattleHurtInfo
        {
            attackNetID = attackerId,
            hitNetID = NetId,
            damageType = damageType,
            dieType = (isDowned, isHead) switch
            {
                (true, false) => KillDieType.DOWN,
                (true, true) => KillDieType.HEAD_DOWN,
                (false, false) => KillDieType.DIE,
                (false, true) => KillDieType.HEAD_DIE,
            },
            weaponID = weaponId,
        });

    bool RefusesHealthChange(BattleDamageType damageType) =>
        MatchRules.IsSettled
        || currentHealth < 1
        || (Core.StateComp.CheckCurState(EStateType.Ready) && damageType != BattleDamageType.SelfDamage)
        || Core.StateComp.CheckCurSubState(ESubStateType.Invincible);

    void CountDamage(int taken, uint causerId)
    {
        if (causerId != 0 && causerId != NetId) RememberAttacker(causerId);
        GetHurtVal += taken;
        CharacterManager.GetCharacterServer(causerId)?.CharDataOwner.MakeDamage(taken, NetId);
    }
}
