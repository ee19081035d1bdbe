using System.Numerics;

namespace Tavrin.Scripting;

/// <summary>Numbers that fit into a script number. Whole ones drop the fraction of what they are given.</summary>
sealed class NumberConverter<T> : Converter<T> where T : struct, INumber<T>
{
    static readonly bool isWhole = T.IsInteger(T.One / (T.One + T.One)) && T.Zero == T.One / (T.One + T.One);

    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.Number;

    public override EMatch Rate(ScriptState state, int index) =>
        double.IsInteger(Lua.ToNumber(state.Stack, index)) == isWhole ? EMatch.Same : isWhole ? EMatch.Convertible : EMatch.Close;

    public override void Push(ScriptState state, T value) => Lua.PushNumber(state.Stack, double.CreateTruncating(value));
    public override T Read(ScriptState state, int index) => T.CreateSaturating(Lua.ToNumber(state.Stack, index));
}
