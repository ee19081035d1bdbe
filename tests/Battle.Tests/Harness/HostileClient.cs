using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>The shipped client in this process, matched by a real lobby. Beside what it sends by itself, it sends whatever the wire can carry.</summary>
public sealed class HostileClient
{
    /// <summary>What the server's --speed is to be.</summary>
    public const int Speed = 4;

    const int Batch = 500, MostMovementBytes = 40;
    const string Confirm = "Canvas/MessageView/box/buttons/confirm";

    readonly HostileValues values = new(seed: 39);
    readonly Dictionary<Type, List<WireCommand>> commands = [];
    CharacterNetCore player = null!;
    int lastPing = int.MinValue;

    /// <param name="lobby">HOST:PORT</param>
    /// <param name="match">The rows of BattleModel and BattleMatch: "1001-10".</param>
    public HostileClient(string lobby, string match, string teamCode)
    {
        LobbyAccess.Set(lobby.Split(':')[0], int.Parse(lobby.Split(':')[1], System.Globalization.CultureInfo.InvariantCulture));
        TestBattle.OpenLobby();
        LuaManager.instance!.lua!.Run($$"""
            Task.run(function()
                while not require("Online").is_connected do Task.wait(0) end
                require("Battle").play(Configs.BattleModel[{{match.Split('-')[0]}}], {{match.Split('-')[1]}}, "{{teamCode}}")
            end)
            """);
        WaitForBattle();
    }

    /// <summary>Another player, for whom it also tries to pass.</summary>
    public string? OthersId { get; init; }

    static Connection Line => NetworkClient.Connection!;

    /// <summary>At about the pace of the server.</summary>
    public static void RunUntil(Func<bool> isDone, string what)
    {
        ScreenNotes.UseRealTime();
        for (var end = Environment.TickCount64 + 300_000; !isDone(); GameWorld.RunFrames(1))
        {
            if (Environment.TickCount64 > end) Assert.Fail($"Waited in vain for {what}.\n{string.Join('\n', GameWorld.TakeErrors().Distinct().Take(10))}");
            Thread.Sleep(1000 / Speed / Time.FrameCap);
        }
    }

    /// <summary>Forgets what this client has logged.</summary>
    public static void End()
    {
        GameWorld.Restart();
        GameWorld.TakeErrors();
    }

    /// <summary>Only what the server has read counts: each batch is followed by a ping, which it answers in order.</summary>
    public void Send(int count)
    {
        for (var read = 0; read < count; read += Batch)
        {
            SendBatch();
            Assert.True(IsAnswered(), "The server has closed the line.");
        }
    }

    public void SendUnreadableAndComeBack()
    {
        Line.Append([.. BitConverter.GetBytes(MessageIds.Command), 1]);
        Assert.False(IsAnswered());
        RunUntil(static () => new KeyPointer(0).Tap(Scenes.FindObject(Confirm)), "the offer to reconnect");
        WaitForBattle();
    }

    public void GiveUp()
    {
        foreach (var (component, command) in CommandsOf(NetworkClient.Objects.Where(static o => o.HasAuthority)).Where(static each => each.Command.GivesUp))
            Line.Append(command.Write(component, values.ArgumentsOf(command, player)));
        IsAnswered();
        NetworkClient.Connection?.Disconnect();
    }

    void WaitForBattle()
    {
        RunUntil(static () => NetworkClient.Connection?.IsOpen == true && CharacterManager.GetLocalCharacter() != null && LuaManager.getViewObj("LoadingView") == null, "the battle");
        player = CharacterManager.GetLocalCharacter()!;
        // The shipped client would heed the answers to its false requests, and leave.
        NetworkClient.Register<PlayerConnectMessage>(static (_, _) => { });
        NetworkClient.Register<PlayerCreateRspMessage>(static (_, _) => { });
        NetworkClient.Register<ConnectPlayerRspMessage>(static (_, _) => { });
    }

    void SendBatch()
    {
        var objects = NetworkClient.Objects.ToArray();
        var own = CommandsOf(objects.Where(static o => o.HasAuthority)).Where(static each => !each.Command.GivesUp).ToArray();
        var all = CommandsOf(objects).Where(static each => !each.Component.HasAuthority).Concat(own).ToArray();
        values.NetIds.AddRange([.. objects.Select(static o => o.NetId).Except(values.NetIds)]);
        for (var i = 0; i < Batch; i++)
        {
            switch (values.Random.Next(20))
            {
                case 0: SendMessage(); break;
                case 1: SendNoise(values.Pick(objects)); break;
                case < 5: SendCommand(values.Pick(all)); break;
                default: SendCommand(values.Pick(own.Length > 0 ? own : all)); break;
            }
        }
    }

    void SendCommand((NetworkComponent Component, WireCommand Command) target) =>
        Line.Append(target.Command.Write(target.Component, values.ArgumentsOf(target.Command, player)));

    void SendMessage()
    {
        var ids = CharacterDataManager.instance!;
        var playerId = values.Pick(null, "", ids.PlayerUID, OthersId);
        var session = values.Pick(null, "", ids.PlayerSessionID);
        switch (values.Random.Next(5))
        {
            case 0: Line.Send(new AuthRequestMessage(session)); break;
            case 1: Line.Send(new CheckPlayerConnectMessage(playerId, session, values.Pick(true, false))); break;
            case 2: Line.Send((CreatePlayerMessage)values.Of(typeof(CreatePlayerMessage), player)! with { PlayerID = playerId, PlayerSessionID = session }); break;
            case 3: Line.Send(new RequestConnectPlayerMessage(playerId)); break;
            default: Line.Send(new PingDelayRequestMessage(values.Random.Next())); break;
        }
    }

    /// <summary>Random bytes as the movement of an object, or under the number of a message that only a server may send, or nobody.</summary>
    void SendNoise(NetworkIdentity o)
    {
        var noise = new byte[MostMovementBytes];
        values.Random.NextBytes(noise);
        // A number that goes on for more than five bytes cannot be read, which would only close the line.
        for (var i = 0; i < noise.Length; i += 4) noise[i] &= 0x7F;
        var writer = new NetworkWriter();
        if (o.Get<NetworkTransform>() is { } moved)
        {
            writer.WriteUInt16(MessageIds.Movement);
            writer.WriteVarint(o.NetId);
            writer.WriteByte(moved.Place);
            writer.WriteByte(MostMovementBytes);
        }
        else
        {
            writer.WriteUInt16(values.Pick(MessageIds.Spawn, MessageIds.Unspawn, MessageIds.State, MessageIds.Owner, MessageIds.Packed, MessageIds.Ready, (ushort)7));
        }
        writer.WriteBytes(noise);
        Line.Append(writer.Written);
    }

    /// <summary>False when the server has closed the line instead.</summary>
    bool IsAnswered()
    {
        var (line, ping, isAnswered) = (Line, ++lastPing, false);
        NetworkClient.Register<PingDelayResponseMessage>((_, answer) => isAnswered |= answer.m_Guid == ping, needsAuthentication: false);
        line.Send(new PingDelayRequestMessage(ping));
        RunUntil(() => isAnswered || !line.IsOpen, "the server's answer");
        return line.IsOpen;
    }

    IEnumerable<(NetworkComponent Component, WireCommand Command)> CommandsOf(IEnumerable<NetworkIdentity> objects) =>
        from o in objects
        from component in o.SceneObject.GetAll<NetworkComponent>()
        from command in commands.GetValueOrDefault(component.GetType()) ?? (commands[component.GetType()] = WireCommand.AllOf(component))
        select (component, command);
}
