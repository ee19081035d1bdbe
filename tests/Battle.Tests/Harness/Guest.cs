using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>Another human's connection to the host. It sends real messages and notes the answers, but has no world of its own.</summary>
public sealed class Guest
{
    readonly LocalConnection onServer, own;
    readonly MessageReceiver answers = new(new NetworkObjects());

    /// <summary>Connects, and shows a session.</summary>
    public Guest(string session)
    {
        Session = session;
        (onServer, own) = LocalConnection.NewPair();
        own.Ignored = MessageReceiver.MostIgnoredLogged;
        answers.Register<PlayerConnectMessage>((_, message) => Answers.Add(message.code), needsAuthentication: false);
        answers.Register<PlayerCreateRspMessage>((_, message) => Answers.Add(message.code), needsAuthentication: false);
        answers.Register<ConnectPlayerRspMessage>((_, message) => Answers.Add(message.code), needsAuthentication: false);
        answers.Register(MessageIds.Packed, Unpack, needsAuthentication: false);
        answers.Register(MessageIds.Call, NoteCall, needsAuthentication: false);
        FrameLoop.Receive.Add(() => own.Receive(answers));
        NetworkServer.Connect(onServer);
        Send(new AuthRequestMessage(session));
    }

    public string Session { get; }

    /// <summary>As the server knows it: an owner, an observer.</summary>
    public Connection Connection => onServer;

    /// <summary>To each join, create and bind, in order.</summary>
    public List<ServerErrorCode> Answers { get; } = [];

    /// <summary>Give him a list, and he notes the name of each call that reaches him.</summary>
    public List<string>? Told { get; set; }

    /// <summary>The server has handled it when the call returns.</summary>
    public void Send<T>(T message) where T : struct, INetworkMessage
    {
        own.Send(message);
        own.Flush();
        onServer.Receive(NetworkServer.Receiver);
    }

    /// <summary>Sends a command over the wire, to whosever component. The server has handled it when the call returns.</summary>
    public void SendCommand(NetworkComponent target, WireCommand command, object?[] arguments)
    {
        own.Append(command.Write(target, arguments));
        own.Flush();
        onServer.Receive(NetworkServer.Receiver);
    }

    /// <summary>Sends, and runs frames until the server has answered.</summary>
    public ServerErrorCode Ask<T>(T message) where T : struct, INetworkMessage
    {
        var count = Answers.Count;
        Send(message);
        TestBattle.RunUntil(() => Answers.Count > count, $"the answer to {typeof(T).Name}");
        return Answers[count];
    }

    public CreatePlayerMessage CreateMessage(string playerId, string? team = null) =>
        new() { PlayerID = playerId, PlayerSessionID = Session, TeamId = team ?? playerId, canBeWatchBattle = true };

    /// <summary>Asks for a character and takes it; also the way back after <see cref="Disconnect"/>, for a new guest with the same session.</summary>
    public ServerErrorCode Join(string playerId, string? team = null) =>
        Ask(CreateMessage(playerId, team)) is not ServerErrorCode.OK and var refusal ? refusal : Ask(new RequestConnectPlayerMessage(playerId));

    /// <summary>Reads now what the next frame would bring.</summary>
    public void Listen()
    {
        onServer.Flush();
        own.Receive(answers);
    }

    public void Disconnect()
    {
        onServer.Disconnect();
        NetworkServer.Disconnect(onServer);
    }

    void Unpack(Connection from, NetworkReader reader)
    {
        var messages = PackedMessages.Unpack(reader);
        answers.Receive(from, messages, 0, messages.Length);
    }

    /// <summary>What the server makes of a battle, as others are told.</summary>
    void NoteCall(Connection from, NetworkReader reader)
    {
        if (Told == null && !ScreenNotes.IsWanted) return;
        var o = BattleHelper.GetNetWorkIdentity(reader.ReadUInt32());
        var place = reader.ReadByte();
        if (o == null || place >= o.All.Length) return;
        var call = o.All[place].DescribeCall(reader);
        Told?.Add(call.Split(' ')[^1]);
        if (ScreenNotes.IsWanted) ScreenNotes.Add($"{Session} is told: {o.All[place].GetType().Name} {call}");
    }
}
