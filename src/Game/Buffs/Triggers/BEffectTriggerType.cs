namespace Tavrin.Buffs;

/// <summary>The columns TriggerType and ActiveType of Buff_Data.</summary>
public enum BEffectTriggerType
{
    onUse = 0,
    forever = 1,
    shootHit = 2,
    changWeapon = 3,
    onOpenScope = 4,
    changeWeaponNoScope = 5,
    onReload = 6,
    onPoisonArea = 7,
    onSneakMove = 8,
    onSprint = 9,
    onHitOrBeHit = 10,
    onBeHit = 11,
    onRescue = 12,
    onCauseBomb = 13,
    onUseVehicle = 14,
    onUseItem = 15,
    onBeHurt = 16,
    onArmorDamage = 17,
    onHaveExtraHealth = 18,
    /// <summary>Its argument is the percentage of his health that he must have lost.</summary>
    onHealthChange = 19,
    onUseAssignWeaponAndNoAimAndMove = 21,
    onKill = 22,
    onSprintFiveSecond = 23,
    onBrokeJar = 24,
    onSky = 25,
    onBeAddBuffer = 26,
    onGetItem = 27,
    onRescueState = 28,
    onBreatheAddHP = 29,
}
