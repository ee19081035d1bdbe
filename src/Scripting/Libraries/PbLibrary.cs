using Google.Protobuf;
using Google.Protobuf.Reflection;
using Type = Google.Protobuf.Reflection.FieldDescriptorProto.Types.Type;

namespace Tavrin.Scripting;

/// <summary>
/// The module "pb": encodes and decodes protocol messages by their descriptions, which scripts load as the files that
/// the protocol compiler writes.
/// </summary>
sealed class PbLibrary
{
    /// <summary>The letters by which pack and unpack name single values.</summary>
    static readonly Dictionary<char, Type> formats = new()
    {
        ['v'] = Type.Uint64,
        ['d'] = Type.Fixed32,
        ['q'] = Type.Fixed64,
        ['s'] = Type.Bytes,
        ['b'] = Type.Bool,
        ['f'] = Type.Float,
        ['F'] = Type.Double,
        ['i'] = Type.Int32,
        ['I'] = Type.Int64,
        ['j'] = Type.Sint32,
        ['J'] = Type.Sint64,
        ['u'] = Type.Uint32,
        ['U'] = Type.Uint64,
        ['x'] = Type.Fixed32,
        ['X'] = Type.Fixed64,
        ['y'] = Type.Sfixed32,
        ['Y'] = Type.Sfixed64,
    };

    readonly PbSchema schema = new();

    public PbLibrary() => Functions = new()
    {
        ["load"] = Load,
        ["encode"] = Encode,
        ["decode"] = Decode,
        ["enum"] = FindEnumValue,
        ["pack"] = Pack,
        ["unpack"] = Unpack,
    };

    public Dictionary<string, Func<ScriptState, int>> Functions { get; }

    int Load(ScriptState state)
    {
        schema.Load(FileDescriptorSet.Parser.ParseFrom(PbWire.ReadBytes(state, 1)));
        state.Push(true);
        return 1;
    }

    int Encode(ScriptState state)
    {
        Lua.PushBytes(state.Stack, new PbEncoder(state, schema).Encode(schema.GetMessage(state.Read<string>(1)), 2));
        return 1;
    }

    int Decode(ScriptState state)
    {
        new PbDecoder(state, schema).Decode(schema.GetMessage(state.Read<string>(1)), new CodedInputStream(PbWire.ReadBytes(state, 2).ToArray()));
        return 1;
    }

    /// <summary>The number of a name, or the name of a number; nil when the enum has neither.</summary>
    int FindEnumValue(ScriptState state)
    {
        var type = schema.GetEnum(state.Read<string>(1));
        if (Lua.TypeOf(state.Stack, 2) == ELuaType.String) state.Push(type.GetNumber(state.Read<string>(2)));
        else state.Push(type.GetName(state.Read<int>(2)));
        return 1;
    }

    /// <summary>Gives the values after the format as one string.</summary>
    static int Pack(ScriptState state)
    {
        var bytes = new MemoryStream();
        var output = new CodedOutputStream(bytes);
        var index = 1;
        foreach (var letter in state.Read<string>(1)) PbWire.Write(output, GetFormat(letter), state, ++index);
        output.Flush();
        Lua.PushBytes(state.Stack, bytes.ToArray());
        return 1;
    }

    /// <summary>Reads values from a string, from the given place on. Gives the next place, then the values.</summary>
    static int Unpack(ScriptState state)
    {
        var bytes = PbWire.ReadBytes(state, 1).ToArray();
        var format = state.Read<string>(2);
        var start = Lua.IsMissing(state.Stack, 3) ? 0 : Math.Clamp(state.Read<int>(3) - 1, 0, bytes.Length);
        if (Lua.CheckStack(state.Stack, format.Length + 2) == 0) throw new ScriptException("too many results");
        var input = new CodedInputStream(bytes, start, bytes.Length - start);
        var first = Lua.GetTop(state.Stack) + 1;
        foreach (var letter in format) PbWire.Push(state, input, GetFormat(letter));
        state.Push(start + input.Position + 1);
        Lua.Insert(state.Stack, first);
        return format.Length + 1;
    }

    static Type GetFormat(char letter) =>
        formats.TryGetValue(letter, out var type) ? type : throw new ScriptException($"invalid format '{letter}'");
}
