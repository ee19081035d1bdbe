using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Values that many routines share.</summary>
public static class EngineConstant
{
    public static readonly Wait waitForEndOfFrame = Wait.EndOfFrame;
    public static readonly Wait wait1s = Wait.Seconds(1);
    public static readonly Wait wait2s = Wait.Seconds(2);
    public static readonly Wait wait5s = Wait.Seconds(5);
    public static readonly Wait wait0dot2s = Wait.Seconds(0.2f);
    public static readonly Wait wait0dot1s = Wait.Seconds(0.1f);
    public static readonly Vector3 v3One = Vector3.One;
    public static readonly Vector3 v3Zero = Vector3.Zero;
}
