using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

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
