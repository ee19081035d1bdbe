/*
 * A whole number for tasks, such as the count in RepeatTask.
 */
namespace Tavrin.Engine;

public sealed class SharedInt(int value) : SharedVariable<int>(value)
{
    public SharedInt() : this(0) { }
}
