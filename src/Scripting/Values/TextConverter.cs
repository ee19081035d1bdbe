/*
 * Carries text as Lua strings, with nil for null. A number is not accepted, though Lua could turn
 * it into text, so it does not match a string parameter.
 */
namespace Tavrin.Scripting;

sealed class TextConverter : Converter<string?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is ELuaType.String or ELuaType.Nil;

    public override void Push(ScriptState state, string? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else Lua.PushText(state.Stack, value);
    }

    public override string? Read(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.String ? Lua.GetText(state.Stack, index) : null;
}
