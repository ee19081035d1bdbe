/*
 * Maps the kind numbers of a buff row to new objects. BufferItemBase asks for up to two effects
 * while it is set up, and fills in their values itself; BufferItemServer asks for the executing
 * and the active trigger, which come back with owner, arguments and row already set. A number
 * without an arm gives null instead of an exception, and the caller decides what that means: a
 * missing effect is logged and skipped, a missing trigger is simply not started. No state is kept
 * between calls.
 */
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>Turns the numbers of a row of Buff_Data into effects and triggers.</summary>
public static class BufferCommon
{
    /// <summary>
    /// Has to equal the id of the row in Buff_Data. If that row were renumbered, IsChangeBuffer
    /// would answer false for it, without any error.
    /// </summary>
    const int ItemChangeBuff = 60801001;

    /// <summary>The buff whose swapped items turn back when they are dropped.</summary>
    public static bool IsChangeBuffer(int bufferId) => bufferId == ItemChangeBuff;

    /// <summary>Null for a number that is no kind.</summary>
    public static BufferEffectBase? createEffectByType(int type) => (BEffectType)type switch
    {
        BEffectType.test => new BufferEffectTest(),
        BEffectType.hpChange => new BufferHpChange(),
        BEffectType.damageChange => new BufferDamageChange(),
        BEffectType.preciseChange => new BufferPreciseChange(),
        BEffectType.hp2strike => new BufferHp2Strike(),
        BEffectType.boomDisChange => new BufferBoomDisChange(),
        BEffectType.reloadSpdChange => new BufferReloadSpdChange(),
        BEffectType.epChange => new BufferEpChange(),
        BEffectType.singleChange => new BufferSingleChange(),
        BEffectType.mvSpdChange => new BufferMoveSpdChange(),
        BEffectType.changeRecoilNoScope => new BufferChangeRecoilNoScope(),
        BEffectType.changePosionAreaDamage => new BufferchangePosionAreaDamage(),
        BEffectType.giveBuffer => new BufferGiveBuffer(),
        BEffectType.curseUnableUseCure => new BufferCurseUnableUseCure(),
        BEffectType.changeUseItemTime => new BufferChangeUseItemTime(),
        BEffectType.changeVehicleSpeed => new BufferChangeVehicleSpeed(),
        BEffectType.changeBulletDamage => new BufferChangeBulletDamage(),
        BEffectType.changeArmorDurability => new BufferChangeArmorDurability(),
        BEffectType.changePartDamage => new BufferChangePartDamage(),
        BEffectType.changeExtraHealth => new BufferChangeExtraHealth(),
        BEffectType.changeFirstDamage => new BufferChangeFirstDamage(),
        BEffectType.changeRescueHp => new BufferChangeRescueHp(),
        BEffectType.callShield => new BufferCallShield(),
        BEffectType.getBagItem => new BufferGetItemToBag(),
        BEffectType.teleportForward => new BufferTeleportForward(),
        BEffectType.giveBufferBySlice => new BufferGiveBufferBySlice(),
        BEffectType.effectHalo => new BufferEffectHalo(),
        BEffectType.hideSelf => new BufferHideSelf(),
        BEffectType.unuseWeapon => new BufferUnuseWeapon(),
        BEffectType.dropItems => new BufferDropOtherItems(),
        BEffectType.addWeaponClip => new BufferAddWeaponClip(),
        BEffectType.addBagCapacity => new BufferAddBagCapacity(),
        BEffectType.replaceBuffer => new BufferReplaceBuffer(),
        BEffectType.explosiveMaster => new BufferExplosiveMaster(),
        BEffectType.perspective => new BufferPerspectiveItem(),
        BEffectType.scoutBird => new BufferScoutBird(),
        BEffectType.activeSkillCD => new BufferChangeSkillCD(),
        BEffectType.baffleControl => new BufferBaffleControl(),
        BEffectType.baffleFire => new BufferBaffleFire(),
        BEffectType.baffleAct => new BufferBaffleAct(),
        BEffectType.hitMoveSpdChange => new BufferHitOrBeHitMoveSpdChange(),
        _ => null,
    };

