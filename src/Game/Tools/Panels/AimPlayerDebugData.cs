using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>One target, for a drawing of the aim assist.</summary>
public sealed class AimPlayerDebugData
{
    public Transform? transform;
    public UiRect? line;
    public Vector3 midPos;
    public float distance;
    public float radius;
    public Vector3 linePos1;
    public Vector3 linePos2;
}
