/*
 * Runs the escape tree once, away from the last hit, and turns the tree's end into a flag that
 * sends the machine back to patrol.
 */
using System.Numerics;
using Tavrin.Character;
using static Tavrin.Ai.AIStateMachine;

namespace Tavrin.Ai;

/// <summary>The bot runs from a hit, once.</summary>
public sealed class StateAIEscape(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Escape.asset", repeats: false)
{
    public const string VARIABLE_ESCAPEDIR = "EscapeDir";
    public const string VARIABLE_DOUBLE_JUMP_RATE = "DoubleJumpRate";
    public const string VARIABLE_ESCAPE_DISTANCE = "EscapeDistance";

    const float UsualMetres = 10;

    public override void OnEnter()
    {
        base.OnEnter();
        // The component is shared with the bot's other tree states, so OnExit must unsubscribe, or
        // the end of another tree would set the flag.
        behaviorTree.Ended += OnTreeEnded;
        // Left true by the last escape, it would end this one at once.
        parameters.SetBool(PARAMETERS_ESCAPE_END, false);
        behaviorTree.SetVariable(VARIABLE_ESCAPEDIR, parameters.GetVector3(PARAMETERS_ESCAPE_DIRECTION, Vector3.UnitZ));
        Pass(VARIABLE_DOUBLE_JUMP_RATE, PARAMETERS_DOUBLE_JUMP_RATE);
        Pass(VARIABLE_ESCAPE_DISTANCE, PARAMETERS_ESCAPE_DISTANCE, UsualMetres);
    }

    public override void OnExit()
    {
        base.OnExit();
        behaviorTree.Ended -= OnTreeEnded;
    }

    void OnTreeEnded() => parameters.SetBool(PARAMETERS_ESCAPE_END, true);
}
