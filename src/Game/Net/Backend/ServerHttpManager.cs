/*
 * Sends the battle server's messages to the backend and holds the session's address for them. The
 * public Send and Request methods only build a body and its log lines; Report and Ask join the
 * address and path, serialize the body and hand both to Link. Report judges the answer by its
 * code, while Ask passes the data on. SetGoServerIp must come before the first online call,
 * because each call reads the address anew.
 */
using System.Text.Json;
using Tavrin.App;
using Tavrin.Battle;

namespace Tavrin.Net;

/// <summary>The battle server's one client of the backend. Reports are sent once; a failure is logged and no more.</summary>
public sealed partial class ServerHttpManager : Singleton<ServerHttpManager>
{
    public const string url_requestCharacterData = "/api/battle/BattleData";
    public const string url_requestAIData = "/api/battle/GetAiData";
    public const string url_battleStart = "/api/battle/StartBattle";
    public const string url_battleEnd = "/api/battle/EndBattle";
    public const string url_FinishBattle = "/api/battle/FinishBattle";
    public const string url_updateBattleData = "/api/battle/UpdateBattleData";
    public const string url_makeHostRound = "/api/battle/DebugAiData";
    public const string url_ReportTaskProcess = "/api/task/ReportTaskProcess";
    public const string url_cleaPlayerBattleSession = "/api/battle/DelPlayerBattleSession";
    const int Success = 200;

    /// <summary>The backend's address for this session. On the fleet it ends in the round's key, so no log shows it.</summary>
    public string? curGoServerIp;

    /// <summary>
    /// Can be replaced by another carrier; calls already under way keep the one they began with.
    /// </summary>
    public IBackendLink Link { get; set; } = new HttpBackendLink();

    /// <summary>A player who trains without a lobby has no backend, and that is no failure.</summary>
    bool IsOffline => CommonConst.isHost && string.IsNullOrEmpty(curGoServerIp);

    /// <summary>
    /// Takes the type from the object itself, because Report and Ask know their body only as
    /// object. The body must not be null.
    /// </summary>
    public static string ToJson(object body) => JsonSerializer.Serialize(body, body.GetType(), FieldJson.Options);

    /// <summary>
    /// Against gives 1 and all other modes give 0.
    /// </summary>
    public static int playMode2battleType(EPlayMode mode) => mode == EPlayMode.AgainstMode ? 1 : 0;

    /// <summary>
    /// Builds a new list on each call, so a caller may change the one he gets.
    /// </summary>
    public static List<int> getDefaultIds() => [50000001, 50000019, 50000034, 50000015, 50000016, 50000017, 50000018];

    public void SetGoServerIp(string? newIp) => curGoServerIp = newIp;

    /// <summary>
    /// Despite its name, port is a path such as url_battleEnd. The two are joined without a
    /// separator, so the slash comes from the path.
    /// </summary>
    public string fillPostPath(string port) => curGoServerIp + port;

    public void SendBattleStart(string roundId)
    {
        Log.log("通知go服务器战斗开始");
        Report(url_battleStart, new BattleStartReq { RoundId = roundId, StartTime = Util.getTimestamp() }, "通知Go服务器战斗开始,成功", "通知Go服务器战斗开始,失败");
    }

    /// <param name="answered">Called once, also after a failure.</param>
    public void SendUpdateBattleData(BattleAllData allData, CallBack? answered = null)
    {
        Log.log("发送给go服务器,更新战局数据");
        Report(url_updateBattleData, allData, "更新战局数据,成功", "更新战局数据,失败", answered);
    }

    /// <inheritdoc cref="SendUpdateBattleData"/>
    public void SendBattleEnd(BattleAllData endData, CallBack? answered = null)
    {
        Log.log("通知go服务器战斗结束");
        Report(url_battleEnd, endData, "通知go服务器战斗结束,成功", "通知go服务器战斗结束,失败", answered);
    }

    public void SendFinishBattle(string roundId)
    {
        Log.log("通知go服务器战局清理");
        Report(url_FinishBattle, new BattleFinishReq { RoundId = roundId }, "通知go服务器战局清理,成功", "通知go服务器战局清理,失败");
    }

    public void RequestClearPlayerBattleSession(string playerId)
    {
        Log.log("请求清除玩家战斗重连数据", playerId);
        Report(url_cleaPlayerBattleSession, new RequestClearPlayerSessionData { PlayerId = playerId }, "请求清除玩家战斗重连信息，成功", "请求清除玩家战斗重连信息,失败");
    }

    public void ReportTaskProcess(RequestReportData data) => Report(url_ReportTaskProcess, data, "上报任务统计数据，成功", "上报任务统计数据,失败");

    /// <summary>
    /// Runs answered in all three cases, offline, success and failure, so a caller can wait for it
    /// before he goes on.
    /// </summary>
    void Report(string path, object body, string successLine, string failureLine, CallBack? answered = null)
    {
        if (IsOffline)
        {
            // Runs before Report returns, unlike the answer of a real post.
            answered?.Invoke();
            return;
        }
        // The JSON is made before this call returns, so the caller may change or clear his data
        // right after; RequestDataManager relies on that.
        Link.Report(fillPostPath(path), ToJson(body), code =>
        {
            if (code == Success) Log.log(successLine);
            else Log.logError(failureLine, code);
            answered?.Invoke();
        });
    }

    /// <summary>
    /// Logs nothing and doesn't retry; a null answer is left to the caller.
    /// </summary>
    void Ask<T>(string path, object body, CallBack<T?> answered) where T : class => Link.Ask(fillPostPath(path), ToJson(body), answered);
}
