using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting.Tests;

public sealed class LibraryTests : Machine
{
    [Fact]
    public void Native_modules_answer_to_require()
    {
        Assert.Equal("[1,{\"a\":true}]", Lua.Run<string>("return require 'cjson'.encode { 1, { a = true } }"));
        Assert.Equal("nil", Lua.Run<string>("return tostring(require 'cjson.safe'.decode '{')"));
        Assert.Equal(4, Lua.Run<int>("local lpeg = require 'lpeg' return lpeg.match(lpeg.R '09' ^ 1, '123a')"));
    }

    [Theory]
    [InlineData("pack('<i4>Hb', -2, 258, 7)", "FEFFFFFF010207")]
    [InlineData("pack('<!4bi4', 1, 2)", "0100000002000000")]
    [InlineData("pack('>I8dsc2', '18446744073709551615', 1, 'ab', 'cde')", "FFFFFFFFFFFFFFFF3FF00000000000006162006364")]
    public void Struct_packs(string call, string expected) =>
        Assert.Equal(expected, Convert.ToHexString(Lua.Run<byte[]>($"return require 'struct'.{call}")));

    [Fact]
    public void Struct_unpacks_what_it_packed()
    {
        Assert.Equal("-2 258 0.5 text cd 27", Lua.Run<string>("""
            local s = require 'struct'
            local data = s.pack('>i3Hfsbc0x<l', -2, 258, 0.5, 'text', 2, 'cd', 5)
            local a, b, c, d, e, place, f = s.unpack('>i3Hfsbc0x', data)
            return table.concat({ a, b, c, d, e, (select(2, s.unpack('<l', data, place))) }, ' ')
            """));
        Assert.Contains("too short", Assert.Throws<ScriptException>(() => Lua.Run("require 'struct'.unpack('i4', 'abc')")).Message);
    }

    [Fact]
    public void Messages_are_encoded_and_decoded_by_their_description()
    {
        Load(Schema);

        var bytes = Lua.Run<byte[]>("""
            pb = require "pb"
            return pb.encode("test.Order", {
                Id = "9007199254740993", Buyer = { Name = "Ann\0", Kind = "GUEST" }, Prices = { 1.5, 2 }, Signed = { -1, 300 },
                Lines = { { Name = "a" }, { Name = "b", Kind = 7 } }, Stock = { x = 3 }, Unknown = 5,
            })
            """);

        Assert.Equal(
            "0881808080808080101208" + "0A04416E6E00" + "1001" + "1A080000C03F00000040" + "220301D804" + "2A030A0161" + "2A050A01621007" + "32050A01781003",
            Convert.ToHexString(bytes));
        Assert.Equal("9007199254740993 Ann\0 GUEST 2 300 a NONE 7 3 nil 0", With<byte[], string>(bytes, """
            local o = pb.decode(".test.Order", value)
            local texts = { o.Id, o.Buyer.Name, o.Buyer.Kind, o.Prices[2], o.Signed[2], o.Lines[1].Name, o.Lines[1].Kind, o.Lines[2].Kind, o.Stock.x,
                tostring(pb.decode("test.Order", "").Buyer), #pb.decode("test.Order", "").Lines }
            return table.concat(texts, " ")
            """));
        Assert.Equal("1 GUEST nil", Lua.Run<string>("return pb.enum('test.Kind', 'GUEST') .. ' ' .. pb.enum('test.Kind', 1) .. ' ' .. tostring(pb.enum('test.Kind', 'X'))"));
    }

    [Theory]
    [InlineData("pb.encode('test.Order', { Lines = { { Name = {} } } })", "test.Person.Name: string expected, got table")]
    [InlineData("pb.encode('test.Order', { Stock = { x = 'many' } })", "test.Order.Stock: int expected, got string")]
    [InlineData("pb.encode('test.Nothing', {})", "type 'test.Nothing' does not exist")]
    [InlineData("pb.decode('test.Order', '\\18\\99')", "InvalidProtocolBufferException")]
    [InlineData("(function() local t = {} t.Inner = t pb.encode('test.Person', t) end)()", "nested too deeply")]
    public void Bad_messages_are_script_errors(string call, string expected)
    {
        Load(Schema);
        Assert.Contains(expected, Assert.Throws<ScriptException>(() => Lua.Run($"local pb = require 'pb' local _ = {call}")).Message);
    }

    [Fact]
    public void Single_protocol_values_are_packed_and_read() => Assert.Equal("3 300 text -5 0.5 1065353216", Lua.Run<string>("""
        local data = require "pb.buffer".new():pack("vs", 300, "text"):pack("jf", -5, 0.5):result()
        local slice = require "pb.slice".new(data)
        local number = slice:unpack("v")
        local text, signed, fraction = slice:unpack("sjf")
        return table.concat({ require "pb.conv".encode_sint32(-2), number, text, signed, fraction, require "pb.conv".encode_float(1) }, " ")
        """));

    /// <summary>A description as the protocol compiler writes it.</summary>
    static FileDescriptorSet Schema => FileDescriptorSet.Parser.ParseJson("""
        { "file": [{ "name": "test.proto", "package": "test", "syntax": "proto3",
          "enumType": [{ "name": "Kind", "value": [{ "name": "NONE", "number": 0 }, { "name": "GUEST", "number": 1 }] }],
          "messageType": [
            { "name": "Person", "field": [
              { "name": "Name", "number": 1, "type": "TYPE_STRING" },
              { "name": "Kind", "number": 2, "type": "TYPE_ENUM", "typeName": ".test.Kind" },
              { "name": "Inner", "number": 3, "type": "TYPE_MESSAGE", "typeName": ".test.Person" }] },
            { "name": "Order",
              "nestedType": [{ "name": "StockEntry", "options": { "mapEntry": true }, "field": [
                { "name": "key", "number": 1, "type": "TYPE_STRING" }, { "name": "value", "number": 2, "type": "TYPE_INT32" }] }],
              "field": [
              { "name": "Id", "number": 1, "type": "TYPE_INT64" },
              { "name": "Buyer", "number": 2, "type": "TYPE_MESSAGE", "typeName": ".test.Person" },
              { "name": "Prices", "number": 3, "type": "TYPE_FLOAT", "label": "LABEL_REPEATED" },
              { "name": "Signed", "number": 4, "type": "TYPE_SINT32", "label": "LABEL_REPEATED" },
              { "name": "Lines", "number": 5, "type": "TYPE_MESSAGE", "typeName": ".test.Person", "label": "LABEL_REPEATED" },
              { "name": "Stock", "number": 6, "type": "TYPE_MESSAGE", "typeName": ".test.Order.StockEntry", "label": "LABEL_REPEATED" }] }] }] }
        """);

    void Load(FileDescriptorSet schema)
    {
        using var load = Lua.Run<ScriptFunction>("return require('pb').load");
        load.Call(schema.ToByteArray());
    }
}
