using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Draws a place in a sector of a ring. Angles count from <see cref="Forward"/>, to the right.</summary>
public class AIAction_RandomXZ : BehaviourTask
{
    public SharedVector3 Center = new();
    public SharedFloat MinRadius = new();
    public SharedFloat MaxRadius = new();
    public SharedFloat MinAngle = new();
    public SharedFloat MaxAngle = new();
    /// <summary>Zero is the world's forward.</summary>
    public SharedVector3 Forward = new();
    public SharedVector3 TargetPosition = new();

    protected override void OnStart()
    {
        var forward = Forward.Value == Vector3.Zero ? Vector3.UnitZ : Maths.Normalize(Forward.Value);
        var radius = Randoms.Range(MinRadius.Value, MaxRadius.Value);
        var turn = Maths.AngleAxis(Randoms.Range(MinAngle.Value, MaxAngle.Value), Vector3.UnitY);
        TargetPosition.Value = Center.Value + Vector3.Transform(forward, turn) * radius;
    }
}
