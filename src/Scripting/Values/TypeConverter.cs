namespace Tavrin.Scripting;

/// <summary>Where the program wants a type, a script gives the type's own table: <c>object:Get(BoxCollider)</c>.</summary>
sealed class TypeConverter : Converter<Type?>
{
    public override bool Accepts(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Nil || Read(state, index) != null;

    public override void Push(ScriptState state, Type? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else state.PushObject(value);
    }

    public override Type? Read(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Table ? state.FindType(Lua.ToPointer(state.Stack, index)) : state.GetObject(index) as Type;
}
