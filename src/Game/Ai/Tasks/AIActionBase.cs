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

/// <summary>A task that acts through the bot on whose object the tree runs.</summary>
public abstract class AIActionBase : BehaviourTask
{
    protected CharacterActor actor = null!;
    protected AIController controller = null!;

    protected override void OnStart()
    {
        actor = SceneObject.Get<CharacterActor>()!;
        controller = SceneObject.Get<AIController>()!;
    }
}
