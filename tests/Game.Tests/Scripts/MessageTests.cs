/*
 * Checks that Lua scripts can decode the lobby's protobuf messages. Filled and ValueOf call each
 * other to build a message of a given type with its fields set, and Decode turns its bytes into a
 * Lua call of pb.decode. The test first comes online, because the scripts know the messages only
 * from then on, and then runs one decode per message type in the script state of LuaManager.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Tavrin.Content;
using Tavrin.Game.Tests.Lobby;

namespace Tavrin.Game.Tests.Scripts;

/// <summary>The lobby's messages, as the shipped scripts know them once they are online.</summary>
public sealed class MessageTests
{
    [Fact]
    public void The_scripts_can_read_a_message_whatever_it_holds()
    {
        _ = new LobbyTests();
        using var services = LobbyTests.ComeOnline();
        var lua = LuaManager.instance!.lua!;
        foreach (var type in SchemaTests.Files.SelectMany(static file => file.MessageTypes)) lua.Run(Decode(type));
        // Numbers are filled with 1 and a list gets one entry, which Lua finds at index 1, so the
        // innermost id must come back as 1.
        Assert.Equal(1, lua.Run<int>(Decode(Md.GetSummaryRsp.Descriptor) + ".BattleSummary.Players[1].SummaryRewards[1].PropsId"));

        // Each byte becomes a backslash and three digits, so 10 is written \010. With fewer digits
        // Lua would take a following digit into the escape, and a raw quote or line break would
        // end the string.
        static string Decode(MessageDescriptor type) =>
            $"return require('pb').decode('{type.FullName}', '{string.Concat(Filled(type).ToByteArray().Select(static each => $"\\{each:000}"))}')";
    }

    /// <summary>Every field has a value, and each list an entry.</summary>
    static IMessage Filled(MessageDescriptor type)
    {
        var message = type.Parser.ParseFrom(ByteString.Empty);
        foreach (var field in type.Fields.InDeclarationOrder())
        {
            // Maps are asked for first, since protobuf counts a map field as repeated too and the
            // list branch would fail on its cast.
            if (field.IsMap)
            {
                var (key, value) = (field.MessageType.FindFieldByNumber(1), field.MessageType.FindFieldByNumber(2));
                ((IDictionary)field.Accessor.GetValue(message)).Add(ValueOf(key), ValueOf(value));
            }
            else if (field.IsRepeated) ((IList)field.Accessor.GetValue(message)).Add(ValueOf(field));
            else field.Accessor.SetValue(message, ValueOf(field));
        }
        return message;
    }

    /// <summary>
    /// The boxed value must have the exact type of the property, since reflection doesn't convert:
    /// 1u for a uint, 1L for a long. The last arm leaves an int for the signed 32-bit kinds. A
    /// message type that contains itself would recurse without end here.
    /// </summary>
    static object ValueOf(FieldDescriptor field) => field.FieldType switch
    {
        FieldType.Message => Filled(field.MessageType),
        FieldType.Enum => Enum.ToObject(field.EnumType.ClrType, 1),
        FieldType.String => "a",
        FieldType.Bytes => ByteString.CopyFromUtf8("a"),
        FieldType.Bool => true,
        FieldType.UInt32 or FieldType.Fixed32 => 1u,
        FieldType.Int64 or FieldType.SInt64 or FieldType.SFixed64 => 1L,
        FieldType.UInt64 or FieldType.Fixed64 => 1ul,
        FieldType.Float => 1f,
        FieldType.Double => 1.0,
        _ => 1,
    };
}
