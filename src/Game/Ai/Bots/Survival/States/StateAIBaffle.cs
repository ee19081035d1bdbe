/*
 * Runs the baffle tree with the weapon's seconds between shots until the machine finds the bot no
 * longer baffled, then stands it up.
 */
using Tavrin.Character;
using static Tavrin.Ai.AIStateMachine;

namespace Tavrin.Ai;

/// <summary>A buff has confused the bot.</summary>
public sealed class StateAIBaffle(CharacterActor actor, SurvivalAIController controller)
    : StateAITree(actor, controller, "Assets/GameAssets/Config/AIBehavior/Baffle.asset")
{
    public const string VARIABLE_FIRE_INTERVAL = "FireInterval";

    public override void OnEnter()
    {
        base.OnEnter();
        Pass(VARIABLE_FIRE_INTERVAL, PARAMETERS_FIRE_RATE);
    }

    public override void OnExit()
    {
        base.OnExit();
        // The "or" belongs to the pattern, so authority is required for both poses.
        if (actor.HasAuthority && actor.PoseState is eActorState.Squat or eActorState.Prone) actor.ChangePoseState(eActorState.Stand);
    }
}
