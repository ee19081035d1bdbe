using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>What a Survival bot is about. It follows the battle's phase; in the battle itself an inner machine decides.</summary>
public sealed class AIStateMachine : StateMachine
{
    /// <summary>A hit is remembered for so many seconds.</summary>
    public const float ATTACKED_INTERVAL = 5;

    public const string PARAMETERS_FIRE_INTERVAL = "FireInterval";
    /// <summary>The weapon's seconds between two shots.</summary>
    public const string PARAMETERS_FIRE_RATE = "FireRate";
    public const string PARAMETERS_INTERVAL_MIN = "IntervalMin";
    public const string PARAMETERS_INTERVAL_MAX = "IntervalMax";
    public const string PARAMETERS_HIT_MAX = "HitMax";
    public const string PARAMETERS_HIT_RATE = "HitRate";
    public const string PARAMETERS_HIT_THRESHOLD = "HitThreshold";
    public const string PARAMETERS_ATTACK_RANGE = "AttackRange";
    public const string PARAMETERS_DOUBLE_JUMP_RATE = "DoubleJumpRate";
    public const string PARAMETERS_ESCAPE_DISTANCE = "EscapeDistance";
    public const string PARAMETERS_ESCAPE_RATE = "EscapeRate";
    public const string PARAMETERS_ESCAPE_DIRECTION = "EscapeDirection";
    public const string PARAMETERS_ESCAPE_END = "EscapeEnd";
    public const string PARAMETERS_PATROL_RATE_FIRE = "PatrolFireRate";
    public const string PARAMETERS_PATROL_RATE_IDLE = "IdleRate";
    public const string PARAMETERS_PATROL_RATE_MOVE_TARGET = "MoveToTargetRate";
    public const string PARAMETERS_PATROL_RATE_MOVE_RANDOM = "MoveRandomRate";

    /// <summary>How often a bot looks around. It is also its time to react.</summary>
    const float LookSeconds = 1;
    /// <summary>The same for enemies at its side, whom it would run past.</summary>
    const float CloseLookSeconds = 0.3f;
    const float SilentSeconds = 1.5f;

    readonly CharacterActor actor;
    readonly SurvivalAIController controller;
    readonly StateMachine battle = new("AIBattle");
    /// <summary>The last roll said: flee.</summary>
    bool attackedEscape;
    bool attacked;
    double attackedTime;

    public AIStateMachine(CharacterActor actor, SurvivalAIController controller) : base(nameof(AIStateMachine))
    {
        this.actor = actor;
        this.controller = controller;
        var idle = AddState(new StateAIIdle(actor, controller));
        var born = AddState(new StateAIBorn(actor, controller));
        AddState(battle);
        var inBattle = new ConditionGameState(eGameState.GameStateBattle);
        var beforeBattle = new ConditionUnion(new ConditionGameState(eGameState.GameStatePreBattle), new ConditionGameState(eGameState.Undefined));
        AddTransition(idle, born, beforeBattle);
        AddTransition(idle, battle, inBattle);
        AddTransition(born, idle, inBattle);
        AddTransition(battle, idle, Not(inBattle));
        BuildBattle();
    }

    /// <summary>The bot was hit in the last seconds, and has not fled from it yet.</summary>
    public bool Attacked
    {
        get => attacked &= Time.Now - attackedTime <= ATTACKED_INTERVAL;
        set
        {
            attacked = value;
            if (value) attackedTime = Time.Now;
        }
    }

    /// <summary>The state that acts: in battle, that of the inner machine.</summary>
    public StateAIBase? ActingState => (currentState == battle ? battle.currentState : currentState) as StateAIBase;

    CharaController? Rig => actor.playerController;

    /// <summary>Who has just reloaded, or fled, fires before he flees. Else he would seem to forget that he has a gun.</summary>
    bool OwesShot => controller.WeaponInHand is { IsGun: true } && Time.Now - actor.Core.SyncNetComp.LastShotTime > SilentSeconds;

    public override void OnEnter()
    {
        base.OnEnter();
        actor.onHit += OnHit;
    }

    public override void OnExit()
    {
        base.OnExit();
        actor.onHit -= OnHit;
        // At once, or a machine that is built in this frame would take the doomed one.
        actor.Get<BehaviourTree>()?.DestroyNow();
    }

    public void OnHit(Vector3 sourcePos)
    {
        if (!Attacked) attackedEscape = RandomExtention.RandomPercent((int)GetFloat(PARAMETERS_ESCAPE_RATE));
        Attacked = true;
        SetVector3(PARAMETERS_ESCAPE_DIRECTION, Maths.Normalize(actor.Transform.Position - sourcePos));
        ActingState?.OnHit();
    }

    static ConditionNot Not(ICondition condition) => new(condition);

