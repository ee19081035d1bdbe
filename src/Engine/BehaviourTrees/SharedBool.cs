/*
 * A flag for tasks, false when TreeTypes makes it by name.
 */
namespace Tavrin.Engine;

public sealed class SharedBool(bool value) : SharedVariable<bool>(value)
{
    public SharedBool() : this(false) { }
}
