/*
 * Builds one animal's states and the conditions between them from its patrol settings. Death leads
 * out of each living state, and damage leads from idle and patrol into escape. Damage arrives by
 * an event, registered from OnEnter to OnExit, and waits in a flag that the hurt condition reads.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>An animal stands about and strolls, bolts when it is hurt, and dies.</summary>
public sealed class AnimalStateMachine : StateMachine
{
    readonly Animal animal;
    readonly StateEscape? escape;
    bool onDamagedTrigger;

    public AnimalStateMachine(Animal animal) : base(nameof(AnimalStateMachine))
    {
        this.animal = animal;
        var dead = new ConditionFunc(() => animal.died);
        var hurt = new ConditionFunc(() => onDamagedTrigger, () => onDamagedTrigger = false);

        var idle = AddState(new StateIdle(animal));
        var died = AddState(new StateDied(animal));
        AddTransition(idle, died, dead);
        // Without a circle to roam it can only stand and die, and escape stays null.
        if (animal.PatrolRadius <= 0) return;

        escape = AddState(new StateEscape(animal));
        AddTransition(idle, escape, hurt);
        AddTransition(escape, died, dead);
        AddTransition(escape, idle, new ConditionFunc(() => escape.Finished));
        if (animal.PatrolWeight <= 0) return;

        var patrol = AddState(new StatePatrol(animal));
        AddTransition(idle, patrol, new ConditionFunc(() => idle.Finished && !DrawsRest()));
        AddTransition(patrol, died, dead);
        AddTransition(patrol, escape, hurt);
        AddTransition(patrol, idle, new ConditionFunc(() => patrol.Finished && DrawsRest()));
    }

    /// <summary>The values of the animator's parameter of this name.</summary>
    public enum MoveState
    {
        Idle = 0,
        Walk = 1,
        Run = 2,
    }

    public override void OnEnter()
    {
        base.OnEnter();
        EventCenter.targetRegister(animal, Events.CLIENT_ON_ENTITY_DAMAGED, OnDamaged);
    }

    public override void OnExit()
    {
        base.OnExit();
        EventCenter.targetUnregister(animal, Events.CLIENT_ON_ENTITY_DAMAGED, OnDamaged);
    }

    /// <summary>
    /// With IdleWeight 1 and PatrolWeight 3, a draw between 0 and 4 falls below 1 a quarter of the
    /// time.
    /// </summary>
    bool DrawsRest() => Randoms.Range(0f, animal.IdleWeight + animal.PatrolWeight) < animal.IdleWeight;

    void OnDamaged()
    {
        // A hit during escape adds to the sum that can change its target. The flag stays unset, so
        // that hit does not start another escape from idle.
        if (escape != null && currentState == escape) escape.OnDamaged(animal.LastClientDamageData.ResultDamageVal);
        else onDamagedTrigger = true;
    }
}
