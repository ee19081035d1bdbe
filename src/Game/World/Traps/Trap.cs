using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.World;

// Shell: is never armed.
/// <summary>Something laid out for others to step on.</summary>
public partial class Trap : NetWorkBehaviourBase
{
    /// <summary>Spares a character until he has moved away.</summary>
    public virtual void OnReadyProtect(CharacterActor actor) { }

    public virtual void SetReady() { }

    /// <summary>A player has laid it at his feet.</summary>
    public virtual void OnPlace(CharacterActor actor) { }
}
