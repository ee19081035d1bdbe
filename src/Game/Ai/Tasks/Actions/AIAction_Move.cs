using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Holds the stick, x to the bot's right and z ahead, until the task is cut short.</summary>
public sealed class AIAction_Move : AIActionBase
{
    public SharedVector3 direction = new();
    public SharedBool isRun = new();

    protected override ETaskStatus OnUpdate() => ETaskStatus.Running;

    protected override void OnFixedStep()
    {
        var way = Maths.Normalize(direction.Value with { Y = 0 });
        controller.Move(way.X, way.Z, isRun.Value);
    }

    protected override void OnEnd() => controller.StopMove();
}