    void BuildBattle()
    {
        var patrol = battle.AddState(new StateAIPatrol(actor, controller));
        var escapePoison = battle.AddState(new StateAIEscapePoison(actor, controller));
        var attack = battle.AddState(new StateAIAttack(actor, controller));
        var escape = battle.AddState(new StateAIEscape(actor, controller));
        var treatment = battle.AddState(new StateAITreatment(actor, controller));
        var baffle = battle.AddState(new StateAIBaffle(actor, controller));

        var poisoned = new ConditionInterval(LookSeconds, new ConditionPoisoning(actor, outer: true));
        var targetInSight = new ConditionInterval(LookSeconds, new ConditionWithinSight(controller));
        var enemyClose = new ConditionInterval(CloseLookSeconds, new ConditionFunc(() => controller.SearchTarget(controller.IsClose) != null));
        var enemyUrgent = new ConditionInterval(CloseLookSeconds, new ConditionFunc(() => controller.SearchTarget(controller.IsUrgent) != null));
        // It has turned on him, and the hit it fled from must not make it flee again at once.
        var enemyInWay = new ConditionInterval(CloseLookSeconds, new ConditionFunc(() => controller.SearchTarget(IsInWay) != null, () => attackedEscape = false));
        var targetAlive = new ConditionFunc(() => controller.AttackTarget.IsAlive() && !controller.AttackTarget.Over);
        var targetInRange = new ConditionInterval(LookSeconds, new ConditionFunc(IsTargetInRange));
        var hitRecently = new ConditionInterval(LookSeconds, new ConditionFunc(() => Attacked, () => attacked = false));
        var fleeRoll = new ConditionFunc(() => attackedEscape && !OwesShot);
        var hurt = new ConditionFunc(() => treatment.IsNeeded);
        var hasMedicine = new ConditionFunc(() => StateAITreatment.FindMedicine(actor) != null);
        var takingMedicine = new ConditionFunc(() => treatment.IsTaking);
        var baffled = new ConditionFunc(IsBaffled, BeginBaffle);
        var baffleOver = Not(new ConditionFunc(IsBaffled, () => Rig?.isBaffleActing = false));
        var escapeEnd = new ConditionFunc(() => battle.GetBool(PARAMETERS_ESCAPE_END));

        battle.AddTransition(patrol, attack, targetInSight);
        battle.AddTransition(patrol, escape, hitRecently, Not(targetInSight));
        battle.AddTransition(patrol, escapePoison, poisoned);
        battle.AddTransition(patrol, treatment, hurt, hasMedicine);
        battle.AddTransition(patrol, baffle, baffled);

        battle.AddTransition(attack, patrol, Not(targetAlive));
        battle.AddTransition(attack, escapePoison, poisoned, Not(targetInRange));
        battle.AddTransition(attack, escape, hitRecently, fleeRoll);
        battle.AddTransition(attack, baffle, baffled);

        battle.AddTransition(treatment, escape, hitRecently, Not(targetInSight));
        // Without the wait, a hurt bot in the poison would change between the two states in every frame, and neither heal nor run.
        battle.AddTransition(treatment, escapePoison, poisoned, Not(takingMedicine));
        battle.AddTransition(treatment, patrol, Not(hurt));
        battle.AddTransition(treatment, patrol, Not(hasMedicine));
        battle.AddTransition(treatment, baffle, baffled);

        battle.AddTransition(escape, escapePoison, poisoned);
        battle.AddTransition(escape, patrol, escapeEnd);
        battle.AddTransition(escape, baffle, baffled);

        battle.AddTransition(escapePoison, patrol, Not(poisoned));
        battle.AddTransition(escapePoison, treatment, hurt, hasMedicine);
        battle.AddTransition(escapePoison, baffle, baffled);

        battle.AddTransition(baffle, patrol, baffleOver);

        // Neither wounds nor poison let it stand or run beside an enemy as if he were not there.
        battle.AddTransition(patrol, attack, enemyUrgent);
        battle.AddTransition(treatment, attack, enemyUrgent);
        battle.AddTransition(escapePoison, attack, enemyClose);
        battle.AddTransition(escape, attack, enemyInWay);
    }

    bool IsTargetInRange() => controller.AttackTarget.IsAlive() && controller.MetresTo(controller.AttackTarget) < controller.GetAttackRange();

    /// <summary>He is close, and not the one it flees from.</summary>
    bool IsInWay(CharacterActor other) =>
        controller.IsClose(other) && Vector3.Dot(other.Transform.Position - actor.Transform.Position, GetVector3(PARAMETERS_ESCAPE_DIRECTION)) > 0;

    bool IsBaffled() => Rig is { } rig && (rig.isBaffleControl || rig.isBaffleFire || rig.hasBaffleAct);

    void BeginBaffle()
    {
        Rig?.hasBaffleAct = false;
        Rig?.isBaffleActing = true;
    }
}
