/*
 * Compares two numbers at each tick, and fails when they are equal.
 */
namespace Tavrin.Engine;

public sealed class IsLessTask : ConditionalTask
{
    public SharedFloat Value = new();
    public SharedFloat Than = new();

    protected override bool Holds() => Value.Value < Than.Value;
}
