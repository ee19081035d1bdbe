/*
 * Looks ahead for a wall and, if the way is free, down for the ground, then moves the holder
 * there.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Buffs;

/// <summary>Moves him the metres of value2 forward, or up to what is in the way.</summary>
public sealed class BufferTeleportForward : BufferEffectBase
{
    const float RayHeightMetres = 0.8f, WallGapMetres = 0.5f, DropMetres = 2;

    float distance;

    public override void OnAdd() => distance = BuffValues.Number(value2);

    public override void OnBeginExecute(List<object>? args)
    {
        if (distance > 0) Core.SyncNetComp.ChangePlayerPosition(Destination());
    }

    Vector3 Destination()
    {
        var origin = Core.Transform.Position + Vector3.UnitY * RayHeightMetres;
        var forward = Core.Transform.Forward;
        var world = LayerHelper.GetEnviromentLayerMask();
        // With value2 at 5 and a wall 3 metres off, he lands 2.5 metres ahead, at ray height.
        if (Physics.Raycast(origin, forward, out var wall, distance, world, triggers: false)) return wall.Point - forward * WallGapMetres;
        var end = origin + forward * distance;
        // The drop starts at ray height, so ground counts down to 1.2 metres below his position;
        // otherwise he ends in the air.
        return Physics.Raycast(end, -Vector3.UnitY, out var ground, DropMetres, world, triggers: false) ? ground.Point : end;
    }
}
