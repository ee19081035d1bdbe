using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>The battle server's settings; <see cref="ServerConfig"/> says what they mean. A host changes some for each battle.</summary>
public static class ServerConst
{
    public static string serverVersion = "";
    public static EBuildType buildType;
    public static readonly List<string> allowClients = [];
    public static bool runOnGSE;
    public static bool logToFile;
    public static string goServerIp = "";
    public static bool enableParachuting;
    public static int serverPlayerCheckDis;
    public static int debugAsignMap;
    public static bool needKickCheck;
    public static bool needChangeAI;
    public static int serverPreBattleTime;
    public static int minPlayersOneRoom;
    public static int maxPlayersOneRoom;
    public static string matchCode = "";
    public static int realPlayerCount;
    public static int teammateNum;
    public static int aiPlayerCount;
    public static bool enableAI;
    public static bool enableTestAuth;
    public static bool enableTestCommands;
    public static bool enableGM;

    static ServerConst()
    {
        SetDefaults();
        Statics.OnReset(SetDefaults);
    }

    /// <summary>Takes the settings over, and marks the process as a server.</summary>
    public static void Init(ServerConfig cfg)
    {
        CommonConst.isServer = true;
        Copy(cfg);
        ApplyOverrides();
    }

    /// <summary>What the command line sets holds over the file, and over what a host chooses.</summary>
    public static void ApplyOverrides()
    {
        foreach (var (key, value) in Config.ConfigOverrides.ServerSettings)
        {
            if (Config.ConfigOverrides.TrySetField(typeof(ServerConst), key == nameof(ServerConfig.mathCode) ? nameof(matchCode) : key, value)) continue;
            Log.logError($"--set ServerConfig.{key}={value}: there is no such setting, or it takes another kind of value.");
        }
    }

    /// <summary>A session outside the fleet: that of a test server or a host.</summary>
    public static RunServerDataModel GetServerData() => new()
    {
        roundId = $"TR_{CharacterDataManager.instance?.PlayerUID}{Util.getTimestampStr()}",
        battleApiServer = goServerIp,
        minPlayer = minPlayersOneRoom,
        maxPlayer = maxPlayersOneRoom,
        matchCode = matchCode,
        realPlayerNum = realPlayerCount,
        aiNum = aiPlayerCount,
    };

    static void SetDefaults()
    {
        allowClients.Clear();
        Copy(new ServerConfig { allowClients = "", logToFile = true, minPlayersOneRoom = 1 });
    }

    static void Copy(ServerConfig cfg)
    {
        serverVersion = cfg.serverVersion;
        buildType = cfg.buildType;
        if (!string.IsNullOrEmpty(cfg.allowClients)) allowClients.AddRange(cfg.allowClients.Split('|'));
        runOnGSE = cfg.runOnGSE;
        logToFile = cfg.logToFile;
        goServerIp = cfg.goServerIp;
        enableParachuting = cfg.enableParachuting;
        serverPlayerCheckDis = cfg.serverPlayerCheckDis;
        debugAsignMap = cfg.debugAsignMap;
        needKickCheck = cfg.needKickCheck;
        needChangeAI = cfg.needChangeAI;
        serverPreBattleTime = cfg.serverPreBattleTime;
        minPlayersOneRoom = cfg.minPlayersOneRoom;
        maxPlayersOneRoom = cfg.maxPlayersOneRoom;
        matchCode = cfg.mathCode;
        realPlayerCount = cfg.realPlayerCount;
        teammateNum = cfg.teammateNum;
        aiPlayerCount = cfg.aiPlayerCount;
        enableAI = cfg.EnableAI;
        enableTestAuth = cfg.enableTestAuth;
        enableTestCommands = cfg.enableTestCommands;
        enableGM = cfg.enableGM;
    }
}
