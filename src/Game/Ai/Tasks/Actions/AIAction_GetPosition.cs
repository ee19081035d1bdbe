/*
 * Reads a character's position once, on start, so the stored place does not follow him when he
 * moves on.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>The world's origin for nobody.</summary>
public sealed class AIAction_GetPosition : BehaviourTask
{
    public SharedActor Actor = new();
    public SharedVector3 Position = new();

    protected override void OnStart() => Position.Value = Actor.Present?.Transform.Position ?? Vector3.Zero;
}
