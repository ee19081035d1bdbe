/*
 * Keeps null and empty apart: null is nil, while an empty array is an empty string.
 */
namespace Tavrin.Scripting;

/// <summary>A byte array is a script string, byte for byte.</summary>
sealed class BytesConverter : Converter<byte[]?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is ELuaType.String or ELuaType.Nil;

    /// <summary>
    /// Lower than the rating of string, so an overload that takes text wins for a script string.
    /// </summary>
    public override EMatch Rate(ScriptState state, int index) => EMatch.Convertible;

    public override void Push(ScriptState state, byte[]? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else Lua.PushBytes(state.Stack, value);
    }

    public override byte[]? Read(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.String ? Lua.GetBytes(state.Stack, index).ToArray() : null;
}
