/*
 * Hands the entries of a script table to the element converter one at a time and leaves everything
 * else, nil included, to an object converter. Accepts tests the entries before Read builds a new
 * array from them, so later changes to that array do not reach the table. An empty table gives an
 * empty array.
 */
namespace Tavrin.Scripting;

/// <summary>An array goes to the scripts as an object. They hand that back, or a table of elements in its place.</summary>
sealed class ArrayConverter<T> : Converter<T[]?>
{
    readonly ObjectConverter<T[]> asObject = new();
    readonly Converter<T> element = Converter<T>.Instance;

    public override bool Accepts(ScriptState state, int index)
    {
        if (!IsTable(state, index)) return asObject.Accepts(state, index);
        for (var key = (int)Lua.Length(state.Stack, index); key > 0; key--)
        {
            Lua.RawGet(state.Stack, index, key);
            var fits = element.Accepts(state, Lua.GetTop(state.Stack));
            // Popped before the result is looked at, so that an early return leaves the stack as
            // it was.
            Lua.Pop(state.Stack);
            if (!fits) return false;
        }
        return true;
    }

    public override EMatch Rate(ScriptState state, int index) => IsTable(state, index) ? EMatch.Convertible : asObject.Rate(state, index);

    public override void Push(ScriptState state, T[]? value) => asObject.Push(state, value);

    public override T[]? Read(ScriptState state, int index)
    {
        if (!IsTable(state, index)) return asObject.Read(state, index);
        var array = new T[Lua.Length(state.Stack, index)];
        for (var i = 0; i < array.Length; i++)
        {
            // Lua counts from 1: of the table {10, 20}, key 1 fills array[0].
            Lua.RawGet(state.Stack, index, i + 1);
            array[i] = element.Read(state, Lua.GetTop(state.Stack));
            Lua.Pop(state.Stack);
        }
        return array;
    }

    static bool IsTable(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Table;
}
