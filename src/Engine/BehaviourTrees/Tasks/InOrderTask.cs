namespace Tavrin.Engine;

/// <summary>Runs its tasks one after the other, as long as they end with one status. Those that end at once cost no frame.</summary>
public abstract class InOrderTask(ETaskStatus goOnAfter) : ParentTask
{
    int current;

    protected override void OnStart() => current = 0;

    protected override ETaskStatus OnUpdate()
    {
        for (; current < Children.Count; current++)
            if (Children[current].Tick() is var status && status != goOnAfter) return status;
        return goOnAfter;
    }
}
