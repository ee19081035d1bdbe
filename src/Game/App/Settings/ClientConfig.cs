using System.Text.Json.Serialization;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>The client's settings at its start, different from build to build. <see cref="ClientConst"/> takes them over.</summary>
[Saved]
public sealed class ClientConfig : Asset
{
    public string clientVersion = "1.0.0";
    public EBuildType clientType = EBuildType.Debug;
    public eBuildChannel platformChannel = eBuildChannel.InnerTest;
    public ResLoadType resLoadType = ResLoadType.EditorLocal;
    /// <summary>The service that knows versions and updates.</summary>
    public string terminalAPI = "http://127.0.0.1:9323";
    /// <summary>What the crash service knows the game by, ten hexadecimal digits; empty for no reports. No log shows it.</summary>
    [JsonIgnore] public string crashReportId = "";
    /// <summary>What a voice service knows the game by; the lobby's own relay needs neither. No log shows them.</summary>
    [JsonIgnore] public string voiceAppKey = "";
    [JsonIgnore] public string voiceAppSecret = "";
    /// <summary>Connects to the battle server named here, not to the matched one.</summary>
    public bool forceBattleServer;
    public bool isReadCahe = true;
    public bool isRankMatch = true;
    public bool skipGreenHandRound;
    public bool autoLogin = true;
    /// <summary>Where the debug panel's "Test server" leads; empty for this machine.</summary>
    public string battleHostIP = "";
    public int battleHostPort = 7777;
    /// <summary>A test run in which the game plays itself.</summary>
    public bool isAutoRun;
    public int autoMatchType = 1;
    public bool isAutoMatch = true;
    public bool needInputAccount;
    /// <summary>For scripts, of which none reads it.</summary>
    public string autoRunServer = "127.0.0.1";
}
