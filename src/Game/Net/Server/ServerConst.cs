using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>The battle server's settings. A host changes some for each battle.</summary>
public static class ServerConst
{
    static ServerConst() => Statics.OnReset(static () => Settings = Defaults());

    public static ServerConfig Settings { get; private set; } = Defaults();

    /// <summary>Takes the settings over, and marks the process as a server.</summary>
    public static void Init(ServerConfig cfg)
    {
        CommonConst.isServer = true;
        Settings = cfg;
        ApplyOverrides();
    }

    /// <summary>What the command line sets holds over the file, and over what a host chooses.</summary>
    public static void ApplyOverrides()
    {
        foreach (var (key, value) in ConfigOverrides.ServerSettings)
        {
            if (!ConfigOverrides.TrySetField(Settings, key, value)) Log.logError($"--set ServerConfig.{key}={value}: there is no such setting, or it takes another kind of value.");
        }
    }

    /// <summary>A session outside the fleet: that of a test server or a host.</summary>
    public static RunServerDataModel GetServerData() => new()
    {
        roundId = $"TR_{CharacterDataManager.instance?.PlayerUID}{Util.getTimestampStr()}",
        battleApiServer = Settings.goServerIp,
        minPlayer = Settings.minPlayersOneRoom,
        maxPlayer = Settings.maxPlayersOneRoom,
        matchCode = Settings.mathCode,
        realPlayerNum = Settings.realPlayerCount,
        aiNum = Settings.aiPlayerCount,
    };

    /// <summary>Until a file is read.</summary>
    static ServerConfig Defaults() => new() { logToFile = true, minPlayersOneRoom = 1 };
}
