/*
 * Holds while the given character is present and on the ground; nobody fails it.
 */
namespace Tavrin.Ai;

public sealed class AIConditional_Grounded : AIConditionalBase
{
    public SharedActor Actor = new();

    protected override bool Holds() => Actor.Present is { IsGrounded: true };
}
