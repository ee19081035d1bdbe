/*
 * Runs OutsideServices for a test and acts as both its clock and its launcher. When the services
 * want a battle server they call Start, which queues a Server; NextServer takes it out and reports
 * it ready through the game's own AgonesFleet. A session for it then arrives by callback and waits
 * until NextSession or Activate fetches it. Clients speak to the lobby over TCP, and Post speaks
 * to the backend over HTTP. The services' clock moves only in Pass and Sleep, while waits for
 * sockets and other threads are bounded by real time.
 */
using System.Collections.Concurrent;
using System.Text;
using System.Text.Json;
using Google.Protobuf;
using Md;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Lobby;
using Tavrin.Net;
using Tavrin.Services.Fleet;
using TcpSocket.Proto;

namespace Tavrin.Services.Tests;

/// <summary>The real services on real sockets, with a clock that the test moves and battle servers that it plays itself.</summary>
sealed class TestServices : TimeProvider, IServerLauncher, IDisposable
{
    /// <summary>
    /// Real time, not the test's clock. It is used up only when something fails to come.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly OutsideServices services;
    /// <summary>
    /// A proxy set on the machine must not come between the test and the loopback address.
    /// </summary>
    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });
    readonly BlockingCollection<Server> started = [];
    readonly ConcurrentBag<IDisposable> open = [];
    /// <summary>
    /// In units of TimeSpan, 10,000,000 a second, which TimestampFrequency has to match or elapsed
    /// times come out wrong. Access is interlocked because the services may read it from other
    /// threads.
    /// </summary>
    long ticks;

    public TestServices(int leastHumans = 1) => services = new OutsideServices(new ServiceOptions(this) { Clock = this, LeastHumans = leastHumans });

    /// <summary>No battle server can start.</summary>
    public bool HasFullDisk { get; set; }

    public string Backend => $"http://127.0.0.1:{services.HttpPort}";

    public int[] Ports => [services.Port, services.HttpPort];

    /// <summary>The date and the time of day, which somebody may set.</summary>
    public DateTimeOffset Date { get; set; } = DateTimeOffset.UnixEpoch;

    public override DateTimeOffset GetUtcNow() => Date;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Read(ref ticks);

    /// <summary>
    /// Moves in steps of at most a second, with a tick after each, so that things due on the way
    /// happen in their order. Pass(2.5) ticks at 0, 1, 2 and 2.5; Pass(0) ticks once, without
    /// moving the clock.
    /// </summary>
    public void Pass(double seconds)
    {
        services.Tick();
        for (; seconds > 0; seconds--) Sleep(Math.Min(seconds, 1));
    }

    /// <summary>Nothing runs meanwhile.</summary>
    public void Sleep(double seconds)
    {
        // The whole span goes by in one jump, so the single tick sees only its end.
        Interlocked.Add(ref ticks, TimeSpan.FromSeconds(seconds).Ticks);
        services.Tick();
    }

    public Client Connect()
    {
        var client = new Client(services.Port);
        open.Add(client);
        return client;
    }

    public Client LogIn(string name) => Connect().LogIn(name);

    /// <summary>The next server that the fleet starts, made ready.</summary>
    public Server NextServer()
    {
        // Servers come out in the order in which they were started.
        Assert.True(started.TryTake(out var server, patience), "The fleet started no server.");
        server.GetReady();
        return server;
    }

    /// <summary>Posts to the backend, and gives its code and data.</summary>
    public (int Code, T? Data) Post<T>(string url, object body, string token = "")
    {
        // A string goes out as it stands, so a test can send a body that isn't valid JSON;
        // anything else is serialized.
        using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = new StringContent(body as string ?? ServerHttpManager.ToJson(body), Encoding.UTF8) };
        request.Headers.ExpectContinue = true;
        // Without validation, because a bare token need not have the form that the typed header
        // demands.
        if (token != "") request.Headers.TryAddWithoutValidation("Authorization", token);
        using var response = http.Send(request);
        var answer = JsonSerializer.Deserialize<HttpRespondModel<T>>(response.Content.ReadAsStream(), FieldJson.Options)!;
        return (answer.Code, answer.Data);
    }

    public int Post(string url, object body, string token = "") => Post<object>(url, body, token).Code;

    public void Dispose()
    {
        // Clients and fleets hang up first, while the services are still there to be disconnected
        // from.
        foreach (var each in open) each.Dispose();
        services.Dispose();
        http.Dispose();
    }

    IServerProcess IServerLauncher.Start(int slot, string fleetUrl, int port)
    {
        // Thrown before anything is queued, so NextServer finds nothing for a failed start.
        if (HasFullDisk) throw new IOException("The disk is full.");
        var server = new Server(fleetUrl);
        open.Add(server.Fleet);
        // Only queued, not ready: the test decides in NextServer when the server reports to its
        // fleet.
        started.Add(server);
        return server;
    }

    /// <summary>A battle server's end of the fleet: the game's own, without a battle behind it.</summary>
    public sealed class Server(string fleetUrl) : IServerProcess
    {
        readonly BlockingCollection<GameSessionActiveMsg> sessions = [];
        int healthChecks;

        /// <summary>It still looks at its fleet, but no frame of it ends.</summary>
        public bool Hangs { get; set; }

        public AgonesFleet Fleet { get; } = new(fleetUrl);
        public bool HasEnded { get; private set; }

        public void GetReady()
        {
            Assert.True(Fleet.Init().IsSuccess);
            var callbacks = new FleetCallbacks((_, properties) => sessions.Add(GSEServer.parseGameGameProperties(properties)), () => { }, IsHealthy);
            Assert.True(Fleet.ProcessReady(0, [], callbacks).IsSuccess);
        }

        /// <summary>Until the fleet has heard what the server thinks of itself now.</summary>
        public void WaitForReport()
        {
            // One check may be under way with an old answer. If 4 were seen, the fifth reads Hangs
            // as it is now, and the sixth shows that the fleet has moved on from the fifth.
            var seen = Volatile.Read(ref healthChecks);
            Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref healthChecks) >= seen + 2, patience));
        }

        public GameSessionActiveMsg NextSession()
        {
            Assert.True(sessions.TryTake(out var session, patience), "No session came.");
            return session;
        }

        public GameSessionActiveMsg Activate(int port = 7001)
        {
            // Taking the session first makes sure that there is one to activate.
            var session = NextSession();
            Assert.True(Fleet.ActivateGameSession(port).IsSuccess);
            return session;
        }

        public void End() => Kill();

        public void EndNow() => Kill();

        public void Kill()
        {
            // Set before the link closes, so that whoever notices the lost connection already
            // finds the process ended.
            HasEnded = true;
            Fleet.Dispose();
        }

        bool IsHealthy()
        {
            Interlocked.Increment(ref healthChecks);
            return !Hangs;
        }
    }

    /// <summary>A player's end of the lobby: the game's own link, used as the scripts use it.</summary>
    public sealed class Client : IDisposable
    {
        readonly TcpSocketClient link = new();
        /// <summary>
        /// Replies to all commands share this queue and are not matched to their requests, so a
        /// client may have only one request open at a time.
        /// </summary>
        readonly BlockingCollection<CmdPacket> replies = [];
        /// <summary>
        /// The search of the latest Wish. A new wish replaces it, and the queries, GoWithoutFriends
        /// and Cancel then mean the new one.
        /// </summary>
        string matchId = "";

        public Client(int port)
        {
            foreach (var command in Enum.GetValues<GAME_CMD>()) link.RegisteHandle((uint)command, reply => replies.TryAdd(reply));
            link.SendConnect("127.0.0.1", port);
            Assert.True(SpinWait.SpinUntil(link.IsConnected, patience));
        }

        public string Id { get; private set; } = "";
        public string Token { get; private set; } = "";

        public QueryMatchRsp Match => Ask<QueryMatchRsp>(new QueryMatch { MatchRequestId = matchId });

        public JoinBattleRsp? WayBack => Ask<GetPlayerBattleSessionRsp>(new GetPlayerBattleSession()).PlayerBattleSession;

        public bool CanGoBack => GetPlayerBattleSessionRsp.Parser.ParseFrom(Send(new GetPlayerBattleSession(), ("Look", "yes")).Body).PlayerBattleSession != null;

        public Client LogIn(string name)
        {
            // The padding makes the token 32 characters long: "Mei" gets 29 dots. The same name
            // gives the same token, so a second client can log in as the same player.
            var reply = Send(new Login { Token = name.PadRight(32, '.') }, ("Version", BuildMark.Text));
            Id = LoginRsp.Parser.ParseFrom(reply.Body).UID;
            Token = reply.Head.Options["Token"];
            return this;
        }

        /// <summary>How many there were in the round whose result she has.</summary>
        public int TeamsOf(string roundId) => int.Parse(Send(new GetSummary { RoundId = roundId }).Head.Options["Teams"]);

        public void Wish(string code, string teamKey = "") => matchId = Ask<DoMatchRsp>(new DoMatch { MatchCode = { code }, TeamKey = teamKey }).MatchRequestId;

        /// <summary>What the lobby says of those who have given the same team code.</summary>
        public string Team(string code) => Send(new Heartbeat(), ("TeamCode", code)).Head.Options["Team"];

        public void Decline(string code, string searches) => Send(new Heartbeat(), ("TeamCode", code), ("Declined", searches));

        /// <summary>For whom the search waits.</summary>
        public string Awaited => Send(new QueryMatch { MatchRequestId = matchId }).Head.Options.GetValueOrDefault("Awaited", "");

        /// <summary>The same, when they are all "Busy" or "Offline", or have "Declined".</summary>
        public string AwaitedBut(string why) => Send(new QueryMatch { MatchRequestId = matchId }).Head.Options.GetValueOrDefault(why, "");

        /// <summary>How many battles are on, while the match waits for one of them to end.</summary>
        public string BattlesBefore => AwaitedBut("MostBattles");

        public void GoWithoutFriends() => Send(new QueryMatch { MatchRequestId = matchId }, ("Go", "yes"));

        public void Cancel() => Ask<CancelMatchRsp>(new CancelMatch { MatchRequestId = matchId });

        /// <summary>
        /// Asks the lobby again on each turn and doesn't move the clock. If the match needs time to
        /// go by, call Pass before this.
        /// </summary>
        public void WaitFor(MATCH_STATUS status) => Assert.True(SpinWait.SpinUntil(() => Match.Status == status, patience), $"The match is not {status}.");

        public JoinBattleRsp Join()
        {
            WaitFor(MATCH_STATUS.MatchCompleted);
            return Ask<JoinBattleRsp>(new JoinBattle { GameServerSessionId = Match.GameServerSessionId });
        }

        /// <summary>
        /// Demands a response with status 0, so a request that should be refused goes through
        /// Status instead.
        /// </summary>
        public T Ask<T>(IMessage request) where T : IMessage<T>, new()
        {
            var reply = Send(request);
            Assert.Equal((TRANS_TYPE.Response, 0u), (reply.Head.TransType, reply.Head.StatusCode));
            var message = new T();
            message.MergeFrom(reply.Body);
            return message;
        }

        public STATUS_CODE Status(IMessage request, string? profile = null) => (STATUS_CODE)(profile == null ? Send(request) : Send(request, ("Profile", profile))).Head.StatusCode;

        public void Dispose() => link.CloseSocket();

        CmdPacket Send(IMessage request, params (string Name, string Value)[] options)
        {
            // The command is found by the name of the message type, whatever its case. A request
            // without a command of that name throws here.
            var head = new PkgHead { Cmd = (uint)Enum.Parse<GAME_CMD>(request.Descriptor.Name, ignoreCase: true) };
            foreach (var (name, value) in options) head.Options[name] = value;
            link.Send(new CmdPacket { Head = head, Body = request.ToByteString() }.ToByteArray());
            // Takes whatever reply comes next as the answer to this request.
            Assert.True(replies.TryTake(out var reply, patience), "The lobby didn't answer.");
            return reply;
        }
    }
}
