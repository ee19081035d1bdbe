namespace Tavrin.Scripting;

/// <summary>A table or a function, which the program holds by reference. Nil is null.</summary>
/// <param name="takeTop">Makes the reference to what lies on top of the stack.</param>
sealed class ReferenceConverter<T>(ELuaType luaType, Func<ScriptState, T> takeTop) : Converter<T?> where T : ScriptReference
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is var type && (type == luaType || type == ELuaType.Nil);

    public override void Push(ScriptState state, T? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else value.Push();
    }

    public override T? Read(ScriptState state, int index)
    {
        if (Lua.TypeOf(state.Stack, index) != luaType) return null;
        Lua.PushCopy(state.Stack, index);
        return takeTop(state);
    }
}
