/*
 * Runs a script function from the program with typed arguments. The Call and Ask overloads wrap
 * their parameters in an Arguments struct, and Run pushes the function and the arguments before
 * State.Call starts it. ScriptCallback uses the same two Run methods, with its own struct where a
 * self table goes first.
 */
namespace Tavrin.Scripting;

/// <summary>
/// A function of the scripts. <c>Call</c> runs it, <c>Ask</c> also reads its first result.
/// An error in it arrives as a <see cref="ScriptException"/>.
/// </summary>
public sealed class ScriptFunction : ScriptReference
{
    internal ScriptFunction(ScriptState state) : base(state) { }

    public void Call() => Run(new Arguments());
    public void Call<T1>(T1 a) => Run(new Arguments<T1>(a));
    public void Call<T1, T2>(T1 a, T2 b) => Run(new Arguments<T1, T2>(a, b));
    public void Call<T1, T2, T3>(T1 a, T2 b, T3 c) => Run(new Arguments<T1, T2, T3>(a, b, c));
    public void Call<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d) => Run(new Arguments<T1, T2, T3, T4>(a, b, c, d));
    public void Call<T1, T2, T3, T4, T5>(T1 a, T2 b, T3 c, T4 d, T5 e) => Run(new Arguments<T1, T2, T3, T4, T5>(a, b, c, d, e));

    public TResult Ask<TResult>() => Run<Arguments, TResult>(new());
    public TResult Ask<T1, TResult>(T1 a) => Run<Arguments<T1>, TResult>(new(a));
    public TResult Ask<T1, T2, TResult>(T1 a, T2 b) => Run<Arguments<T1, T2>, TResult>(new(a, b));
    public TResult Ask<T1, T2, T3, TResult>(T1 a, T2 b, T3 c) => Run<Arguments<T1, T2, T3>, TResult>(new(a, b, c));

    internal void Run<TArguments>(in TArguments arguments) where TArguments : struct, IArguments
    {
        using var top = State.Begin();
        // The machine expects the function below its arguments, so this comes before they are
        // pushed.
        Push();
        arguments.Push(State);
        State.Call(top, results: 0);
    }

    internal TResult Run<TArguments, TResult>(in TArguments arguments) where TArguments : struct, IArguments
    {
        using var top = State.Begin();
        Push();
        arguments.Push(State);
        State.Call(top, results: 1);
        // The result is on top of the stack. It is read before the using disposes top, which
        // happens only once the return value is there.
        return State.Read<TResult>(-1);
    }
}
