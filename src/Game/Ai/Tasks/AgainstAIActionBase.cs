using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>An action that also needs its tree.</summary>
public abstract class AgainstAIActionBase : AIActionBase
{
    protected BehaviourTree? behaviorTree;

    protected override void OnStart()
    {
        base.OnStart();
        behaviorTree = SceneObject.Get<BehaviourTree>();
    }
}
