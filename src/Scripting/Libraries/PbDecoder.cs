/*
 * Reads a protocol message from bytes and builds its Lua table directly on the stack. Decode first
 * has PushEmpty make a table of defaults, then Merge goes through the input tag by tag and
 * replaces, extends or merges what is there. Append handles lists and maps, PushValue single
 * values, and nested messages lead back to Merge. The methods find their tables by stack position,
 * so each must leave the stack as its caller expects it.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

/// <summary>
/// Turns messages into script tables. Lists and maps are always there, enums come as their names, and unknown fields
/// are passed over. What comes twice is merged.
/// </summary>
sealed class PbDecoder(ScriptState state, PbSchema schema)
{
    /// <summary>
    /// The outermost message has depth 0, so depth 100 still passes and 101 throws.
    /// </summary>
    const int DeepestMessage = 100;

    /// <summary>Leaves the table on the stack.</summary>
    public void Decode(PbMessage message, CodedInputStream input)
    {
        PushEmpty(message);
        Merge(message, input, depth: 0);
    }

    /// <summary>
    /// Pushes one new table. Fields without a zero, such as single messages, stay missing, which
    /// also keeps a message type that contains itself from recursing without end.
    /// </summary>
    void PushEmpty(PbMessage message)
    {
        Lua.NewTable(state.Stack, 0, message.Fields.Length);
        foreach (var field in message.Fields)
        {
            // Both halves of a map's pair are always there, even a message that wasn't sent.
            if (!field.IsRepeated && !field.HasZero && !message.IsMapEntry) continue;
            state.Push(field.Name);
            if (field.IsRepeated) Lua.NewTable(state.Stack);
            else if (field.IsMessage) PushEmpty(schema.GetMessage(field.TypeName));
            else if (field.Type == FieldDescriptorProto.Types.Type.Enum) PushEnum(field, 0);
            else PbWire.PushZero(state, field.Type);
            Lua.RawSet(state.Stack, -3);
        }
    }

    /// <summary>Reads into the table on top of the stack.</summary>
    void Merge(PbMessage message, CodedInputStream input, int depth)
    {
        // Pushing through Lua's API does not enlarge the stack, so each level reserves its slots
        // before it uses them.
        if (depth > DeepestMessage || Lua.CheckStack(state.Stack, 16) == 0) throw new ScriptException("message nested too deeply");
        var table = Lua.GetTop(state.Stack);
        for (var tag = input.ReadTag(); tag != 0; tag = input.ReadTag())
        {
            var wire = WireFormat.GetTagWireType(tag);
            var field = message.Find(WireFormat.GetTagFieldNumber(tag));
            // A repeated number may come as a block or one by one, whatever its description says.
            // For a repeated int32, a length-delimited tag means a block and a varint tag a single
            // item.
            var isBlock = field is { IsRepeated: true } && wire == WireFormat.WireType.LengthDelimited && PbWire.CanPack(field.Type);
            if (field == null || !isBlock && wire != PbWire.GetWireType(field.Type))
            {
                // The value must be read past, or the next tag would be taken from the middle of
                // it.
                input.SkipLastField();
                continue;
            }
            // One copy of the name is used up by RawGet, which leaves the present value in its
            // place; the other waits below for the RawSet that ends the round.
            state.Push(field.Name);
            Lua.PushCopy(state.Stack, -1);
            Lua.RawGet(state.Stack, table);
            if (field.IsRepeated)
            {
                Append(field, isBlock ? input.ReadBytes().CreateCodedInput() : input, isBlock, depth);
            }
            else if (field.IsMessage && !Lua.IsMissing(state.Stack, -1))
            {
                // The table from before is filled further and then stored under its name again, so
                // fields sent earlier survive.
                Merge(schema.GetMessage(field.TypeName), input.ReadBytes().CreateCodedInput(), depth + 1);
            }
            else
            {
                // For a single value the last one sent wins, so the old one makes room.
                Lua.Pop(state.Stack);
                PushValue(field, input, depth);
            }
            Lua.RawSet(state.Stack, table);
        }
    }

    /// <summary>Adds to the list or map on top of the stack.</summary>
    void Append(PbField field, CodedInputStream input, bool isBlock, int depth)
    {
        var list = Lua.GetTop(state.Stack);
        if (field.IsMessage && schema.GetMessage(field.TypeName) is { IsMapEntry: true } entry)
        {
            // The pair becomes a table at list + 1. The loop then pushes its key and its value, in
            // this order because fields are sorted by number, and RawSet takes both into the map.
            // A key that comes twice keeps the later value.
            PushValue(field, input, depth);
            foreach (var part in entry.Fields)
            {
                state.Push(part.Name);
                Lua.RawGet(state.Stack, list + 1);
            }
            Lua.RawSet(state.Stack, list);
            Lua.Pop(state.Stack);
            return;
        }

        // Counting goes on from what is there, so a list may arrive in several parts: after a
        // block with two items, the next item gets index 3.
        var count = (int)Lua.Length(state.Stack, list);
        while (!isBlock || !input.IsAtEnd)
        {
            PushValue(field, input, depth);
            Lua.RawSet(state.Stack, list, ++count);
            if (!isBlock) return;
        }
    }

    /// <summary>
    /// Pushes exactly one value. A message starts from its defaults and is read from a stream of
    /// its own bytes, so that Merge stops at its end.
    /// </summary>
    void PushValue(PbField field, CodedInputStream input, int depth)
    {
        if (field.IsMessage)
        {
            var message = schema.GetMessage(field.TypeName);
            PushEmpty(message);
            Merge(message, input.ReadBytes().CreateCodedInput(), depth + 1);
        }
        else if (field.Type == FieldDescriptorProto.Types.Type.Enum) PushEnum(field, input.ReadInt32());
        else PbWire.Push(state, input, field.Type);
    }

    /// <summary>
    /// A number without a name is given as it is, and the encoder takes numbers for enums too.
    /// </summary>
    void PushEnum(PbField field, int number)
    {
        if (schema.GetEnum(field.TypeName).GetName(number) is { } name) state.Push(name);
        else state.Push(number);
    }
}
