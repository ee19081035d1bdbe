using Tavrin.Character;

namespace Tavrin.Ai;

/// <summary>A state of a Survival bot. Its name is that of its class.</summary>
public abstract class StateAIBase : StateBase
{
    protected readonly CharacterActor actor;
    protected readonly SurvivalAIController controller;

    protected StateAIBase(CharacterActor actor, SurvivalAIController controller)
    {
        this.actor = actor;
        this.controller = controller;
        Name = GetType().Name;
    }

    public virtual void OnHit() { }
}
