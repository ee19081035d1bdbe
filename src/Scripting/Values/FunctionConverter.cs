/*
 * Carries script functions by reference, with nil for null both ways.
 */
namespace Tavrin.Scripting;

sealed class FunctionConverter : Converter<ScriptFunction?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is ELuaType.Function or ELuaType.Nil;

    public override void Push(ScriptState state, ScriptFunction? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else value.Push();
    }

    public override ScriptFunction? Read(ScriptState state, int index)
    {
        if (Lua.TypeOf(state.Stack, index) != ELuaType.Function) return null;
        // The reference is made from the top of the stack, so a copy goes there and the argument
        // keeps its place.
        Lua.PushCopy(state.Stack, index);
        return new ScriptFunction(state);
    }
}
