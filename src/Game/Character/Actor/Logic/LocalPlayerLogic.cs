/*
 * Links game-wide events with those of one character for as long as this logic lives. OnCreate in
 * the base class calls the two overrides that register the links: PassIn hears a global event and
 * fires another at Owner, PassOut hears an event on Owner and fires another globally. The links
 * sit in Listeners, which OnDestroy clears. The poison handlers of PlayerLogic are overridden too,
 * so that here damage starts the effect and the end of the poisoning stops it.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;

namespace Tavrin.Character;

/// <summary>The relay between the screens and the local player's character: the bag's wishes go in, his news come out.</summary>
public sealed class LocalPlayerLogic(CharacterActor owner) : PlayerLogic(owner)
{
    const int PoisonFlashMilliseconds = 1000;

    protected override void OnAddEventListener()
    {
        base.OnAddEventListener();
        // The compiler checks only that both events carry the same types in the same order, so two
        // wrongly paired events of one shape still build.
        PassIn(Events.BAG_ABANDON_CLOTHES_ITEM, Events.ACTION_ABANDON_CLOTHES_ITEM);
        PassIn(Events.BAG_ABANDON_ITEM, Events.ACTION_ABANDON_ITEM);
        PassIn(Events.BAG_CHANGE_CLOTHES_PROJECT, Events.ACTION_CHANGE_CLOTHES_PROJECT);
        PassIn(Events.BAG_DIS_TAKE_ITEM, Events.ACTION_TAKE_OFF_ITEM);
        PassIn(Events.BAG_DIS_TAKE_SPECIAL, Events.ACTION_TAKE_OFF_SPECIAL_ITEM);
        PassIn(Events.BAG_DROP_EQUIPMENT, Events.ACTION_DROP_EQUIPMENT);
        PassIn(Events.BAG_MELEE_WEAPON_TAKE, Events.ACTION_TAKE_MELEE_WEAPON);
        PassIn(Events.BAG_PICK_UP_CLOTHES_ITEM, Events.ACTION_PICK_UP_CLOTHES_ITEM);
        PassIn(Events.BAG_PICK_UP_ITEM, Events.ACTION_PICK_UP_ITEM);
        PassIn(Events.BAG_SELECT_GRENADE, Events.ACTION_SELECT_GRENADE);
        PassIn(Events.BAG_TAKE_ITEM, Events.ACTION_TAKE_ON_ITEM);
        PassIn(Events.BAG_TAKE_SPECIAL, Events.ACTION_TAKE_ON_SPECIAL_ITEM);
        PassIn(Events.BAG_USE_ITEM, Events.ACTION_USE_ITEM);
        PassIn(Events.BAG_WEAPON_TAKE, Events.ACTION_TAKE_ON_WEAPON);
    }

    protected override void OnAddActorEventListener()
    {
        // Without the base call the poison and death handlers of PlayerLogic would not be
        // registered.
        base.OnAddActorEventListener();
        PassOut(Events.ON_CLOTHES_PROJECT_CHANGED, Events.BAG_CLOTHES_ITEM_PROJECT_UPDATE);
        PassOut(Events.ON_CLOTHES_ITEM_CHANGED, Events.BAG_CLOTHES_ITEM_UPDATE);
        PassOut(Events.ON_CLOTHES_USE_INDEX_CHANGED, Events.BAG_CLOTHES_USE_INDEX_UPDATE);
        PassOut(Events.ON_ADD_BUFFER, Events.BUFFER_LOCAL_PLAYER_ADD_BUFFER);
        PassOut(Events.ON_REMOVE_BUFFER, Events.BUFFER_LOCAL_PLAYER_REMOVE_BUFFER);
        PassOut(Events.ON_ACTIVE_BUFFER, Events.BUFFER_LOCAL_PLAYER_ACTIVE_BUFFER);
        PassOut(Events.ON_DEACTIVE_BUFFER, Events.BUFFEBUFFER_LOCAL_PLAYER_DE_ACTIVE_BUFFERR_LOCAL_PLAYER_ACTIVE_BUFFER);
        PassOut(Events.ON_HEALTH_CHANGED, Events.CLIENT_HP_CHANGE_EVENT);
        PassOut(Events.ON_KILL_NUM_CHANGED, Events.CLIENT_KILL_NUM_CHANGE);
        PassOut(Events.ON_POSE_STATE_CHANGED, Events.MSG_ACTION_CHANGE_POSE);
        PassOut(Events.ACTION_CHARGE, Events.MSG_ACTION_CHARGE_STATE);
    }

    /// <summary>The player sees the poison on himself only once it hurts.</summary>
    protected override void OnPoisonStateChanged(bool poisoning)
    {
        // Only false goes on to the base class, which can then end an effect that damage began.
        if (!poisoning) base.OnPoisonStateChanged(poisoning);
    }

    protected override void OnPoisonDamage()
    {
        // The base call leaves a running effect alone, while the flash below plays anew at each
        // damage event.
        base.OnPoisonDamage();
        BattleEffectManager.PlayBattleEffect(BATTLE_EFFECT.FX_GHOST3, Vector3.Zero, PoisonFlashMilliseconds);
    }

    /// <summary>
    /// The type arguments of the events pick the overload, and the values are handed on unchanged
    /// and in order.
    /// </summary>
    void PassIn<T1>(EventName<T1> wish, EventName<T1> action) =>
        Listeners.Add(wish, a => EventCenter.targetFire(Owner, action, a));

    void PassIn<T1, T2>(EventName<T1, T2> wish, EventName<T1, T2> action) =>
        Listeners.Add(wish, (a, b) => EventCenter.targetFire(Owner, action, a, b));

    void PassIn<T1, T2, T3>(EventName<T1, T2, T3> wish, EventName<T1, T2, T3> action) =>
        Listeners.Add(wish, (a, b, c) => EventCenter.targetFire(Owner, action, a, b, c));

    void PassIn<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> wish, EventName<T1, T2, T3, T4> action) =>
        Listeners.Add(wish, (a, b, c, d) => EventCenter.targetFire(Owner, action, a, b, c, d));

    /// <summary>
    /// These overloads carry at most two values, so news with three would need another one.
    /// </summary>
    void PassOut(EventName news, EventName notice) => Listeners.Add(Owner, news, () => EventCenter.fire(notice));

    void PassOut<T1>(EventName<T1> news, EventName<T1> notice) => Listeners.Add(Owner, news, a => EventCenter.fire(notice, a));

    void PassOut<T1, T2>(EventName<T1, T2> news, EventName<T1, T2> notice) => Listeners.Add(Owner, news, (a, b) => EventCenter.fire(notice, a, b));
}
