/*
 * Holds the arguments of one script call, from none to six, in typed value types and pushes them
 * onto the script's stack. They go in the order of the type parameters, because Lua takes the
 * value pushed first as the first argument. IArguments tells no count, so code that needs one can
 * compare the height of the stack before and after Push.
 */
namespace Tavrin.Scripting;

readonly struct Arguments : IArguments
{
    /// <summary>
    /// Pushing nothing lets a call without arguments take the same path as the others.
    /// </summary>
    public void Push(ScriptState state) { }
}

readonly struct Arguments<T1>(T1 a) : IArguments
{
    public void Push(ScriptState state) => state.Push(a);
}

readonly struct Arguments<T1, T2>(T1 a, T2 b) : IArguments
{
    public void Push(ScriptState state)
    {
        state.Push(a);
        state.Push(b);
    }
}

readonly struct Arguments<T1, T2, T3>(T1 a, T2 b, T3 c) : IArguments
{
    public void Push(ScriptState state)
    {
        state.Push(a);
        state.Push(b);
        state.Push(c);
    }
}

readonly struct Arguments<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d) : IArguments
{
    public void Push(ScriptState state)
    {
        state.Push(a);
        state.Push(b);
        state.Push(c);
        state.Push(d);
    }
}

readonly struct Arguments<T1, T2, T3, T4, T5>(T1 a, T2 b, T3 c, T4 d, T5 e) : IArguments
{
    public void Push(ScriptState state)
    {
        state.Push(a);
        state.Push(b);
        state.Push(c);
        state.Push(d);
        state.Push(e);
    }
}

readonly struct Arguments<T1, T2, T3, T4, T5, T6>(T1 a, T2 b, T3 c, T4 d, T5 e, T6 f) : IArguments
{
    public void Push(ScriptState state)
    {
        state.Push(a);
        state.Push(b);
        state.Push(c);
        state.Push(d);
        state.Push(e);
        state.Push(f);
    }
}
