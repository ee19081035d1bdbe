using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Moves a place that was drawn on the level to where one can stand: up a hill, or out of a wall. Fails where there is none.</summary>
public sealed class AIAction_FindGround : BehaviourTask
{
    /// <summary>More than any hill rises, and less than the warm-up's deck.</summary>
    const float HillMetres = 100;
    const float SearchMetres = 16;
    const int TerrainMask = 1 << (int)ELayer.Terrain;

    public SharedVector3 Position = new();

    protected override ETaskStatus OnUpdate()
    {
        var place = Position.Value;
        var above = place + Vector3.UnitY * HillMetres;
        if (Physics.Raycast(above, -Vector3.UnitY, out var ground, 2 * HillMetres, TerrainMask, triggers: false)) place = ground.Point;
        if (!Navigation.SamplePosition(place, out var found, SearchMetres)) return ETaskStatus.Failure;
        Position.Value = found;
        return ETaskStatus.Success;
    }
}
