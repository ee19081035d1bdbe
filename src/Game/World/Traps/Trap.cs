using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Something laid out for others to step on.</summary>
public partial class Trap : NetWorkBehaviourBase
{
    /// <summary>It is armed.</summary>
    [Synced(nameof(OnTrapReady))] public partial bool beAllSet { get; set; }

    /// <summary>Whether it lets a character pass.</summary>
    public virtual bool UnableTriggerTrap(CharacterActor actor) => false;

    public virtual void SetReady() => beAllSet = true;

    /// <summary>A player has laid it at his feet.</summary>
    public virtual void OnPlace(CharacterActor actor) { }

    /// <summary>Spares a character until he has moved away.</summary>
    public virtual void OnReadyProtect(CharacterActor actor) { }

    protected virtual void OnTrapClientReady() { }

    void OnTrapReady(bool old, bool now)
    {
        if (now) OnTrapClientReady();
    }
}
