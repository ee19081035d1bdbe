using System.Net;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>
/// Answers this process's own client over a real socket, as a battle server does until he has loaded the map. It gives
/// him no character.
/// </summary>
sealed class PretendServer : IDisposable
{
    readonly Transport transport;
    readonly MessageReceiver questions = new(new NetworkObjects());
    Connection? client;

    public PretendServer(int model, int map, int match)
    {
        ScreenNotes.UseRealTime();
        Answer<AuthRequestMessage, AuthResponseMessage>(static _ => new(0, ""));
        Answer<CheckPlayerConnectMessage, PlayerConnectMessage>(_ => new() { code = ServerErrorCode.OK, modelID = model, mapID = map, matchID = match });
        Answer<CreatePlayerMessage, PlayerCreateRspMessage>(player =>
        {
            Player = player;
            return new(ServerErrorCode.OK);
        });
        questions.Register<RequestConnectPlayerMessage>((_, _) => IsAskedForCharacter = true, needsAuthentication: false);
        questions.Register(MessageIds.Packed, Unpack, needsAuthentication: false);
        transport = new Transport
        {
            Receiver = questions,
            HasRoom = static () => true,
            Connected = Greet,
            Disconnected = static (_, _) => { },
            Failed = static reason => Assert.Fail(reason),
            SocketFailed = static _ => { },
        };
        Assert.True(transport.Listen(IPAddress.Loopback, 0));
        FrameLoop.Receive.Add(Poll);
    }

    public int Port => transport.Port;

    /// <summary>What he said of himself.</summary>
    public CreatePlayerMessage Player { get; private set; }

    /// <summary>He has the map, and wants to play.</summary>
    public bool IsAskedForCharacter { get; private set; }

    /// <summary>His line breaks.</summary>
    public void Dispose()
    {
        FrameLoop.Receive.Remove(Poll);
        transport.Stop();
    }

    void Answer<TQuestion, TAnswer>(Func<TQuestion, TAnswer> answer) where TQuestion : struct, INetworkMessage where TAnswer : struct, INetworkMessage =>
        questions.Register<TQuestion>((from, question) => from.Send(answer(question)), needsAuthentication: false);

    void Poll()
    {
        transport.Poll();
        client?.Flush();
    }

    void Greet(Connection connection)
    {
        client = connection;
        client.Ignored = MessageReceiver.MostIgnoredLogged;
        client.Append(BitConverter.GetBytes(MessageIds.Ready));
    }

    void Unpack(Connection from, NetworkReader reader)
    {
        var messages = PackedMessages.Unpack(reader);
        questions.Receive(from, messages, 0, messages.Length);
    }
}
