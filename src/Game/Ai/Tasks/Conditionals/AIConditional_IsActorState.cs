/*
 * Compares a character's pose with the wanted one. For nobody the pose is null, which equals no
 * state.
 */
namespace Tavrin.Ai;

public sealed class AIConditional_IsActorState : AIConditionalBase
{
    public SharedActor Actor = new();
    public SharedActorState State = new();

    protected override bool Holds() => Actor.Present?.PoseState == State.Value;
}
