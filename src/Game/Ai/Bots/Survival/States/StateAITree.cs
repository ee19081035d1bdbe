using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>A state that runs a behaviour tree. All states of a bot share one component.</summary>
public abstract class StateAITree(CharacterActor actor, SurvivalAIController controller, string treePath, bool repeats = true) : StateAIBase(actor, controller)
{
    protected BehaviourTree behaviorTree = null!;

    public override void OnEnter()
    {
        behaviorTree = actor.SceneObject.GetOrAdd<BehaviourTree>();
        behaviorTree.StartWhenEnabled = true;
        behaviorTree.RestartWhenComplete = repeats;
        behaviorTree.ExternalBehavior = ResHelper.LoadExternalBehavior(treePath);
        behaviorTree.Enabled = false;
        behaviorTree.Enabled = true;
    }

    public override void OnExit()
    {
        behaviorTree.StartWhenEnabled = false;
        behaviorTree.Enabled = false;
        behaviorTree.ExternalBehavior = null;
    }

    /// <summary>Gives the tree a number of the machine.</summary>
    protected void Pass(string variable, string parameter, float defaultValue = 0) => behaviorTree.SetVariable(variable, parameters.GetFloat(parameter, defaultValue));
}
