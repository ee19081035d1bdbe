/*
 * Writes a Lua table as a protocol message, led by the message's fields rather than by the table's
 * keys. Encode looks up each field's name and hands the value to WriteField, which separates
 * single values, maps and lists. Nested messages come back to Encode and are finished as byte
 * arrays first, because their length has to stand before them. Tables and values are passed as
 * absolute stack positions, which stay valid while more is pushed. The field in hand is kept in a
 * shared tuple, from which the public Encode completes error messages.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

/// <summary>
/// Turns script tables into messages. Fields that a table lacks, and zeros, are not sent; what it has besides is
/// ignored.
/// </summary>
sealed class PbEncoder(ScriptState state, PbSchema schema)
{
    /// <summary>
    /// This also ends the walk through a table that contains itself.
    /// </summary>
    const int DeepestMessage = 100;

    /// <summary>What is being written, for the message of an error.</summary>
    (PbMessage? Message, PbField? Field) current;

    /// <summary>Encodes the table at a place of the stack, counted from 1.</summary>
    public byte[] Encode(PbMessage message, int table)
    {
        // The names are added only here, once, however deep the error arose. An error from before
        // the first field, such as an argument that is no table, goes out unchanged.
        try
        {
            return Encode(message, table, depth: 0);
        }
        catch (ScriptException error) when (current.Field != null)
        {
            throw new ScriptException($"{current.Message!.Name}.{current.Field.Name}: {error.Message}");
        }
    }

    byte[] Encode(PbMessage message, int table, int depth)
    {
        if (Lua.TypeOf(state.Stack, table) != ELuaType.Table) throw new ScriptException($"table expected, got {state.Describe(table)}");
        if (depth > DeepestMessage || Lua.CheckStack(state.Stack, 8) == 0) throw new ScriptException("message nested too deeply");
        var bytes = new MemoryStream();
        var output = new CodedOutputStream(bytes);
        foreach (var field in message.Fields)
        {
            state.Push(field.Name);
            // The raw lookup replaces the name by its value and ignores metatables, so inherited
            // values count as missing.
            Lua.RawGet(state.Stack, table);
            current = (message, field);
            if (!Lua.IsMissing(state.Stack, -1)) WriteField(output, field, depth);
            Lua.Pop(state.Stack);
        }
        // CodedOutputStream holds bytes back in a buffer; without the flush the array would lack
        // them.
        output.Flush();
        return bytes.ToArray();
    }

    /// <summary>
    /// Expects the value on top of the stack and leaves it there for Encode to pop.
    /// </summary>
    void WriteField(CodedOutputStream output, PbField field, int depth)
    {
        var value = Lua.GetTop(state.Stack);
        if (!field.IsRepeated)
        {
            WriteSingle(output, field, value, depth);
            return;
        }
        if (Lua.TypeOf(state.Stack, value) != ELuaType.Table) throw new ScriptException($"table expected, got {state.Describe(value)}");
        if (field.IsMessage && schema.GetMessage(field.TypeName) is { IsMapEntry: true } entry)
        {
            WriteMap(output, field, entry, value, depth);
            return;
        }

        // A packed list needs its length in front, so the values are gathered apart. The int32
        // values 1, 2, 3 in field 4 become the bytes 22 03 01 02 03 in hex: tag, length, values.
        var packed = new MemoryStream();
        var block = field.IsPacked ? new CodedOutputStream(packed) : null;
        var count = (int)Lua.Length(state.Stack, value);
        for (var i = 1; i <= count; i++)
        {
            Lua.RawGet(state.Stack, value, i);
            // Items skip the test for zero in WriteSingle: leaving out a zero would move all later
            // items forward.
            if (block == null) WriteTagged(output, field, value + 1, depth);
            else WriteValue(block, field, value + 1, depth);
            Lua.Pop(state.Stack);
        }
        // An empty list sends nothing, not even a tag.
        if (block == null || count == 0) return;
        block.Flush();
        output.WriteTag(field.Number, WireFormat.WireType.LengthDelimited);
        output.WriteBytes(ByteString.CopyFrom(packed.ToArray()));
    }

    void WriteMap(CodedOutputStream output, PbField field, PbMessage entry, int map, int depth)
    {
        // Nil asks Next for the first pair. Each round has the key at map + 1 and the value at map
        // + 2, and pops only the value, since Next needs the key to go on. The key must not be
        // converted in place, or Next would lose its way.
        Lua.PushNil(state.Stack);
        while (Lua.Next(state.Stack, map) != 0)
        {
            var bytes = new MemoryStream();
            var pair = new CodedOutputStream(bytes);
            // Fields are sorted by number, so the key comes first. A zero half may be left out,
            // but the pair itself is sent even when it is empty; the decoder puts the zeros back.
            WriteSingle(pair, entry.Fields[0], map + 1, depth);
            WriteSingle(pair, entry.Fields[1], map + 2, depth);
            pair.Flush();
            output.WriteTag(field.Number, WireFormat.WireType.LengthDelimited);
            output.WriteBytes(ByteString.CopyFrom(bytes.ToArray()));
            Lua.Pop(state.Stack);
        }
    }

    /// <summary>
    /// Zeros are left out only where the reader will assume them. A field without HasZero, such as
    /// a member of a oneof, is sent even when zero, since its presence means something.
    /// </summary>
    void WriteSingle(CodedOutputStream output, PbField field, int value, int depth)
    {
        if (!field.HasZero || !IsZero(field, value)) WriteTagged(output, field, value, depth);
    }

    void WriteTagged(CodedOutputStream output, PbField field, int value, int depth)
    {
        output.WriteTag(field.Number, PbWire.GetWireType(field.Type));
        WriteValue(output, field, value, depth);
    }

    void WriteValue(CodedOutputStream output, PbField field, int value, int depth)
    {
        // WriteBytes puts the length before the bytes, just as a nested message needs it. Enum
        // names are caught before PbWire, which reads enums as numbers only.
        if (field.IsMessage)
            output.WriteBytes(ByteString.CopyFrom(Encode(schema.GetMessage(field.TypeName), value, depth + 1)));
        else if (IsEnumName(field, value))
            output.WriteInt32(ReadEnum(field, value));
        else
            PbWire.Write(output, field.Type, state, value);
    }

    /// <summary>
    /// An enum's name counts as zero when its number is 0.
    /// </summary>
    bool IsZero(PbField field, int value) => IsEnumName(field, value) ? ReadEnum(field, value) == 0 : PbWire.IsZero(state, field.Type, value);

    bool IsEnumName(PbField field, int value) =>
        field.Type == FieldDescriptorProto.Types.Type.Enum && Lua.TypeOf(state.Stack, value) == ELuaType.String;

    int ReadEnum(PbField field, int value)
    {
        var name = state.Read<string>(value);
        return schema.GetEnum(field.TypeName).GetNumber(name) ?? throw new ScriptException($"{field.TypeName.TrimStart('.')} has no value {name}");
    }
}
