/*
 * A number for tasks, 0 when TreeTypes makes it by name.
 */
namespace Tavrin.Engine;

public sealed class SharedFloat(float value) : SharedVariable<float>(value)
{
    public SharedFloat() : this(0) { }
}
