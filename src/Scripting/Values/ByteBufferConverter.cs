/*
 * Leaves the reading to the byte array's converter, so a string or nil comes in; a buffer whose
 * Bytes are null goes out as nil.
 */
namespace Tavrin.Scripting;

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
