namespace Tavrin.Engine;

/// <summary>Something that takes time. A routine can yield it. It completes on the main thread.</summary>
public class Operation
{
    Action? completed;

    public bool IsDone { get; private set; }
    public float Progress { get; set; }
    /// <summary>Why it failed; null when it didn't.</summary>
    public string? Error { get; private set; }

    /// <summary>Called once, on completion; at once when that has already been.</summary>
    public event Action Completed
    {
        add { if (IsDone) value(); else completed += value; }
        remove => completed -= value;
    }

    public void Complete() => End(null);

    public void Fail(string error) => End(error);

    void End(string? error)
    {
        if (IsDone) return;
        Error = error;
        Progress = 1;
        IsDone = true;
        var listeners = completed;
        completed = null;
        if (listeners == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Guard.Run(listener);
    }
}

/// <summary>An operation that gives something.</summary>
public sealed class Operation<T> : Operation
{
    /// <summary>What it gave; null before its end and after a failure.</summary>
    public T? Result { get; private set; }

    public void Complete(T? result)
    {
        if (IsDone) return;
        Result = result;
        Complete();
    }

    public static Operation<T> Done(T? result)
    {
        var operation = new Operation<T>();
        operation.Complete(result);
        return operation;
    }
}
