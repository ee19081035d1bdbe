using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Tells once that a jumper is near the ground, and once that he has reached it.</summary>
public sealed class ServerAirshipHighChecker(Transform jumper, Action NearGround, Action ToGround)
{
    const float nearLandDistance = 50;
    const float LandMetres = 2;

    static readonly Vector3 offset = new(0, 0.8f, 0), halfExtents = new(0.6f, 1, 0.6f);

    readonly int layerMask = LayerHelper.GetAirshipCheckLayerMask();
    bool nearLand, onLand;

    public void Step()
    {
        if (onLand) return;
        var isNear = Physics.Raycast(jumper.Position, -Vector3.UnitY, out var ground, nearLandDistance, layerMask);
        // Over the open sea beyond the map nothing would ever stop him.
        onLand = (isNear && ground.Distance <= LandMetres) || jumper.Position.Y < 0
            || Physics.OverlapBox(jumper.TransformPoint(offset), halfExtents, jumper.Rotation, layerMask);
        if (isNear && !nearLand)
        {
            nearLand = true;
            NearGround();
        }
        if (onLand) ToGround();
    }
}
