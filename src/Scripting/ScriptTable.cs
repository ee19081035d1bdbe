namespace Tavrin.Scripting;

/// <summary>A table of the scripts.</summary>
public sealed class ScriptTable : ScriptReference
{
    internal ScriptTable(ScriptState state) : base(state) { }

    /// <summary>The elements from 1 up to the first gap, as the script operator # counts them.</summary>
    public int Length
    {
        get
        {
            using var top = State.Begin();
            Push();
            return (int)Lua.Length(State.Stack, -1);
        }
    }

    /// <summary>The value under a name, as a script reads it; the default when there is none.</summary>
    public T? Get<T>(string name) => Get<string, T>(name);

    /// <summary>An element, counted from 1.</summary>
    public T? Get<T>(int index) => Get<int, T>(index);

    /// <summary>The function under a name; null when something else or nothing is there.</summary>
    public ScriptFunction? GetFunction(string name)
    {
        using var top = State.Begin();
        PushField(top, name);
        return Lua.TypeOf(State.Stack, -1) == ELuaType.Function ? State.Read<ScriptFunction>(-1) : null;
    }

    /// <summary>Sets a field past whatever the table does about new fields.</summary>
    public void Set<T>(string name, T value)
    {
        using var top = State.Begin();
        Push();
        State.Push(name);
        State.Push(value);
        Lua.RawSet(State.Stack, -3);
    }

    /// <summary>All keys with their values, in no order. Tables and functions among them want disposing.</summary>
    public List<KeyValuePair<object, object?>> GetPairs()
    {
        var pairs = new List<KeyValuePair<object, object?>>();
        using var top = State.Begin();
        Push();
        Lua.PushNil(State.Stack);
        while (Lua.Next(State.Stack, top + 2) != 0)
        {
            pairs.Add(new(State.Read<object>(-2), State.Read<object>(-1)));
            Lua.Pop(State.Stack);
        }
        return pairs;
    }

    /// <summary>The text that the scripts' <c>tostring</c> gives.</summary>
    public override string ToString() => IsValid ? State.GetText(this) : "released table";

    T? Get<TKey, T>(TKey key)
    {
        using var top = State.Begin();
        PushField(top, key);
        return Lua.IsMissing(State.Stack, -1) ? default : State.Read<T>(-1);
    }

    /// <summary>Only a field that the table itself lacks needs a script call, since a metatable may supply it.</summary>
    void PushField<TKey>(int top, TKey key)
    {
        var stack = State.Stack;
        Push();
        State.Push(key);
        Lua.RawGet(stack, -2);
        if (!Lua.IsMissing(stack, -1) || Lua.GetMetatable(stack, -2) == 0) return;
        Lua.SetTop(stack, top + 1);
        State.PushHelper(EHelper.Get);
        Push();
        State.Push(key);
        State.Call(top, results: 1);
    }
}
