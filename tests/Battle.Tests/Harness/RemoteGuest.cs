using System.Net;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Social;

namespace Tavrin.Battle.Tests;

/// <summary>Another human's connection, over a real socket, to a dedicated server in this process.</summary>
public sealed class RemoteGuest : IDisposable
{
    readonly Transport transport;
    readonly MessageReceiver answers = new(new NetworkObjects());
    readonly string playerId, session, team;
    Connection? own;

    /// <summary>Connects from an address of this machine, shows the session, and asks for a character as soon as it is let in.</summary>
    public RemoteGuest(string playerId, string session, string team, string from = "127.0.0.1")
    {
        (this.playerId, this.session, this.team) = (playerId, session, team);
        answers.Register<AuthResponseMessage>((_, message) => Answer(message.code == 0), needsAuthentication: false);
        answers.Register<PlayerCreateRspMessage>((_, _) => own!.Send(new RequestConnectPlayerMessage(playerId)), needsAuthentication: false);
        answers.Register(MessageIds.Packed, Unpack, needsAuthentication: false);
        answers.Register(MessageIds.Shortened, Restore, needsAuthentication: false);
        transport = new Transport
        {
            Receiver = answers,
            HasRoom = static () => false,
            Connected = Greet,
            Disconnected = static (_, _) => { },
            Failed = static reason => Assert.Fail(reason),
            SocketFailed = static _ => { },
        };
        Assert.True(transport.Listen(IPAddress.Parse(from), 0) && transport.Connect("127.0.0.1", NetworkServer.Port));
    }

    /// <summary>Null until the server has looked at the session.</summary>
    public bool? IsLetIn { get; private set; }

    public CharacterNetCore? Character => CharacterManager.GetCharacterDataServerByPlayerUID(playerId)?.CharCore;

    /// <summary>Runs the server's frames and theirs, at the pace of the sockets.</summary>
    public static void RunUntil(List<RemoteGuest> guests, Func<bool> isDone, string what)
    {
        ScreenNotes.UseRealTime();
        for (var end = Environment.TickCount64 + 60_000; !isDone(); Thread.Sleep(5))
        {
            Assert.True(Environment.TickCount64 < end, $"Waited in vain for {what}.");
            GameWorld.RunFrames(1);
            foreach (var guest in guests)
            {
                guest.transport.Poll();
                guest.own?.Flush();
            }
        }
    }

    public void Say(string text)
    {
        var player = Character!;
        var line = BattleTalkManager._SerializeItem(new BattleTalkInfo { m_PlayerNetId = player.NetId, m_Content = text });
        var command = WireCommand.AllOf(player.SyncNetComp).Find(static each => each.Name == "Cmd_ReceiveTeamMsgServer")!;
        own!.Append(command.Write(player.SyncNetComp, [team, line]));
    }

    public void AskForCharacter() => own!.Send(new CreatePlayerMessage { PlayerID = playerId, PlayerSessionID = session, TeamId = team });

    public void Dispose() => transport.Stop();

    void Greet(Connection server)
    {
        own = server;
        own.Ignored = MessageReceiver.MostIgnoredLogged;
        own.Send(new AuthRequestMessage(session));
    }

    void Unpack(Connection from, NetworkReader reader)
    {
        var messages = PackedMessages.Unpack(reader);
        answers.Receive(from, messages, 0, messages.Length);
    }

    void Restore(Connection from, NetworkReader reader)
    {
        var restored = new NetworkWriter();
        from.Repeats.Restore(reader, restored);
        answers.Receive(from, restored.Buffer, 0, restored.Length);
    }

    void Answer(bool isLetIn)
    {
        IsLetIn = isLetIn;
        if (isLetIn) AskForCharacter();
    }
}
