namespace Tavrin.Scripting;

/// <summary>A byte array is a script string, byte for byte.</summary>
sealed class BytesConverter : Converter<byte[]?>
{
    public override bool Accepts(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) is ELuaType.String or ELuaType.Nil;

    public override EMatch Rate(ScriptState state, int index) => EMatch.Convertible;

    public override void Push(ScriptState state, byte[]? value)
    {
        if (value == null) Lua.PushNil(state.Stack);
        else Lua.PushBytes(state.Stack, value);
    }

    public override byte[]? Read(ScriptState state, int index) =>
        Lua.TypeOf(state.Stack, index) == ELuaType.String ? Lua.GetBytes(state.Stack, index).ToArray() : null;
}

sealed class ByteBufferConverter : Converter<ScriptByteBuffer>
{
    public override bool Accepts(ScriptState state, int index) => Converter<byte[]>.Instance.Accepts(state, index);

    public override EMatch Rate(ScriptState state, int index) => EMatch.Convertible;

    public override void Push(ScriptState state, ScriptByteBuffer value)
    {
        if (value.Bytes == null) Lua.PushNil(state.Stack);
        else Lua.PushBytes(state.Stack, value.Span);
    }

    public override ScriptByteBuffer Read(ScriptState state, int index) => new(Converter<byte[]>.Instance.Read(state, index));
}
