/*
 * Turns the four patrol weights into rising bounds for the tree on entry. Their order here is
 * idle, fire, move to target, move at random, and each bound includes the weights before it.
 */
using Tavrin.Character;
using static Tavrin.Ai.AIStateMachine;

namespace Tavrin.Ai;

/// <summary>The bot has no enemy. Its tree gets the running sums of four weights, and draws what to do.</summary>
public sealed class StateAIPatrol(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Patrol.asset")
{
    public const string VARIABLE_RATE_IDLE = "IdleRate";
    /// <summary>
    /// Here a patrol weight, although the machine uses the same text for the weapon's seconds
    /// between shots.
    /// </summary>
    public const string VARIABLE_RATE_FIRE = "FireRate";
    public const string VARIABLE_RATE_MOVE_TARGET = "MoveToTargetRate";
    public const string VARIABLE_RATE_MOVE_RANDOM = "MoveRandomRate";

    public override void OnEnter()
    {
        base.OnEnter();
        var sum = 0f;
        // Weights of 10, 20, 30 and 40 become 10, 30, 60 and 100; a weight of 0 repeats the bound
        // before it.
        behaviorTree.SetVariable(VARIABLE_RATE_IDLE, sum += parameters.GetFloat(PARAMETERS_PATROL_RATE_IDLE));
        behaviorTree.SetVariable(VARIABLE_RATE_FIRE, sum += parameters.GetFloat(PARAMETERS_PATROL_RATE_FIRE));
        behaviorTree.SetVariable(VARIABLE_RATE_MOVE_TARGET, sum += parameters.GetFloat(PARAMETERS_PATROL_RATE_MOVE_TARGET));
        behaviorTree.SetVariable(VARIABLE_RATE_MOVE_RANDOM, sum + parameters.GetFloat(PARAMETERS_PATROL_RATE_MOVE_RANDOM));
    }
}
