/*
 * Holds for a present character in any pose but swimming; weapon and rounds are not looked at
 * here.
 */
using Tavrin.Character;

namespace Tavrin.Ai;

public sealed class AIConditional_CanFire : AIConditionalBase
{
    public SharedActor Actor = new();

    protected override bool Holds() => Actor.Present is { PoseState: not eActorState.Swimming };
}
