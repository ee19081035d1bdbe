/*
 * Holds when the target is present and marked as a real player; nobody fails it.
 */
namespace Tavrin.Ai;

public sealed class AIConditional_IsRealPlayer : AIConditionalBase
{
    public SharedActor target = new();

    protected override bool Holds() => target.Present is { IsRealPlayer: true };
}
