using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>A record of a script's list: an entry of its table, and its place from 0.</summary>
public sealed class LuaData(ScriptTable? lua, int index)
{
    public ScriptTable? LuaItem { get; private set; } = lua;
    public int index { get; set; } = index;

    /// <summary>A word from the script to whoever shows the record.</summary>
    public string Message { get; set; } = "";

    public void Reset(ScriptTable? lua, int index) => (LuaItem, this.index, Message) = (lua, index, "");
}
