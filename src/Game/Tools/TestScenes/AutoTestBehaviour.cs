using Tavrin.Character;

namespace Tavrin.Tools;

// Shell: does nothing.
/// <summary>Plays the local character by itself.</summary>
public sealed class AutoTestBehaviour : IActorBehaviour
{
    public void update(CharaController controller, CharacterActor actor) { }
}
