using System.Globalization;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>The server's calls to its fleet. A failure is logged; the fleet itself tries again what can wait.</summary>
public static class GSEServer
{
    /// <summary>When the last frame ended, as <see cref="Environment.TickCount64"/>.</summary>
    static long lastFrame;
    static bool isHung;

    static GSEServer() => Statics.OnReset(() =>
    {
        (Fleet as IDisposable)?.Dispose();
        Fleet = null;
        NetPort = GSEServerPortFinder.DefaultPort;
        LongestFrameMilliseconds = 10_000;
        isHung = false;
    });

    /// <summary>Set by whoever starts the server; null outside a fleet.</summary>
    public static IFleet? Fleet { get; set; }

    /// <summary>The port that the fleet was told.</summary>
    public static int NetPort { get; private set; } = GSEServerPortFinder.DefaultPort;

    /// <summary>A server whose frame takes longer counts as hung. The largest map loads in a fraction of that.</summary>
    internal static long LongestFrameMilliseconds { get; set; } = 10_000;

    /// <summary>False for a server that cannot become ready, so that no session will ever come.</summary>
    public static bool InitSDK()
    {
        EngineLog.Info("GSE 初始化SDK");
        return Call(static fleet => fleet.Init(), "Agones 初始化") && ProcessReady();
    }

    /// <inheritdoc cref="InitSDK"/>
    public static bool ProcessReady()
    {
        EngineLog.Info("GSE 启动游戏进程");
        NetPort = GSEServerPortFinder.GetFirstAvailablePort();
        if (!NetworkServer.IsFree(NetPort))
        {
            EngineLog.Error($"The server cannot listen on port {NetPort}.");
            return false;
        }
        NoteFrame();
        FrameLoop.Send.Add(NoteFrame);
        var callbacks = new FleetCallbacks(onStartGameServerSession, onProcessTerminate, onHealthCheck);
        return Call(fleet => fleet.ProcessReady(NetPort, GSEFileLog.Folder is { } logs ? [logs] : [], callbacks), "GSE 进程启动");
    }

    public static void CallAvtiveGameSessionOver() => Call(static fleet => fleet.ActivateGameSession(NetworkServer.Port), "GSE 游戏激活");

    public static void StopGameSession()
    {
        Log.log("GSE 请求终止游戏会话");
        Call(static fleet => fleet.TerminateGameSession(), "GSE终止游戏会话", "成功！", "失败!!!!!!!!!!!");
    }

    public static void ProcessEnding()
    {
        Log.log("GSE 终止进程");
        Call(static fleet => fleet.ProcessEnding(), "GSE 终止进程");
    }

    /// <exception cref="FormatException">A count or the map is no whole number.</exception>
    public static GameSessionActiveMsg parseGameGameProperties(IEnumerable<KeyValuePair<string, string>> properties)
    {
        var message = new GameSessionActiveMsg();
        foreach (var (key, value) in properties)
        {
            Log.log(key, key == "BattleApiServer" ? WebReqestHelper.WithoutKey(value) : value);
            switch (key)
            {
                case "BattleApiServer": message.BattleApiServer = value; break;
                case "RoundId": message.RoundId = value; break;
                case "MinCount": message.MinCount = Number(key, value); break;
                case "MaxCount": message.MaxCount = Number(key, value); break;
                case "MatchCode": message.MatchCode = value; break;
                case "PlayerCount": message.PlayerCount = Number(key, value); break;
                case "BattleMapId": message.mapID = Number(key, value); break;
            }
        }
        return message;

        static int Number(string key, string text) =>
            int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"{key} is '{text}', which is no whole number.");
    }

    /// <summary>The server stays ready for an allocation that it can read.</summary>
    internal static void RefuseSession(string why)
    {
        EngineLog.Error($"The fleet's allocation is refused: {why}");
        StopGameSession();
    }

    /// <summary>Comes on the fleet's thread, and the event bus takes no lock.</summary>
    static void onStartGameServerSession(string sessionId, IReadOnlyList<KeyValuePair<string, string>> properties) => MainThread.Post(() =>
    {
        Log.log("GSE 激活游戏服务器会话请求", sessionId);
        GameSessionActiveMsg message;
        try
        {
            message = parseGameGameProperties(properties);
        }
        catch (FormatException error)
        {
            RefuseSession(error.Message);
            return;
        }
        EventCenter.fire(Events.MSG_GSE_GAME_SESSION_ACTIVE, message);
    });

    static void onProcessTerminate()
    {
        Log.log("GSE onProcessTerminate进程被终止");
        ServerMain.Leave();
    }

    static bool onHealthCheck()
    {
        var wasHung = isHung;
        isHung = Environment.TickCount64 - Volatile.Read(ref lastFrame) >= LongestFrameMilliseconds;
        // The fleet may end it soon, and then nothing else says why.
        if (isHung && !wasHung) EngineLog.Warning("The server hangs: its last frame does not end. It no longer says that it is healthy.");
        return !isHung;
    }

    static void NoteFrame() => Volatile.Write(ref lastFrame, Environment.TickCount64);

    /// <summary>Logs how a call went, behind the words for <paramref name="what"/> it is. Nothing that it throws gets out.</summary>
    static bool Call(Func<IFleet, FleetOutcome> call, string what, string success = "成功", string failure = "失败")
    {
        try
        {
            var outcome = call(Fleet ?? throw new InvalidOperationException("There is no fleet: give --fleet, or set AGONES_SDK_HTTP_PORT."));
            if (outcome.IsSuccess) Log.log(what + success);
            else Log.logError(what + failure, outcome.ErrorName, outcome.ErrorMessage);
            return outcome.IsSuccess;
        }
        catch (Exception error)
        {
            Log.logError(what + "异常错误", error.Message);
            return false;
        }
    }
}
