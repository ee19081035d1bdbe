using Tavrin.App;

namespace Tavrin.Net;

/// <summary>Outside the fleet no lobby has made teams: the server gathers its players, and asks the backend for some.</summary>
public sealed class SimulatedRound(TavrinNetworkManager netMgr)
{
    const int NoRoundError = 1;

    readonly List<string> testPlayerIds = [];
    /// <summary>The team of each player.</summary>
    readonly Dictionary<string, string> testTeamDataDict = [];
    bool isCleared;

    /// <summary>The teams are known.</summary>
    public bool canEnterBattle { get; private set; }

    /// <summary>Asks once enough have come, and again for each one more.</summary>
    public void onPlayerRequestConnect(string playerId)
    {
        if (testPlayerIds.Contains(playerId)) return;
        Log.log("模拟战局，连接数增加");
        testPlayerIds.Add(playerId);
        if (testPlayerIds.Count < ServerConst.Settings.realPlayerCount) return;
        var roundId = netMgr.runServerData.roundId;
        Log.log("请求模拟战局数据", roundId);
        ServerHttpManager.Instance.ReqDebugRound(netMgr.curPlayMode, netMgr.mapID, roundId, testPlayerIds, onGetDebugAIData);
    }

    /// <summary>Empty for a player who is in no team.</summary>
    public string getDebugRoundTeamData(string playerId) => testTeamDataDict.GetValueOrDefault(playerId, "");

    public void clearDebugRoundData()
    {
        testPlayerIds.Clear();
        testTeamDataDict.Clear();
        canEnterBattle = false;
        isCleared = true;
    }

    void onGetDebugAIData(DebugRoundDataRsp? answer)
    {
        if (isCleared) return;
        if (answer == null)
        {
            Log.logError("客户端模拟战局失败，退到登陆界面");
            netMgr.StopHostAndReturnToLogin(NoRoundError);
            return;
        }
        testTeamDataDict.Clear();
        foreach (var team in answer.TeamList ?? [])
        {
            foreach (var player in team?.Players ?? [])
            {
                if (string.IsNullOrEmpty(player?.PlayerId)) Log.logError("ID为空");
                else if (!testTeamDataDict.TryAdd(player.PlayerId, team!.TeamId ?? "")) Log.logError("ID重复", player.PlayerId);
            }
        }
        canEnterBattle = true;
    }
}
