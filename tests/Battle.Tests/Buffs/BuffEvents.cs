/*
 * Lets a buff's trigger go off without playing the situation that causes it. AddAndFire gives the
 * holder the buff of a config row, reads a weapon type and an id from the row's first trigger
 * argument, and passes them to Raise. Raise translates the trigger kind into one event on
 * EventCenter, the channel through which the buff is reached.
 */
using Tavrin.App;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Battle.Tests;

/// <summary>What happens in a battle to make each kind of trigger fire.</summary>
public static class BuffEvents
{
    public const uint Thing = 9000;

    /// <summary>
    /// The order of arguments is each event's own, not that of this method: shootHit sends me,
    /// weapon, other, while onBeHit sends other, weapon, me. In both, me is the holder of the buff,
    /// so swapping them would trigger the wrong character.
    /// </summary>
    public static void Raise(BEffectTriggerType kind, uint me, uint other, WeaponType weapon, int id)
    {
        // The switch only picks an action; nothing is fired until raise is called. A kind without
        // an arm gets an empty action and passes silently, so a new trigger kind needs its own arm
        // here or its buff will seem to do nothing. Some arms send fixed details, such as Drug for
        // onUseItem or Helmet for onArmorDamage, whatever the row asks for.
        Action raise = kind switch
        {
            BEffectTriggerType.onUse => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_SKILL, me),
            BEffectTriggerType.shootHit => () => EventCenter.fire(Events.BUFFER_TRIGGER_SHOOT_HIT, me, weapon, other),
            BEffectTriggerType.changWeapon or BEffectTriggerType.changeWeaponNoScope => () => EventCenter.fire(Events.BUFFER_TRIGGER_CHANGE_WEAPON, me, weapon),
            BEffectTriggerType.onOpenScope => () => EventCenter.fire(Events.BUFFER_TRIGGER_OPEN_SCOPE, me, weapon, true),
            BEffectTriggerType.onReload => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_RELOAD, me, weapon, true),
            BEffectTriggerType.onPoisonArea => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_POISON_AREA, me, true),
            BEffectTriggerType.onSneakMove => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_SNEAK, me, true),
            BEffectTriggerType.onSprint => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_SPRINT, me, true),
            BEffectTriggerType.onHitOrBeHit => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_HIT_OR_BEHIT, other, weapon, me),
            BEffectTriggerType.onBeHit => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_BEHIT, other, weapon, me),
            BEffectTriggerType.onRescue => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_BERESCUE, me, true, false),
            BEffectTriggerType.onCauseBomb => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_CAUSE_BOMB, me, weapon, false),
            BEffectTriggerType.onUseVehicle => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_VEHICLE, me, true),
            BEffectTriggerType.onUseItem => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_ITEM, me, BattleItemType.Drug, true, false),
            BEffectTriggerType.onBeHurt => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_HURT, me, weapon, other),
            BEffectTriggerType.onArmorDamage => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_ARMOR_DAMAGE, me, BattleItemType.Helmet),
            BEffectTriggerType.onHaveExtraHealth => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH, me, true),
            BEffectTriggerType.onHealthChange => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_HEALTH_CHANGE, me, true, 0.2f),
            BEffectTriggerType.onUseAssignWeaponAndNoAimAndMove => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE, me, true, false, weapon),
            BEffectTriggerType.onKill => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_KILL, me, weapon, other),
            BEffectTriggerType.onSprintFiveSecond => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_SPRINT_FIVE, me),
            BEffectTriggerType.onBrokeJar => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_BROKE_JAR, me, Thing, id),
            BEffectTriggerType.onSky => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_SKY, me, true),
            BEffectTriggerType.onBeAddBuffer => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_BE_ADD_BUFFER, me, id),
            BEffectTriggerType.onGetItem => () => EventCenter.fire(Events.BUFFER_TRIGGER_ON_PICKUP_ITEM, me, Thing, id),
            BEffectTriggerType.onRescueState => () => EventCenter.fire(Events.BUFFER_TRIGGER_RESCUE_STATE, me, other, true),
            BEffectTriggerType.onBreatheAddHP => () => EventCenter.fire(Events.BUFFER_TRIGGER_BREATHE_ADD_HP, me),
            _ => static () => { }
            ,
        };
        // One call fires one event. Where the event carries true for a state, such as an open
        // scope, no closing event follows.
        raise();
    }

    /// <summary>Gives a buff, and makes happen what its row waits for.</summary>
    public static void AddAndFire(CharacterNetCore holder, Configs.Buff_DataItem row, uint other)
    {
        // The buff comes first, since an event fired before he holds it would find nothing to
        // trigger.
        holder.Buffer.ServerDoAddBuffer(row.BuffId);
        var first = BuffValues.Whole(row.TriggerArgs, 0);
        // Only 101 to 399 is read as a weapon type: 205 would be looked up, while 0, 100 or 400
        // give Assault.
        var weapon = first is > 100 and < 400 ? ItemConfigUtils.GetWeaponTypeByEnumVal(first) : WeaponType.Assault;
        // The first argument goes along as the id too, which the jar, pickup and added-buff events
        // use; the other kinds ignore it.
        Raise((BEffectTriggerType)row.TriggerType, holder.NetId, other, weapon, first);
    }
}
