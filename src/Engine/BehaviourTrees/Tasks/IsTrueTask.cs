/*
 * Turns a flag into success or failure, read anew at each tick.
 */
namespace Tavrin.Engine;

public sealed class IsTrueTask : ConditionalTask
{
    public SharedBool Value = new();

    protected override bool Holds() => Value.Value;
}
