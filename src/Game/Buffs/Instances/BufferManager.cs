/*
 * Stands between the battle-wide events and the triggers of single buffs. onServerAddListener ties
 * each BUFFER_TRIGGER event to a private method, which passes its arguments on, unchanged and in
 * the same order, to one of the C# events that triggers wait on. Nothing is filtered or remembered
 * on the way. onServerRemoveListener ends the ties through the shared listeners.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Net;

namespace Tavrin.Buffs;

/// <summary>Server: routes the events of the battle to the triggers that wait for them. Each trigger hears of every character, and picks out its own.</summary>
public sealed partial class BufferManager : NetBehaviourSingleBase
{
    /// <summary>
    /// Collects the registrations made on the server, so that a single Clear ends them together.
    /// </summary>
    readonly Subscriptions listeners = new();

    /// <summary>
    /// The net ids are plain uints, so a swapped pair would compile and blame the wrong character.
    /// Here the attacker comes first and the victim last. An event is null while nobody waits for
    /// it, hence the null checks in the methods below.
    /// </summary>
    public event EventCallBack<uint, WeaponType, uint>? OnHitOtherTrigger;
    public event EventCallBack<uint, WeaponType>? OnChangeWeaponTrigger;
    public event EventCallBack<uint, WeaponType, bool>? OnOpenScopeTrigger;
    public event EventCallBack<uint, WeaponType, bool>? OnReloadTrigger;
    public event EventCallBack<uint, bool>? OnPosionAreaTrigger;
    public event EventCallBack<uint, bool>? OnSkyTrigger;
    public event EventCallBack<uint, bool>? OnSneakTrigger;
    public event EventCallBack<uint, bool>? OnSprintTrigger;
    public event EventCallBack<uint, WeaponType, uint>? OnHitOrBeHitTrigger;
    public event EventCallBack<uint, WeaponType, uint>? OnBeHitTrigger;
    public event EventCallBack<uint, bool, bool>? OnBeRescueTrigger;
    public event EventCallBack<uint, WeaponType, bool>? OnCauseBombTrigger;
    public event EventCallBack<uint, bool>? OnUseVehicleTrigger;
    public event EventCallBack<uint, BattleItemType, bool, bool>? OnUseItemTrigger;
    /// <summary>
    /// The victim comes first and the attacker last, the reverse of the hit events above.
    /// </summary>
    public event EventCallBack<uint, WeaponType, uint>? OnBeHurtTrigger;
    public event EventCallBack<uint, BattleItemType>? OnArmorDamageTrigger;
    public event EventCallBack<uint, bool>? OnHaveExtraHealthTrigger;
    public event EventCallBack<uint, bool, float>? OnHealthChangeTrigger;
    public event EventCallBack<uint>? OnUseSkillTrigger;
    public event EventCallBack<uint, bool, bool, WeaponType>? OnUseAssignWeaponAndNoAimAndMoveTrigger;
    public event EventCallBack<uint, WeaponType, uint>? OnKillTrigger;
    public event EventCallBack<uint>? OnSprintFiveSecondTrigger;
    public event EventCallBack<uint, uint, int>? OnItemPicked;
    /// <summary>
    /// Names both characters, the rescuer before the rescued, and tells whether the rescue begins.
    /// OnBeRescueTrigger names one character, but also tells whether it succeeded.
    /// </summary>
    public event EventCallBack<uint, uint, bool>? OnRescueTrigger;
    public event EventCallBack<uint, uint, int>? OnBrokeJar;
    public event EventCallBack<uint, int>? OnBeAddBuffer;
    public event EventCallBack<uint>? OnBreatheAddHP;

    public override void onServerAddListener()
    {
        base.onServerAddListener();
        // A new battle event needs a C# event, a method that passes it on and a line here. Without
        // the line everything compiles, but the method is never called and its triggers stay
        // silent.
        listeners.Add(Events.BUFFER_TRIGGER_SHOOT_HIT, triggerShootHit);
        listeners.Add(Events.BUFFER_TRIGGER_CHANGE_WEAPON, triggerChangeWeapon);
        listeners.Add(Events.BUFFER_TRIGGER_OPEN_SCOPE, triggerOpenScope);
        listeners.Add(Events.BUFFER_TRIGGER_ON_RELOAD, triggerOnReload);
        listeners.Add(Events.BUFFER_TRIGGER_ON_POISON_AREA, triggerOnPoisonArea);
        listeners.Add(Events.BUFFER_TRIGGER_ON_SKY, triggerOnSky);
        listeners.Add(Events.BUFFER_TRIGGER_ON_SNEAK, triggerOnSneak);
        listeners.Add(Events.BUFFER_TRIGGER_ON_SPRINT, triggerOnSprint);
        listeners.Add(Events.BUFFER_TRIGGER_ON_HIT_OR_BEHIT, triggerOnHitOrBeHit);
        listeners.Add(Events.BUFFER_TRIGGER_ON_BEHIT, triggerOnBeHit);
        listeners.Add(Events.BUFFER_TRIGGER_ON_BERESCUE, triggerOnBeRescue);
        listeners.Add(Events.BUFFER_TRIGGER_ON_CAUSE_BOMB, triggerOnCauseBomb);
        listeners.Add(Events.BUFFER_TRIGGER_ON_USE_VEHICLE, triggerOnUseVehicle);
        listeners.Add(Events.BUFFER_TRIGGER_ON_USE_ITEM, triggerOnUseItem);
        listeners.Add(Events.BUFFER_TRIGGER_ON_HURT, triggerOnHurt);
        listeners.Add(Events.BUFFER_TRIGGER_ON_ARMOR_DAMAGE, triggerOnArmorDamage);
        listeners.Add(Events.BUFFER_TRIGGER_ON_HAVE_EXTRA_HEALTH, triggerOnHaveExtraHealth);
        listeners.Add(Events.BUFFER_TRIGGER_ON_HEALTH_CHANGE, triggerOnHealthChange);
        listeners.Add(Events.BUFFER_TRIGGER_ON_USE_SKILL, triggerOnUseSkill);
        listeners.Add(Events.BUFFER_TRIGGER_ON_USE_WEAPON_NO_AIM_MOVE, triggerOnUseAssignWeaponAndNoAimAndMove);
        listeners.Add(Events.BUFFER_TRIGGER_ON_KILL, triggerOnKill);
        listeners.Add(Events.BUFFER_TRIGGER_ON_SPRINT_FIVE, triggerOnSprintFiveSecond);
        listeners.Add(Events.BUFFER_TRIGGER_ON_PICKUP_ITEM, triggerOnPickupItem);
        // Not to be confused with BERESCUE above: this one feeds OnRescueTrigger, that one
        // OnBeRescueTrigger.
        listeners.Add(Events.BUFFER_TRIGGER_RESCUE_STATE, triggerOnRescueState);
        listeners.Add(Events.BUFFER_TRIGGER_ON_BROKE_JAR, triggerOnBrokeJar);
        listeners.Add(Events.BUFFER_TRIGGER_ON_BE_ADD_BUFFER, triggerOnBeAddBuffer);
        listeners.Add(Events.BUFFER_TRIGGER_BREATHE_ADD_HP, triggerOnBreatheAddHP);
    }

    public override void onServerRemoveListener()
    {
        base.onServerRemoveListener();
        // Touches only what onServerAddListener registered; the C# events keep their subscribers.
        listeners.Clear();
    }

    /// <summary>
    /// The subscribers run one after another within this call, and a buff that executes may raise
    /// further events before the next one hears of this. Delegates are immutable, so a trigger that
    /// unsubscribes meanwhile can still be called once in this round, and one that subscribes waits
    /// for the next.
    /// </summary>
    void triggerShootHit(uint attacker, WeaponType weapon, uint victim) => OnHitOtherTrigger?.Invoke(attacker, weapon, victim);

    void triggerChangeWeapon(uint netId, WeaponType weapon) => OnChangeWeaponTrigger?.Invoke(netId, weapon);

    void triggerOpenScope(uint netId, WeaponType weapon, bool aims) => OnOpenScopeTrigger?.Invoke(netId, weapon, aims);

    void triggerOnReload(uint netId, WeaponType weapon, bool begins) => OnReloadTrigger?.Invoke(netId, weapon, begins);

    void triggerOnPoisonArea(uint netId, bool inside) => OnPosionAreaTrigger?.Invoke(netId, inside);

    void triggerOnSky(uint netId, bool inSky) => OnSkyTrigger?.Invoke(netId, inSky);

    void triggerOnSneak(uint netId, bool sneaks) => OnSneakTrigger?.Invoke(netId, sneaks);

    void triggerOnSprint(uint netId, bool sprints) => OnSprintTrigger?.Invoke(netId, sprints);

    void triggerOnHitOrBeHit(uint attacker, WeaponType weapon, uint victim) => OnHitOrBeHitTrigger?.Invoke(attacker, weapon, victim);

    /// <summary>
    /// The one who is hit stands last here too, so a trigger finds its owner in the third argument,
    /// not the first.
    /// </summary>
    void triggerOnBeHit(uint attacker, WeaponType weapon, uint victim) => OnBeHitTrigger?.Invoke(attacker, weapon, victim);

    void triggerOnBeRescue(uint netId, bool begins, bool succeeded) => OnBeRescueTrigger?.Invoke(netId, begins, succeeded);

    void triggerOnCauseBomb(uint netId, WeaponType weapon, bool isCar) => OnCauseBombTrigger?.Invoke(netId, weapon, isCar);

    void triggerOnUseVehicle(uint netId, bool rides) => OnUseVehicleTrigger?.Invoke(netId, rides);

    void triggerOnUseItem(uint netId, BattleItemType item, bool inUse, bool ended) => OnUseItemTrigger?.Invoke(netId, item, inUse, ended);

    void triggerOnHurt(uint victim, WeaponType weapon, uint attacker) => OnBeHurtTrigger?.Invoke(victim, weapon, attacker);

    void triggerOnArmorDamage(uint netId, BattleItemType piece) => OnArmorDamageTrigger?.Invoke(netId, piece);

    void triggerOnHaveExtraHealth(uint netId, bool isHealthy) => OnHaveExtraHealthTrigger?.Invoke(netId, isHealthy);

    void triggerOnHealthChange(uint netId, bool isHurt, float share) => OnHealthChangeTrigger?.Invoke(netId, isHurt, share);

    void triggerOnUseSkill(uint netId) => OnUseSkillTrigger?.Invoke(netId);

    /// <summary>
    /// Two flags of the same type side by side: someone who stands still and aims arrives as false,
    /// true.
    /// </summary>
    void triggerOnUseAssignWeaponAndNoAimAndMove(uint netId, bool moves, bool aims, WeaponType weapon) =>
        OnUseAssignWeaponAndNoAimAndMoveTrigger?.Invoke(netId, moves, aims, weapon);

    void triggerOnKill(uint attacker, WeaponType weapon, uint victim) => OnKillTrigger?.Invoke(attacker, weapon, victim);

    void triggerOnSprintFiveSecond(uint netId) => OnSprintFiveSecondTrigger?.Invoke(netId);

    void triggerOnPickupItem(uint netId, uint item, int itemId) => OnItemPicked?.Invoke(netId, item, itemId);

    /// <summary>
    /// Two characters take part, so a trigger has to choose which of the two ids it compares with
    /// its owner.
    /// </summary>
    void triggerOnRescueState(uint rescuer, uint rescued, bool begins) => OnRescueTrigger?.Invoke(rescuer, rescued, begins);

    void triggerOnBrokeJar(uint netId, uint box, int boxId) => OnBrokeJar?.Invoke(netId, box, boxId);

    void triggerOnBeAddBuffer(uint netId, int bufferId) => OnBeAddBuffer?.Invoke(netId, bufferId);

    void triggerOnBreatheAddHP(uint netId) => OnBreatheAddHP?.Invoke(netId);
}
