using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;

namespace Tavrin.Character;

public sealed partial class CharacterDataOwner
{
    /// <summary>What rounding up has taken too much for the poison, so that a part of a point counts in the end.</summary>
    float poisonPaidAhead;

    /// <summary>Server: his health as a share of the most that he can have.</summary>
    public float hpChangeRate { get; private set; }

    int HealthCap => maxHealth + extraHealth;

    public bool CheckIsDie() => Core.StateComp.CheckCurState(EStateType.Died);

    /// <summary>
    /// The one way by which health changes: below 0 is damage, above is healing, 0 applies the cap anew. At no health
    /// the battle's mode decides what becomes of him, and <see cref="Fall"/> tells everybody.
    /// </summary>
    public HitOutcome HPModify(int val, uint causerId, BattleDamageType damageType, DamagePart part, int weaponId = 0)
    {
        if (ServerOff() || RefusesHealthChange(damageType)) return HitOutcome.Nothing;
        float cap = HealthCap;
        var changed = (int)Math.Min((long)currentHealth + val, int.MaxValue);
        if (val < 1) CountDamage(currentHealth - Math.Max(changed, 0), causerId, isHeadShot: val < 0 && part == DamagePart.Head);
        else CureVal += Math.Min(changed, HealthCap) - currentHealth;
        outcome = val < 0 ? HitOutcome.Hurt : HitOutcome.Nothing;
        if (val < 0) killerWeaponID = weaponId;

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
        return outcome;
    }

    /// <summary>Stores health, past every rule.</summary>
    public void SetCurrentHealth(int value)
    {
        // First, since whoever hears of his own health may look there.
        Core.CharData.currentHealth = value;
        currentHealth = value;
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

    /// <summary>Damage from the world or from himself, rounded up.</summary>
    public HitOutcome TakeDamage(float damage, BattleDamageType type, uint causerId, DamagePart part) => TakeDamage(damage, type, causerId, weaponId: 0, part);

    /// <summary>Damage from another player, who is told what it did.</summary>
    public HitOutcome TakeDamageByOther(float damage, BattleDamageType type, uint killerId, int weaponId, DamagePart part)
    {
        if (damage < 0) return HitOutcome.Nothing;
        var result = TakeDamage(damage, type, killerId, weaponId, part);
        if (killerId != NetId && CharacterManager.GetCharacterServer(killerId) is { } attacker)
        {
            var shown = result == HitOutcome.Nothing ? 0 : damage;
            Core.SyncNetComp.targetDamageCallClient(attacker, shown, crit: part == DamagePart.Head, part, result == HitOutcome.Killed);
        }
        if (type == BattleDamageType.GrenadeDamege && result != HitOutcome.Nothing) Core.SyncNetComp.TargetBeBoomAudioChange(Core.PlayedBy);
        return result;
    }

    /// <summary>What a buff takes. Who gave it sees the number, and gets the kill.</summary>
    public void TakeDamageByBuff(int points, uint giverId)
    {
        var result = HPModify(-points, giverId, BattleDamageType.None, DamagePart.Body);
        if (result != HitOutcome.Nothing && giverId != NetId && CharacterManager.GetCharacterServer(giverId) is { } giver)
            Core.SyncNetComp.targetDamageCallClient(giver, points, crit: false, DamagePart.Body, result == HitOutcome.Killed);
    }

    public void Suicide() => TakeDamage(HealthCap, BattleDamageType.SelfDamage, 0, DamagePart.Body);

    HitOutcome TakeDamage(float damage, BattleDamageType type, uint causerId, int weaponId, DamagePart part)
    {
        if (ServerOff()) return HitOutcome.Nothing;
        if (AppConst.DebugModelBoo) Rpc_LogDemage(damage, (int)type, causerId, NetId);
        var points = type == BattleDamageType.PoisonDamage ? PoisonPoints(damage * (1 - PoisonDamageReduceRate)) : (int)MathF.Ceiling(damage);
        var result = HPModify(-points, causerId, type, part, weaponId);
        var isFelt = result != HitOutcome.Nothing && type is not (BattleDamageType.SelfDamage or BattleDamageType.WeakDamage);
        if (isFelt) Core.SyncNetComp.CallClientPlayBeDamageInfo(Core, causerId, points);
        return result;
    }

    int PoisonPoints(float damage)
    {
        var due = MathF.Round(damage - poisonPaidAhead, 3);
        var points = Math.Max(0, (int)MathF.Ceiling(due));
        poisonPaidAhead = points - due;
        return points;
    }

    /// <summary>The battle's phase says whether anybody can be hurt: his own state changes with whatever he does.</summary>
    public bool RefusesHealthChange(BattleDamageType damageType) =>
        MatchRules.IsSettled
        || currentHealth < 1
        || (MatchRules.IsWarmUp && damageType != BattleDamageType.SelfDamage)
        || Core.StateComp.CheckCurSubState(ESubStateType.Invincible);

    void CountDamage(int taken, uint causerId, bool isHeadShot)
    {
        if (causerId != 0 && causerId != NetId) RememberAttacker(causerId);
        GetHurtVal += taken;
        if (CharacterManager.GetCharacterServer(causerId)?.CharDataOwner is not { } attacker) return;
        attacker.MakeDamage(taken, NetId);
        if (isHeadShot && attacker != this) attacker.MakeHeadShot();
    }
}
