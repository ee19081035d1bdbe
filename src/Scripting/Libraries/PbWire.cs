/*
 * Moves single values between the Lua stack and the protocol's wire format, for the encoder, the
 * decoder and the pack and unpack functions. Write and Push mirror each other type by type, so a
 * change in one needs its counterpart in the other. Neither handles tags: callers write or read
 * those themselves, with GetWireType telling which kind belongs to a type. Messages do not come
 * through here, since they need the schema.
 */
using Google.Protobuf;
using Type = Google.Protobuf.Reflection.FieldDescriptorProto.Types.Type;

namespace Tavrin.Scripting;

/// <summary>Writes and reads single values in the protocol's wire format.</summary>
static class PbWire
{
    /// <summary>
    /// The encoder puts this into tags and the decoder compares incoming tags with it, so it has to
    /// agree with what Write produces. Varint covers the remaining integers, bools and enums.
    /// </summary>
    public static WireFormat.WireType GetWireType(Type type) => type switch
    {
        Type.Double or Type.Fixed64 or Type.Sfixed64 => WireFormat.WireType.Fixed64,
        Type.Float or Type.Fixed32 or Type.Sfixed32 => WireFormat.WireType.Fixed32,
        Type.String or Type.Bytes or Type.Message => WireFormat.WireType.LengthDelimited,
        _ => WireFormat.WireType.Varint,
    };

    /// <summary>
    /// Strings, bytes and messages carry their own length, so a block of them could not be told
    /// from a single value.
    /// </summary>
    public static bool CanPack(Type type) => GetWireType(type) != WireFormat.WireType.LengthDelimited;

    /// <summary>
    /// Writes the value at a stack position without popping it. Enums have to be numbers here;
    /// PbEncoder resolves their names beforehand.
    /// </summary>
    public static void Write(CodedOutputStream output, Type type, ScriptState state, int index)
    {
        switch (type)
        {
            case Type.Double: output.WriteDouble(state.Read<double>(index)); break;
            case Type.Float: output.WriteFloat(state.Read<float>(index)); break;
            case Type.Int64: output.WriteInt64(state.Read<long>(index)); break;
            case Type.Uint64: output.WriteUInt64(state.Read<ulong>(index)); break;
            case Type.Int32 or Type.Enum: output.WriteInt32(state.Read<int>(index)); break;
            case Type.Fixed64: output.WriteFixed64(state.Read<ulong>(index)); break;
            case Type.Fixed32: output.WriteFixed32(state.Read<uint>(index)); break;
            case Type.Bool: output.WriteBool(state.Read<bool>(index)); break;
            // Lua strings are plain bytes, so text goes out unchanged and without a check of its
            // encoding. On the wire both types look the same: a length, then the bytes.
            case Type.String or Type.Bytes: output.WriteBytes(ByteString.CopyFrom(ReadBytes(state, index))); break;
            case Type.Uint32: output.WriteUInt32(state.Read<uint>(index)); break;
            case Type.Sfixed32: output.WriteSFixed32(state.Read<int>(index)); break;
            case Type.Sfixed64: output.WriteSFixed64(state.Read<long>(index)); break;
            // The signed types use zigzag, which keeps small negative numbers short: -1 takes one
            // byte here, but ten as an Int32.
            case Type.Sint32: output.WriteSInt32(state.Read<int>(index)); break;
            case Type.Sint64: output.WriteSInt64(state.Read<long>(index)); break;
            default: throw new ScriptException($"fields of type {type} are not supported");
        }
    }

    /// <summary>
    /// Pushes exactly one value for each call; PbLibrary.Unpack counts its results by that. Input
    /// that ends too early makes CodedInputStream throw.
    /// </summary>
    public static void Push(ScriptState state, CodedInputStream input, Type type)
    {
        switch (type)
        {
            case Type.Double: state.Push(input.ReadDouble()); break;
            case Type.Float: state.Push(input.ReadFloat()); break;
            case Type.Int64: state.Push(input.ReadInt64()); break;
            case Type.Uint64: state.Push(input.ReadUInt64()); break;
            case Type.Int32 or Type.Enum: state.Push(input.ReadInt32()); break;
            case Type.Fixed64: state.Push(input.ReadFixed64()); break;
            case Type.Fixed32: state.Push(input.ReadFixed32()); break;
            case Type.Bool: state.Push(input.ReadBool()); break;
            case Type.String or Type.Bytes: Lua.PushBytes(state.Stack, input.ReadBytes().Span); break;
            case Type.Uint32: state.Push(input.ReadUInt32()); break;
            case Type.Sfixed32: state.Push(input.ReadSFixed32()); break;
            case Type.Sfixed64: state.Push(input.ReadSFixed64()); break;
            case Type.Sint32: state.Push(input.ReadSInt32()); break;
            case Type.Sint64: state.Push(input.ReadSInt64()); break;
            default: throw new ScriptException($"fields of type {type} are not supported");
        }
    }

    /// <summary>What a field holds that was not sent.</summary>
    public static void PushZero(ScriptState state, Type type)
    {
        // Numbers of whatever width start as a plain 0. The decoder handles enums itself, to give
        // the name instead.
        if (type == Type.Bool) state.Push(false);
        else if (type is Type.String or Type.Bytes) state.Push("");
        else state.Push(0);
    }

    /// <summary>Whether a value is what <see cref="PushZero"/> gives.</summary>
    public static bool IsZero(ScriptState state, Type type, int index) => Lua.TypeOf(state.Stack, index) switch
    {
        ELuaType.Boolean => type == Type.Bool && Lua.ToBoolean(state.Stack, index) == 0,
        ELuaType.String => type is Type.String or Type.Bytes && Lua.Length(state.Stack, index) == 0,
        ELuaType.Number => type is not (Type.Bool or Type.String or Type.Bytes) && Lua.ToNumber(state.Stack, index) == 0,
        _ => false,
    };

    /// <summary>
    /// Numbers are refused rather than converted, because Lua's own conversion to a string changes
    /// the stack slot and would disturb PbEncoder's walk over a map's keys.
    /// </summary>
    public static ReadOnlySpan<byte> ReadBytes(ScriptState state, int index) => Lua.TypeOf(state.Stack, index) == ELuaType.String
        ? Lua.GetBytes(state.Stack, index)
        : throw new ScriptException($"string expected, got {state.Describe(index)}");
}
