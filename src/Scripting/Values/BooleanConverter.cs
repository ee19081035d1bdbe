/*
 * Carries bool as a Lua boolean; nil and numbers are not accepted, although Lua could test them
 * for truth.
 */
namespace Tavrin.Scripting;

sealed class BooleanConverter : Converter<bool>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Boolean;
    public override void Push(ScriptState state, bool value) => Lua.PushBoolean(state.Stack, value ? 1 : 0);
    public override bool Read(ScriptState state, int index) => Lua.ToBoolean(state.Stack, index) != 0;
}
