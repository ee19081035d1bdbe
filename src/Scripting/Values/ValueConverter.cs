/*
 * Each instance gets a type number from ValueTypes and writes it into the header of what it
 * pushes; Find compares that number before it gives out the address behind the header. Accepts
 * must come before Read and Replace, since Find gives null for anything else.
 */
using System.Runtime.CompilerServices;

namespace Tavrin.Scripting;

/// <summary>
/// Structs without references, such as vectors: the value itself lies in the script's userdata, so the program
/// allocates nothing for it.
/// </summary>
sealed unsafe class ValueConverter<T> : Converter<T>, IValueConverter where T : struct
{
    readonly int type;

    public ValueConverter() => type = ValueTypes.Add(this);

    public override bool Accepts(ScriptState state, int index) => Find(state, index) != null;

    public override void Push(ScriptState state, T value)
    {
        var header = (UserdataHeader*)Lua.NewUserdata(state.Stack, (nuint)(sizeof(UserdataHeader) + Unsafe.SizeOf<T>()));
        *header = UserdataHeader.ForValue(type);
        // The pointer step skips one whole header, not one byte.
        Unsafe.WriteUnaligned(header + 1, value);
        Lua.RawGet(state.Stack, Lua.Registry, state.GetMetatable(typeof(T)));
        // The metatable now lies above the userdata, hence -2; setting it pops it and leaves the
        // userdata on top.
        Lua.SetMetatable(state.Stack, -2);
    }

    public override T Read(ScriptState state, int index) => Unsafe.ReadUnaligned<T>(Find(state, index));

    public object ReadBoxed(ScriptState state, int index) => Read(state, index);

    public override void Replace(ScriptState state, int index, T value) => Unsafe.WriteUnaligned(Find(state, index), value);

    void* Find(ScriptState state, int index)
    {
        var header = state.GetHeader(index);
        return header != null && header->ValueType == type ? header + 1 : null;
    }
}
