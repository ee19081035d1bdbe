using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Tavrin.Scripting;

/// <summary>
/// Each value of an enum is one script object, so that it can be compared and used as a key. Where an enum is
/// expected, its number will do.
/// </summary>
sealed class EnumConverter<T> : Converter<T> where T : struct, Enum
{
    readonly ConcurrentDictionary<T, object> boxes = new();

    public override bool Accepts(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Number || state.GetObject(index) is T;

    public override EMatch Rate(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Number ? EMatch.Convertible : EMatch.Same;

    public override void Push(ScriptState state, T value) => state.PushObject(boxes.GetOrAdd(value, static value => value));

    public override T Read(ScriptState state, int index)
    {
        if (Lua.TypeOf(state.Stack, index) != ELuaType.Number) return (T)state.GetObject(index)!;
        var number = (long)Lua.ToNumber(state.Stack, index);
        return Unsafe.SizeOf<T>() switch
        {
            1 => Unsafe.BitCast<byte, T>((byte)number),
            2 => Unsafe.BitCast<short, T>((short)number),
            4 => Unsafe.BitCast<int, T>((int)number),
            _ => Unsafe.BitCast<long, T>(number),
        };
    }
}
