using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class SharedActor() : SharedVariable<CharacterActor?>(null)
{
    /// <summary>Null also for a character that has left this client.</summary>
    public CharacterActor? Present => Value.IsAlive() ? Value : null;
}
