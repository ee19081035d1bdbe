using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>
/// Draws a place some steps away that one can walk to, from where the bot would go on seeing its enemy, or where he would not
/// see it. Fails where it finds none.
/// </summary>
public sealed class AIAction_FindSpot : AIActionBase
{
    const int Tries = 8;
    /// <summary>A place that takes so many times its distance to get to lies behind something.</summary>
    const float LongestDetour = 1.6f;
    const float GroundSearchMetres = 1;

    public SharedActor Enemy = new();
    public float MinMetres = 2;
    public float MaxMetres = 4;
    /// <summary>To either side of the way to the enemy: 0 is toward him, 180 away from him.</summary>
    public float MinAngle;
    public float MaxAngle = 180;
    /// <summary>A place behind cover.</summary>
    public bool Hidden;
    public SharedVector3 Position = new();

    readonly List<Vector3> path = [];

    protected override ETaskStatus OnUpdate()
    {
        if (Enemy.Present is not { } enemy) return ETaskStatus.Failure;
        var toEnemy = Maths.Normalize((enemy.Transform.Position - Transform.Position) with { Y = 0 });
        // He stands in the very same place, and any way leads apart.
        if (toEnemy == Vector3.Zero) toEnemy = Transform.Forward;
        for (var i = 0; i < Tries; i++)
        {
            var side = Randoms.Range(0, 2) == 0 ? -1 : 1;
            var way = Vector3.Transform(toEnemy, Maths.AngleAxis(side * Randoms.Range(MinAngle, MaxAngle), Vector3.UnitY));
            if (!Navigation.SamplePosition(Transform.Position + way * Randoms.Range(MinMetres, MaxMetres), out var spot, GroundSearchMetres)
                || controller.CanSeeFrom(spot, enemy) == Hidden || !IsNear(spot)) continue;
            Position.Value = spot;
            return ETaskStatus.Success;
        }
        return ETaskStatus.Failure;
    }

    bool IsNear(Vector3 spot)
    {
        if (!controller.CalculatePath(spot, path)) return false;
        var metres = 0f;
        for (var i = 1; i < path.Count; i++) metres += Vector3.Distance(path[i - 1], path[i]);
        return metres <= Vector3.Distance(Transform.Position, spot) * LongestDetour;
    }
}