    /// <summary>Null for <see cref="BEffectTriggerType.forever"/>, which needs none, and for a number that is no kind.</summary>
    /// <param name="canItem">The buff's row for its active trigger; null for the one that executes it.</param>
    public static BufferTriggerBase? createTrigger(int type, uint netId, string[] args, Configs.Buff_DataItem? canItem)
    {
        // The cast checks nothing, so any int gets as far as the switch, whose default arm answers
        // null. From the result alone, a caller cannot tell forever from an unknown number; that
        // is why BufferItemServer compares the number of the row itself where the difference
        // matters.
        if (NewTrigger((BEffectTriggerType)type) is not { } trigger) return null;
        // The events of BufferManager tell of every character, so a trigger needs this id to pick
        // out its own. It is set here because BufferItemServer.Start calls OnCreate on the trigger
        // right after it gets it.
        trigger.ownerNetId = netId;
        trigger.triggerArgs = args;
        // BufferItemServer passes its row only with ActiveType and null with TriggerType, so this
        // field also tells a trigger which of the two roles it has.
        trigger.configsItem = canItem;
        return trigger;
    }

    /// <summary>
    /// Each call makes a new trigger, because it carries the owner, the arguments and later the
    /// callbacks of one buff; if two buffs shared one, the second would overwrite the first. A
    /// member added to BEffectTriggerType gives null until it gets an arm here.
    /// </summary>
    static BufferTriggerBase? NewTrigger(BEffectTriggerType type) => type switch
    {
        BEffectTriggerType.onUse => new BtOnUse(),
        BEffectTriggerType.shootHit => new BtShootHit(),
        BEffectTriggerType.changWeapon => new BtChangeWeapon(),
        BEffectTriggerType.onOpenScope => new BtOpenScope(),
        BEffectTriggerType.changeWeaponNoScope => new BtChangeWeaponNoScope(),
        BEffectTriggerType.onReload => new BtOnReload(),
        BEffectTriggerType.onPoisonArea => new BtOnPoisonArea(),
        BEffectTriggerType.onSneakMove => new BtOnSneakMove(),
        BEffectTriggerType.onSprint => new BtOnSprint(),
        BEffectTriggerType.onHitOrBeHit => new BtOnHitOrBeHit(),
        BEffectTriggerType.onBeHit => new BtOnBeHit(),
        BEffectTriggerType.onRescue => new BtOnRescue(),
        BEffectTriggerType.onCauseBomb => new BtOnCauseBomb(),
        BEffectTriggerType.onUseVehicle => new BtOnUseVehicle(),
        BEffectTriggerType.onUseItem => new BtOnUseItem(),
        BEffectTriggerType.onBeHurt => new BtOnBeHurt(),
        BEffectTriggerType.onArmorDamage => new BtOnArmorDamage(),
        BEffectTriggerType.onHaveExtraHealth => new BtOnHaveExtraHealth(),
        BEffectTriggerType.onHealthChange => new BtOnHealthChange(),
        BEffectTriggerType.onUseAssignWeaponAndNoAimAndMove => new BtOnUseAssignWeaponAndNoAimAndMove(),
        BEffectTriggerType.onKill => new BtOnKill(),
        BEffectTriggerType.onSprintFiveSecond => new BtOnSprintFiveSecond(),
        BEffectTriggerType.onBrokeJar => new BtBrokeJar(),
        BEffectTriggerType.onSky => new BtOnSky(),
        BEffectTriggerType.onBeAddBuffer => new BtBeAddBuffer(),
        BEffectTriggerType.onGetItem => new BtOnItemPicked(),
        BEffectTriggerType.onRescueState => new BtOnRescueState(),
        BEffectTriggerType.onBreatheAddHP => new BtBreatheAddHP(),
        _ => null,
    };
}
