using Tavrin.App;

namespace Tavrin.Character;

/// <summary>What an actor does on a client beyond being a body. Its class depends on whose character it is.</summary>
public abstract class ActorLogicBase(CharacterActor owner)
{
    /// <summary>Called once, when the logic ends.</summary>
    public Action? onDestroy;

    public CharacterActor Owner => owner;

    /// <summary>What is added here ends with the logic.</summary>
    protected Subscriptions Listeners { get; } = new();

    public virtual void OnCreate()
    {
        OnAddEventListener();
        OnAddActorEventListener();
    }

    public virtual void OnUpdate() { }

    public virtual void OnDestroy()
    {
        Listeners.Clear();
        onDestroy?.Invoke();
        onDestroy = null;
    }

    /// <summary>For events of the whole game.</summary>
    protected virtual void OnAddEventListener() { }

    /// <summary>For events on the actor.</summary>
    protected virtual void OnAddActorEventListener() { }
}
