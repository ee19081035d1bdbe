/*
 * Picks an enemy, then starts the attack tree and hands it the numbers that the controller wrote
 * into the machine from the bot's row and its weapon. They are copied once, on entry. The tree
 * does the fighting, and the transitions in AIStateMachine end it.
 */
using Tavrin.Character;
using static Tavrin.Ai.AIStateMachine;

namespace Tavrin.Ai;

/// <summary>The bot fights, and hunts an enemy who hides.</summary>
public sealed class StateAIAttack(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Attack.asset")
{
    public const string VARIABLE_FIRE_INTERVAL = "FireInterval";
    public const string VARIABLE_INTERVAL_MAX = "IntervalMax";
    public const string VARIABLE_INTERVAL_MIN = "IntervalMin";
    public const string VARIABLE_HIT_MAX = "HitMax";
    public const string VARIABLE_HIT_RATE = "HitRate";
    public const string VARIABLE_HIT_THRESHOLD = "HitThreshold";
    public const string VARABLE_ATTACK_RANGE = "AttackRange";

    public override void OnEnter()
    {
        // May be null; the machine then leads back to patrol, as there is no living target.
        controller.AttackTarget = controller.SearchTarget();
        base.OnEnter();
        // The tree's interval comes from FireRate, not from the machine's own parameter called
        // FireInterval.
        Pass(VARIABLE_FIRE_INTERVAL, PARAMETERS_FIRE_RATE);
        Pass(VARIABLE_INTERVAL_MIN, PARAMETERS_INTERVAL_MIN);
        Pass(VARIABLE_INTERVAL_MAX, PARAMETERS_INTERVAL_MAX);
        Pass(VARIABLE_HIT_RATE, PARAMETERS_HIT_RATE);
        Pass(VARIABLE_HIT_THRESHOLD, PARAMETERS_HIT_THRESHOLD);
        Pass(VARABLE_ATTACK_RANGE, PARAMETERS_ATTACK_RANGE);
        // Set directly, because Pass reads only floats and this is stored as an int.
        behaviorTree.SetVariable(VARIABLE_HIT_MAX, parameters.GetInt(PARAMETERS_HIT_MAX));
    }
}
