using System.Numerics;

namespace Tavrin.World;

public sealed partial class PoisonCircle
{
    // Shell: there is no circle yet.
    public bool Poisoning => false;

    public Vector3 OuterCenter => Vector3.Zero;

    public float OuterRadius => 0;
}
