/*
 * A vector for tasks, which a tree's text gives as three numbers.
 */
using System.Numerics;

namespace Tavrin.Engine;

public sealed class SharedVector3(Vector3 value) : SharedVariable<Vector3>(value)
{
    public SharedVector3() : this(Vector3.Zero) { }
}
