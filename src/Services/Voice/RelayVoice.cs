using System.Net.WebSockets;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Services.Voice;

/// <summary>A client's voice service, over the lobby's <see cref="VoiceRelay"/>. It has a line to it for as long as it is in a room.</summary>
public sealed partial class RelayVoice : IVoice
{
    static readonly TimeSpan connectPatience = TimeSpan.FromSeconds(20);

    readonly Func<(string Backend, string Token)> findRelay;
    readonly StreamMixer output;
    readonly VoicePlayer player;
    /// <summary>Those asked for; true once the relay has admitted to one.</summary>
    readonly Dictionary<string, bool> rooms = [];
    Action<string>? onEvent;
    VoiceLine? line;

    /// <param name="findRelay">The backend's address and the token of the login, as they are at the moment; empty while offline.</param>
    public RelayVoice(Func<(string Backend, string Token)> findRelay, StreamMixer output)
    {
        this.findRelay = findRelay;
        this.output = output;
        player = new VoicePlayer(output, ReportSpeaker);
    }

    /// <summary>Has the codec ready before the first word. A client without any sound device need not.</summary>
    public bool WarmsUp { get; init; }

    public void SetCallback(Action<string> onEvent) => this.onEvent = onEvent;

    /// <summary>It needs none of these: the relay is the lobby's, and knows a player by his login.</summary>
    public EVoiceError Init(string appKey, string appSecret, string region, string extendedRegion) => Accept(EVoiceEvent.Started);

    public EVoiceError JoinRoom(string userId, string roomId)
    {
        if (!VoicePacket.IsId(userId) || !VoicePacket.IsId(roomId)) return EVoiceError.InvalidArgument;
        if (!rooms.TryAdd(roomId, false)) return EVoiceError.AlreadyInRoom;
        line ??= Connect();
        line.Send(new(EVoicePacket.Join, roomId, userId));
        return EVoiceError.None;
    }

    public EVoiceError LeaveRoom(string roomId)
    {
        if (!rooms.ContainsKey(roomId)) return EVoiceError.NoSuchRoom;
        line?.Send(new(EVoicePacket.Leave, roomId));
        Forget(roomId);
        return Accept(EVoiceEvent.LeftOne, roomId);
    }

    public EVoiceError LeaveAllRooms()
    {
        foreach (var room in rooms.Keys.ToList()) Forget(room);
        player.SilenceNobody();
        return Accept(EVoiceEvent.LeftAll);
    }

    public void ShutDown()
    {
        onEvent = null;
        LeaveAllRooms();
    }

    internal static async Task<WebSocket> Open(string backend, string token, CancellationToken closing)
    {
        if (!Uri.TryCreate(backend, UriKind.Absolute, out var address)) throw new IOException("There is no lobby.");
        var socket = new ClientWebSocket { Options = { Proxy = null, KeepAliveInterval = VoiceLine.PingPause, KeepAliveTimeout = VoiceLine.PingPatience } };
        socket.Options.SetRequestHeader("Authorization", token);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(closing);
        patience.CancelAfter(connectPatience);
        await socket.ConnectAsync(new Uri($"ws://{address.Authority}{VoiceLine.Route}"), patience.Token);
        return socket;
    }

    VoiceLine Connect()
    {
        if (WarmsUp) VoiceCodec.WarmUp();
        var (backend, token) = findRelay();
        var newLine = new VoiceLine();
        Task.Run(() => newLine.Run(closing => Open(backend, token, closing), Receive)).ContinueWith(_ => WhileCurrent(OnLineLost));
        return newLine;

        void Receive(VoicePacket packet)
        {
            if (packet.Kind == EVoicePacket.Sound) player.Play(packet);
            else WhileCurrent(() => OnAnswer(packet));
        }

        void WhileCurrent(Action action) => MainThread.Post(() =>
        {
            if (line == newLine) action();
        });
    }

    void OnAnswer(VoicePacket answer)
    {
        if (!rooms.TryGetValue(answer.Room, out var isJoined) || isJoined) return;
        if (answer.Kind == EVoicePacket.Joined)
        {
            rooms[answer.Room] = true;
            player.SetWhiteList(answer.Room, IVoice.Everybody);
            Report(EVoiceEvent.Joined, answer.Room);
        }
        else
        {
            Forget(answer.Room);
            Report(EVoiceEvent.JoinFailed, answer.Room, error: EVoiceError.Refused);
        }
    }

    void OnLineLost()
    {
        var lost = rooms.ToList();
        foreach (var (room, _) in lost) Forget(room);
        foreach (var (room, wasJoined) in lost) Report(wasJoined ? EVoiceEvent.LeftOne : EVoiceEvent.JoinFailed, room, error: EVoiceError.Unreachable);
    }

    void Forget(string room)
    {
        rooms.Remove(room);
        player.Forget(room);
        if (speakRoom == room) speakRoom = null;
        UpdateRecorder();
        if (rooms.Count > 0) return;
        line?.Close();
        line = null;
    }

    /// <summary>For a call that needs no answer of the relay. Its event comes with the next frame all the same.</summary>
    EVoiceError Accept(EVoiceEvent outcome, string room = "", string user = "")
    {
        MainThread.Post(() => Report(outcome, room, user));
        return EVoiceError.None;
    }

    void Report(EVoiceEvent what, string room, string user = "", EVoiceError error = EVoiceError.None) =>
        onEvent?.Invoke($"{(int)what},{(int)error},{room},{user}");
}
