/*
 * Shares a pose between tasks; made without a value, it starts at Stand.
 */
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

public sealed class SharedActorState(eActorState value) : SharedVariable<eActorState>(value)
{
    public SharedActorState() : this(eActorState.Stand) { }
}
