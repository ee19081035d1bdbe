/*
 * Chooses by the value itself, since the declared type says nothing. Push sends common types
 * straight to Lua and the rest to the converter of their runtime type; Read goes by the Lua type
 * and turns to ReadObject for userdata. The rating is the lowest there is, so an overload with a
 * more exact parameter wins.
 */
namespace Tavrin.Scripting;

/// <summary>Untyped values travel as what they are. Script numbers become doubles.</summary>
sealed class AnyConverter : Converter<object?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) != ELuaType.None;

    public override EMatch Rate(ScriptState state, int index) => EMatch.Anything;

    public override void Push(ScriptState state, object? value)
    {
        switch (value)
        {
            case null: Lua.PushNil(state.Stack); break;
            case string text: Lua.PushText(state.Stack, text); break;
            case bool flag: Lua.PushBoolean(state.Stack, flag ? 1 : 0); break;
            case int number: Lua.PushNumber(state.Stack, number); break;
            case double number: Lua.PushNumber(state.Stack, number); break;
            default:
                // A bare object must be pushed here: Converters.Get would return this same
                // converter for it, and the calls would never end.
                if (value.GetType() == typeof(object)) state.PushObject(value);
                else Converters.Get(value.GetType()).PushBoxed(state, value);
                break;
        }
    }

    public override object? Read(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) switch
    {
        ELuaType.Boolean => Lua.ToBoolean(state.Stack, index) != 0,
        ELuaType.Number => Lua.ToNumber(state.Stack, index),
        ELuaType.String => Lua.GetText(state.Stack, index),
        ELuaType.Table => state.Read<ScriptTable>(index),
        ELuaType.Function => state.Read<ScriptFunction>(index),
        ELuaType.Userdata => ReadObject(state, index),
        _ => null,
    };

    /// <summary>The program value behind a userdata; null for those of native modules.</summary>
    public static unsafe object? ReadObject(ScriptState state, int index)
    {
        var header = state.GetHeader(index);
        if (header == null) return null;
        // A plain value's header has slot 0, so its type number picks the converter that boxes it.
        return header->Slot > 0 ? state.GetObject(index) : ValueTypes.Get(header->ValueType).ReadBoxed(state, index);
    }
}
