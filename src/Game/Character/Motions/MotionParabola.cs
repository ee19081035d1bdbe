using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

// Shell: moves nothing.
/// <summary>Throws an object from one place to another.</summary>
public sealed class MotionParabola : Motion
{
    public Vector3 Origin;
    public Vector3 Destination;
    public CallBack<SceneObject>? onComplete;
    public bool FixedPoint;
}
