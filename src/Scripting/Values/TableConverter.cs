/*
 * Passes script tables by reference, so program and script work on the same table; null is nil.
 */
namespace Tavrin.Scripting;

sealed class TableConverter : Converter<ScriptTable?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is ELuaType.Table or ELuaType.Nil;

    public override void Push(ScriptState state, ScriptTable? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else value.Push();
    }

    public override ScriptTable? Read(ScriptState state, int index)
    {
        if (Lua.TypeOf(state.Stack, index) != ELuaType.Table) return null;
        // Copied to the top, where the reference is taken from; the argument itself stays at its
        // index.
        Lua.PushCopy(state.Stack, index);
        return new ScriptTable(state);
    }
}
