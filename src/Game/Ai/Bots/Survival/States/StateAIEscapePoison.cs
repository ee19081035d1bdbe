/*
 * Gives the tree both circles on entry and again about every 1.5 seconds, so that the bot keeps up
 * as they move. A hit on the way only sets the tree's jump trigger. The machine leaves this state
 * when the poison no longer reaches the bot, or for something more pressing.
 */
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Ai;

/// <summary>The bot runs for the circle, and follows it as it moves.</summary>
public sealed class StateAIEscapePoison(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/EscapePoison.asset")
{
    public const string VARIABLE_POISON_OUTER_CENTER = "PoisonOuterCenter";
    public const string VARIABLE_POISON_OUTER_RADIUS = "PoisonOuterRadius";
    public const string VARIABLE_POISON_INNER_CENTER = "PoisonInnerCenter";
    public const string VARIABLE_POISON_INNER_RADIUS = "PoisonInnerRadius";
    public const string VARIABLE_DOUBLE_JUMP_TRIGGER = "DoubleJumpTrigger";

    const float updateInterval = 1.5f;

    float restTime;

    public override void OnEnter()
    {
        base.OnEnter();
        PassCircles();
    }

    public override void OnFixedUpdate()
    {
        // With a fixed step of 0.02 seconds, the circles are passed again after about 75 steps.
        restTime -= Time.FixedDelta;
        if (restTime <= 0) PassCircles();
    }

    public override void OnHit() => behaviorTree.SetVariable(VARIABLE_DOUBLE_JUMP_TRIGGER, true);

    void PassCircles()
    {
        // Set before the check, so that a missing circle is also looked for again only after the
        // interval, while the tree keeps its earlier values.
        restTime = updateInterval;
        if (BattleHelper.GetNetManager<PoisonCircle>() is not { } circle) return;
        behaviorTree.SetVariable(VARIABLE_POISON_INNER_CENTER, circle.InnerCenter);
        behaviorTree.SetVariable(VARIABLE_POISON_INNER_RADIUS, circle.InnerRadius);
        behaviorTree.SetVariable(VARIABLE_POISON_OUTER_CENTER, circle.OuterCenter);
        behaviorTree.SetVariable(VARIABLE_POISON_OUTER_RADIUS, circle.OuterRadius);
    }
}
