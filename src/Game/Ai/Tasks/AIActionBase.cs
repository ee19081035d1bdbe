using Tavrin.Character;
using Tavrin.Engine;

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
