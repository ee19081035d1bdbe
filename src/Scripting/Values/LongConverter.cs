/*
 * Push picks number or text by size, and Read takes either. For text Accepts has to come first: it
 * tries the parse whose success Read takes for granted.
 */
using System.Globalization;
using System.Numerics;

namespace Tavrin.Scripting;

/// <summary>64-bit numbers. A script number holds 53 bits exactly; larger ones travel as text, in both directions.</summary>
sealed class LongConverter<T> : Converter<T> where T : struct, IBinaryInteger<T>
{
    static readonly T largest = T.CreateChecked(1L << 53);

    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) switch
    {
        ELuaType.Number => true,
        ELuaType.String => TryParse(state, index, out _),
        _ => false,
    };

    public override EMatch Rate(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.Number && double.IsInteger(Lua.ToNumber(state.Stack, index)) ? EMatch.Close : EMatch.Convertible;

    public override void Push(ScriptState state, T value)
    {
        // 9007199254740992 still goes as a number, 9007199254740993 as text. IsPositive is tested
        // first because for ulong -largest wraps around to a huge value.
        if (value <= largest && (T.IsPositive(value) || value >= -largest)) Lua.PushNumber(state.Stack, double.CreateTruncating(value));
        else state.Push(value.ToString(null, CultureInfo.InvariantCulture));
    }

    public override T Read(ScriptState state, int index)
    {
        // The fraction is dropped and the range clamped: -1 becomes 0 for ulong.
        if (Lua.TypeOf(state.Stack, index) == ELuaType.Number) return T.CreateSaturating(Lua.ToNumber(state.Stack, index));
        TryParse(state, index, out var value);
        return value;
    }

    static bool TryParse(ScriptState state, int index, out T value) =>
        T.TryParse(Lua.GetBytes(state.Stack, index), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);
}
