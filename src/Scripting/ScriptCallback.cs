/*
 * Turns a script function into .NET delegates. CreateFactory picks the Call or Ask overload that
 * fits a delegate type and emits a small method that binds a new delegate to a ScriptCallback.
 * When such a delegate is called, the overload packs its parameters into an Arguments struct for
 * Run, which runs the function at once on the machine's thread and otherwise posts the call to
 * MainThread.
 */
using System.Reflection.Emit;
using Tavrin.Engine;

namespace Tavrin.Scripting;

/// <summary>
/// The target of the delegates made from one script function. A delegate may be called on any thread: away from the
/// main one the call waits for the next frame, and a result is the default.
/// Once the machine is gone it does nothing.
/// </summary>
sealed class ScriptCallback(ScriptFunction function, ScriptTable? self)
{
    public ScriptFunction Function { get; } = function;
    /// <summary>
    /// If set, it is passed before the other arguments, as in a script's method call with a colon.
    /// </summary>
    public ScriptTable? Self { get; } = self;

    public void Call() => Run(new Arguments());
    public void Call<T1>(T1 a) => Run(new Arguments<T1>(a));
    public void Call<T1, T2>(T1 a, T2 b) => Run(new Arguments<T1, T2>(a, b));
    public void Call<T1, T2, T3>(T1 a, T2 b, T3 c) => Run(new Arguments<T1, T2, T3>(a, b, c));
    public void Call<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d) => Run(new Arguments<T1, T2, T3, T4>(a, b, c, d));
    public void Call<T1, T2, T3, T4, T5>(T1 a, T2 b, T3 c, T4 d, T5 e) => Run(new Arguments<T1, T2, T3, T4, T5>(a, b, c, d, e));
    public void Call<T1, T2, T3, T4, T5, T6>(T1 a, T2 b, T3 c, T4 d, T5 e, T6 f) => Run(new Arguments<T1, T2, T3, T4, T5, T6>(a, b, c, d, e, f));

    public TResult Ask<TResult>() => Run<Arguments, TResult>(new());
    public TResult Ask<T1, TResult>(T1 a) => Run<Arguments<T1>, TResult>(new(a));
    public TResult Ask<T1, T2, TResult>(T1 a, T2 b) => Run<Arguments<T1, T2>, TResult>(new(a, b));
    public TResult Ask<T1, T2, T3, TResult>(T1 a, T2 b, T3 c) => Run<Arguments<T1, T2, T3>, TResult>(new(a, b, c));

    /// <summary>Makes delegates of a type. Two with the same target are equal.</summary>
    public static Func<ScriptCallback, T> CreateFactory<T>() where T : Delegate
    {
        var shape = typeof(T).GetMethod("Invoke")!;
        var types = shape.GetParameters().Select(parameter => parameter.ParameterType).ToList();
        var name = nameof(Call);
        if (shape.ReturnType != typeof(void))
        {
            name = nameof(Ask);
            types.Add(shape.ReturnType);
        }
        // The count of type arguments picks the overload: Action<int> has one type and finds
        // Call<T1>, Func<int, string> has two and finds Ask<T1, TResult>. GetMethods sees public
        // methods only, so Call and Ask must stay public.
        var method = typeof(ScriptCallback).GetMethods().FirstOrDefault(method => method.Name == name && method.GetGenericArguments().Length == types.Count);
        // References, spans and pointers cannot be type arguments here. The error waits until a
        // delegate is really wanted, so asking for the factory does no harm.
        if (method == null || types.Any(type => type.IsByRef || type.IsByRefLike || type.IsPointer))
            return _ => throw new ScriptException($"A script function cannot be a {TypeNames.Of(typeof(T))}.");
        if (types.Count > 0) method = method.MakeGenericMethod([.. types]);

        // Does what "new T(callback.Method)" compiles to, so no reflection is needed per delegate.
        // Skipping visibility lets it reach this internal class and delegate types that are not
        // public.
        var factory = new DynamicMethod(typeof(T).Name, typeof(T), [typeof(ScriptCallback)], typeof(ScriptCallback), skipVisibility: true);
        var code = factory.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldftn, method);
        // A delegate's constructor takes the target and the method's address, in the order they
        // were pushed.
        code.Emit(OpCodes.Newobj, typeof(T).GetConstructors()[0]);
        code.Emit(OpCodes.Ret);
        return factory.CreateDelegate<Func<ScriptCallback, T>>();
    }

    void Run<TArguments>(in TArguments arguments) where TArguments : struct, IArguments
    {
        // A posted call comes through here again a frame later, when the function may have become
        // invalid.
        if (!Function.IsValid) return;
        if (!Function.State.IsOnItsThread) RunLater(arguments);
        else if (Self == null) Function.Run(arguments);
        else Function.Run(new WithSelf<TArguments>(Self, arguments));
    }

    TResult Run<TArguments, TResult>(in TArguments arguments) where TArguments : struct, IArguments
    {
        if (!Function.IsValid) return default!;
        if (Function.State.IsOnItsThread)
            return Self == null ? Function.Run<TArguments, TResult>(arguments) : Function.Run<WithSelf<TArguments>, TResult>(new(Self, arguments));
        // Goes through the Run without a result, so what the function returns later is dropped.
        RunLater(arguments);
        return default!;
    }

    /// <summary>A method of its own, since what the action keeps is allocated where the method begins.</summary>
    void RunLater<TArguments>(TArguments arguments) where TArguments : struct, IArguments => MainThread.Post(() => Run(arguments));

    readonly struct WithSelf<TArguments>(ScriptTable self, TArguments arguments) : IArguments where TArguments : struct, IArguments
    {
        public void Push(ScriptState state)
        {
            // Pushed first, since the order on the stack is the order of the parameters.
            state.Push(self);
            arguments.Push(state);
        }
    }
}
