using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>What the lobby said about the battle to join, and about the player. The scripts fill it.</summary>
public sealed class CharacterDataManager : Component
{
    /// <summary>For so many battles a beginner has it easier, where his own client runs them.</summary>
    public const int EasyBattles = 1;
    /// <summary>In so many battles he gets hints.</summary>
    public const int GuidedBattles = 3;

    public bool IsGreenHand;
    /// <summary>Battles of this mode in which he has fought.</summary>
    public int CompletedRoundCount;
    /// <summary>In this one he has got beyond the warm-up and the flight.</summary>
    public bool HasFought;
    /// <summary>This battle is one for a new player.</summary>
    public bool IsNoobGame;
    /// <summary>He has given a team code for this battle.</summary>
    public bool PlaysWithFriends;

    string _playerUID = "";
    string _playerSessionID = "";
    string _roundId = "";
    string _teamId = "";

    static CharacterDataManager() => Statics.OnReset(() => instance = null);

    public static CharacterDataManager? instance { get; private set; }

    /// <summary>The backend for battles that this client hosts; empty while it has none.</summary>
    public string GoServerIp { get; private set; } = "";
    /// <summary>The backend's access token; empty until the scripts set it. No log holds it.</summary>
    public string HttpToken { get; private set; } = "";
    public string IpAddress { get; private set; } = "";
    public int Port { get; private set; } = -1;
    public string ServerIp => "";

    public string PlayerUID => _playerUID != "" ? _playerUID : LuaHelper.CallGetPlayerNetId();
    /// <summary>It admits to the battle, so no log holds it.</summary>
    public string PlayerSessionID => HasPlayerSession ? _playerSessionID : LobbySettings.Instance.TestPlayerSession;
    public string RoundId => _roundId != "" ? _roundId : "testRoundID";
    public string TeamId => _teamId != "" ? _teamId : "testTeamID";

    public bool IsBeginner => CompletedRoundCount < EasyBattles;

    /// <summary>The lobby has given one.</summary>
    public bool HasPlayerSession => _playerSessionID != "";

    public void SetMatchData(string? playerId, string? sessinId, string? targetIp, int port, string? rountId, string? teamId)
    {
        Log.log("设置匹配数据", playerId, targetIp, port, rountId, teamId);
        SetDebugRoundData(playerId, rountId, teamId);
        _playerSessionID = sessinId ?? "";
        IpAddress = ClientConst.forceBattleServer ? NetworkController.FixedAddress : targetIp ?? "";
        Port = port;
    }

    /// <summary>The ids of a simulated round.</summary>
    public void SetDebugRoundData(string? playerId, string? roundId, string? teamId)
    {
        _playerUID = playerId ?? "";
        _roundId = roundId ?? "";
        _teamId = teamId ?? "";
    }

    public void ClearMatchData()
    {
        Log.log("清空匹配数据");
        Port = 0;
        _playerUID = _playerSessionID = IpAddress = _roundId = _teamId = "";
    }

    public void SetHttpToken(string token)
    {
        HttpToken = token;
        Log.log("设置httpToken");
    }

    public void SetGoServerIp(string ip)
    {
        GoServerIp = ip;
        Log.log("设置单人服务器上报数据地址", ip);
    }

    public void SetRoleInitType(int roleInitType) => IsGreenHand = roleInitType == 1;

    public void SetGreenHandData(bool isGreenHand) => IsGreenHand = isGreenHand;

    public void SetRoundCount(int count) => CompletedRoundCount = count;

    protected override void OnCreated()
    {
        if (instance != null) return;
        instance = this;
        SceneObject.KeepAcrossScenes();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
