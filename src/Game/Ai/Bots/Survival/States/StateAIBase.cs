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
