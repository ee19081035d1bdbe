/*
 * Read wraps a script function in a ScriptCallback and binds a T to it; Push unwraps it again, so
 * the script gets back its own function. Construct serves the type's New and yields an object
 * instead.
 */
namespace Tavrin.Scripting;

/// <summary>
/// A script function becomes a callback of the type that is asked for, and back. Other callbacks of the program are
/// objects that a script can call.
/// </summary>
sealed class DelegateConverter<T> : Converter<T?>, IDelegateConverter where T : Delegate
{
    static readonly Func<ScriptCallback, T> create = ScriptCallback.CreateFactory<T>();

    public override bool Accepts(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) is ELuaType.Function or ELuaType.Nil || state.GetObject(index) is T;

    public override EMatch Rate(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Function ? EMatch.Close : EMatch.Same;

    /// <summary>
    /// A callback with a Self table, or one from another state, goes as an object: the bare
    /// function would lose the table, and a function belongs to its own state.
    /// </summary>
    public override void Push(ScriptState state, T? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else if (value.Target is ScriptCallback { Self: null } callback && callback.Function.State == state) callback.Function.Push();
        else state.PushObject(value);
    }

    public override T? Read(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Function ? create(state.Callbacks.Get(index, 0)) : state.GetObject(index) as T;

    public int Construct(ScriptState state)
    {
        if (Lua.TypeOf(state.Stack, 1) != ELuaType.Function || Lua.TypeOf(state.Stack, 2) is not (ELuaType.Table or ELuaType.Nil or ELuaType.None))
            throw new ScriptException($"invalid arguments to ctor method: {TypeNames.Of(typeof(T))}.New, got ({state.Describe(1)}, {state.Describe(2)})");
        // Not through Push, which would turn a callback without a table back into the plain
        // function.
        state.PushObject(create(state.Callbacks.Get(1, 2)));
        return 1;
    }
}
