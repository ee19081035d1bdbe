/*
 * Copies To into Variable as it starts, and succeeds in that tick.
 */
namespace Tavrin.Engine;

public sealed class SetBoolTask : BehaviourTask
{
    public SharedBool Variable = new();
    public SharedBool To = new();

    protected override void OnStart() => Variable.Value = To.Value;
}
