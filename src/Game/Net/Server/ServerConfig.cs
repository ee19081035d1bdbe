using System.Text.Json;
using System.Text.Json.Serialization;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>The file "ServerOnly/serverConfig.json". A key that it lacks keeps its value here.</summary>
public sealed class ServerConfig
{
    /// <summary>A fleet hands out the sessions. Otherwise the server starts one after another by itself.</summary>
    public bool runOnGSE;
    public bool logToFile;
    /// <summary>The backend, outside the fleet. That of a lobby on this machine is one port after the lobby's.</summary>
    public string goServerIp = $"http://127.0.0.1:{GameConst.SocketPort + 1}";
    public bool enableParachuting = true;
    public int minPlayersOneRoom = 2;
    public int maxPlayersOneRoom = 50;
    /// <summary>The rows of the tables BattleModel and BattleMatch: "1001-9".</summary>
    public string mathCode = "";
    /// <summary>Outside the fleet, nobody is let in before so many have come.</summary>
    public int realPlayerCount = 2;
    public int teammateNum = 1;
    public int aiPlayerCount;
    public bool EnableAI = true;
    /// <summary>Outside the fleet: everybody is let in, or nobody.</summary>
    public bool enableTestAuth;
    /// <summary>Clients may make items and change scores.</summary>
    public bool enableTestCommands;
    /// <summary>Clients may send the commands of the GM panel.</summary>
    public bool enableGM;

    // These change nothing: no code asks for them. The warm-up is BattleModel's PreBattleTime, and idle players are row 20 of MPConfig.
    public string serverVersion = "1.0";
    public string VERSION = "1.0.0";
    public EBuildType buildType = EBuildType.Debug;
    public string allowClients = "1.0";
    public int serverPlayerCheckDis = 1200;
    public int debugAsignMap;
    public bool needKickCheck = true;
    public bool needChangeAI = true;
    public int serverPreBattleTime = 30;

    static readonly JsonSerializerOptions strict = new(FieldJson.Options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    public static string getServerUrl() => Path.Combine(Folders.Content, "ServerOnly", "serverConfig.json");

    public static void Read(CallBack<ServerConfig?> callBack) => loadConfigEditor(callBack);

    /// <summary>A server never writes its settings back: the file belongs to whoever hosts it.</summary>
    public void Save() { }

    /// <summary>Gives null for an empty or broken text. A file that cannot be read is logged, and nobody is called.</summary>
    public static void loadConfigEditor(CallBack<ServerConfig?> callBack)
    {
        if (ReadFile(getServerUrl()) is not { } text) return;
        Log.log("服务端配置文件", text);
        callBack(Parse(text));
    }

    internal static string? ReadFile(string path)
    {
        try
        {
            return File.ReadAllText(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.logError("读取文件出错", error.Message);
            return null;
        }
    }

    static ServerConfig? Parse(string text)
    {
        if (string.IsNullOrWhiteSpace(text)) return null;
        if (TryParse(text, strict, out var mistake) is { } config) return config;
        // A key that nobody knows changes nothing, and may be one of another version.
        config = TryParse(text, FieldJson.Options, out var fault);
        if (config == null) EngineLog.Error(Describe(fault));
        else EngineLog.Warning(Describe(mistake) + " It is ignored.");
        return config;
    }

    static ServerConfig? TryParse(string text, JsonSerializerOptions options, out JsonException? fault)
    {
        fault = null;
        try
        {
            return JsonSerializer.Deserialize<ServerConfig>(text, options);
        }
        catch (JsonException error)
        {
            fault = error;
            return null;
        }
    }

    /// <summary>Without the parser's own count, which begins at 0.</summary>
    static string Describe(JsonException? fault) =>
        $"{Path.GetFileName(getServerUrl())}, line {fault?.LineNumber + 1}: {fault?.Message.Split(" Path: ")[0].Split(" LineNumber: ")[0].Replace($".NET member contained in type '{typeof(ServerConfig)}'", "setting")}";
}
