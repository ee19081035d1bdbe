namespace Tavrin.Scripting;

/// <summary>
/// Keeps something of the scripts alive until it is disposed. One that is dropped without that is released on the
/// main thread some frames later.
/// </summary>
public abstract class ScriptReference : IDisposable
{
    /// <summary>Takes what lies on top of the stack.</summary>
    private protected ScriptReference(ScriptState state)
    {
        State = state;
        Reference = Lua.Ref(state.Stack, Lua.Registry);
    }

    ~ScriptReference() => State.Release(Reference);

    /// <summary>False once it is released or its machine is gone.</summary>
    public bool IsValid => Reference > 0 && State.IsRunning;

    internal ScriptState State { get; }
    internal int Reference { get; private set; }

    public void Dispose()
    {
        State.Release(Reference);
        Reference = 0;
        GC.SuppressFinalize(this);
    }

    internal void Push()
    {
        if (!IsValid) throw new ObjectDisposedException(GetType().Name);
        Lua.RawGet(State.Stack, Lua.Registry, Reference);
    }
}
