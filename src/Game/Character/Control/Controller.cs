using Tavrin.App;

namespace Tavrin.Character;

/// <summary>Something that drives an actor and hangs on it meanwhile.</summary>
public abstract class Controller : CompBase
{
    public CharacterActor? curAttachedActor { get; protected set; }

    /// <inheritdoc cref="curAttachedActor"/>
    public CharacterActor? Agent => curAttachedActor;

    public virtual void AttachToActor(CharacterActor actor)
    {
        curAttachedActor = actor;
        actor.OnAttach(Transform);
    }

    public virtual void DetachFromActor()
    {
        if (curAttachedActor == null) return;
        curAttachedActor = null;
        Transform.SetParent(null);
    }
}
