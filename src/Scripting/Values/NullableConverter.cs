/*
 * Answers for nil itself and passes the rest to the underlying type's converter, which need not
 * know nil.
 */
namespace Tavrin.Scripting;

sealed class NullableConverter<T> : Converter<T?> where T : struct
{
    readonly Converter<T> inner = Converter<T>.Instance;

    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Nil || inner.Accepts(state, index);

    /// <summary>
    /// Nil is an exact match here, while other values get the inner rating: 1.5 for int? is
    /// Convertible.
    /// </summary>
    public override EMatch Rate(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Nil ? EMatch.Same : inner.Rate(state, index);

    public override void Push(ScriptState state, T? value)
    {
        if (value is { } there) inner.Push(state, there);
        else Lua.PushNil(state.Stack);
    }

    public override T? Read(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Nil ? null : inner.Read(state, index);
}
