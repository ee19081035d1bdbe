/*
 * Checks that the Lua pb module and the generated C# classes agree on the lobby's packet, in both
 * directions. The scripts define global functions, which the test fetches by running "return ..."
 * in the started Lua state: request builds a packet for C# to parse, and answer sums up one that
 * C# built.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Md;
using Tavrin.Content;
using Tavrin.Scripting;
using TcpSocket.Proto;

namespace Tavrin.Game.Tests.Content;

public sealed class ScriptProtocolTests
{
    [Fact]
    public void Scripts_and_program_read_each_others_packets()
    {
        ScriptFiles.Start("""
            local pb = require "pb"
            schema = pb.load
            function request()
                return pb.encode("cmdpkg.CmdPacket", {
                    Head = { Cmd = pb.enum("md.GAME_CMD", "GAME_CMD_LOGIN"), TransType = "RESPONSE", Options = { key = "value" } },
                    Body = pb.encode("md.Notice", {}) .. "\0\1",
                })
            end
            function answer(bytes)
                local packet = pb.decode("cmdpkg.CmdPacket", bytes)
                return packet.Head.Cmd .. packet.Head.TransType .. packet.Head.Options.a .. #packet.Body
            end
            return { Start = function() end }
            """);
        var lua = LuaManager.instance!.lua!;
        using var load = lua.Run<ScriptFunction>("return schema");
        // The schemas come before either function runs, as encode, decode and enum look types up
        // by name.
        load.Call(new FileDescriptorSet { File = { CmdpkgReflection.Descriptor.ToProto(), CmdReflection.Descriptor.ToProto(), SubnoticeReflection.Descriptor.ToProto() } }.ToByteArray());

        // An empty Notice encodes to no bytes, so the body is just 0 and 1.
        var packet = CmdPacket.Parser.ParseFrom(lua.Run<byte[]>("return request()"));
        Assert.Equal(new CmdPacket
        {
            Head = new PkgHead { Cmd = (uint)GAME_CMD.Login, TransType = TRANS_TYPE.Response, Options = { ["key"] = "value" } },
            Body = ByteString.CopyFrom(0, 1),
        }, packet);

        using var answer = lua.Run<ScriptFunction>("return answer");
        packet = new CmdPacket { Head = new PkgHead { Cmd = 7, Options = { ["a"] = "b" } }, Body = ByteString.CopyFrom(new byte[300]) };
        // Cmd 7, the unset TransType, which scripts read as the name of its zero value, option a,
        // and the body's length.
        Assert.Equal("7REQUESTb300", answer.Ask<byte[], string>(packet.ToByteArray()));
    }
}
