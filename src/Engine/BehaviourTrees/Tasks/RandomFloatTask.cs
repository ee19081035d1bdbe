/*
 * Draws one number per start into Result, and succeeds in that same tick.
 */
namespace Tavrin.Engine;

public sealed class RandomFloatTask : BehaviourTask
{
    public SharedFloat Min = new();
    public SharedFloat Max = new();
    public SharedFloat Result = new();

    protected override void OnStart() => Result.Value = Randoms.Range(Min.Value, Max.Value);
}
