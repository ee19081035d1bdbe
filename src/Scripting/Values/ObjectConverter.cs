/*
 * Read takes the object from its handle and casts it; Accepts keeps nil away from structs, which
 * null cannot be unboxed to.
 */
namespace Tavrin.Scripting;

/// <summary>Classes, and values that refer to objects: they stay in the program, and the scripts hold a handle.</summary>
sealed class ObjectConverter<T> : Converter<T?>
{
    public override bool Accepts(ScriptState state, int index) =>
        state.GetObject(index) is T || !typeof(T).IsValueType && Lua.TypeOf(state.Stack, index) == ELuaType.Nil;

    public override EMatch Rate(ScriptState state, int index) =>
        state.GetObject(index) is { } value && value.GetType() == typeof(T) ? EMatch.Same : EMatch.Close;

    /// <summary>
    /// A boxed value behind an interface or base class, such as 5 as IComparable, goes to the
    /// untyped converter and arrives as a number, not as a handle.
    /// </summary>
    public override void Push(ScriptState state, T? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else if (!typeof(T).IsValueType && value is ValueType) Converter<object>.Instance.Push(state, value);
        else state.PushObject(value);
    }

    public override T? Read(ScriptState state, int index) => (T?)state.GetObject(index);

    public override void Replace(ScriptState state, int index, T? value) => state.ReplaceObject(index, value!);
}
