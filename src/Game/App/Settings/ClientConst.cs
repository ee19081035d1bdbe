/*
 * Keeps the client's settings in static fields that can be read and written from anywhere. The
 * static constructor fills them with defaults before their first use, and a reset of the statics
 * does so again. Init then copies a ClientConfig over them, passes some values straight on to
 * other services, and corrects the channel and the load type. Fields without a counterpart in the
 * config, such as the paths and resMainVersion, keep their value through Init.
 */
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Tavrin.Engine;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.App;

/// <summary>The client's settings. The start fills them from a <see cref="ClientConfig"/>; scripts read and write them.</summary>
public static class ClientConst
{
    /// <summary>The size of screen for which everything is laid out.</summary>
    public const float width = 2340;
    public const float height = 1080;

    /// <summary>
    /// Keeps ShowGM from answering true too early: the default build type is Debug, which would
    /// show the buttons before the real type is known.
    /// </summary>
    public static bool hasInit;
    public static bool isOpenGm;
    public static eBuildChannel platformChannel;
    public static EBuildType clientType;
    /// <summary>
    /// The null! on the strings only quiets the compiler, since SetDefaults gives each of them a
    /// value before outside code can read it.
    /// </summary>
    public static string clientVersion = null!;
    public static ResLoadType resLoadType;
    public static string terminalAPI = null!;
    /// <summary>Where downloads begin. Scripts set it.</summary>
    public static string BundleRemoteUrl = null!;
    public static bool forceBattleServer;
    public static bool isReadCahe;
    public static bool isRankMatch;
    public static bool skipGreenHandRound;
    /// <summary>Empty for this machine.</summary>
    public static string battleHostIP = null!;
    /// <summary>0 for 7777.</summary>
    public static int battleHostPort;
    /// <summary>Scripts set it.</summary>
    public static string resMainVersion = null!;
    /// <summary>Shows the debug buttons in every build.</summary>
    public static bool forceOpenGm;
    public static bool isAutoRun;
    public static string autoRunServer = null!;
    public static int autoMatchType;
    public static bool isAutoMatch;
    public static bool needInputAccount;
    /// <summary>
    /// Not a setting of the config: true by default, and false once Init has run.
    /// </summary>
    public static bool readLuaFromEditorLocal;
    public static bool isAutoLogin;
    public static string CLIENT_CONFIG_PATH = null!;
    public static string ASSET_INFO_MANIFEST_PATH = null!;
    /// <summary>The platform's folder of asset packs.</summary>
    public static string AB_SUB_PATH = null!;
    public static string BUNDLES_STREAMING_PATH = null!;
    public static string EDITOR_RES_PATH = null!;
    public static string PACK_PATH = null!;
    /// <summary>Where the packs lie that ship with the program.</summary>
    public static string RES_STREAMING_PATH = null!;

    /// <summary>
    /// For the log line in Init. Fields are included and properties removed by KeepFields, and the
    /// relaxed encoder leaves Chinese text readable instead of escaping it.
    /// </summary>
    static readonly JsonSerializerOptions layout = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    /// <summary>
    /// Only SetDefaults clears it, not Init. Asked for under the defaults, it stays "Ver 1.0.0_1.0"
    /// until the next reset.
    /// </summary>
    static string? _versionStr;

    static ClientConst()
    {
        // The same method serves the first fill and each reset, so a new field needs a line there
        // or it carries its old value over.
        SetDefaults();
        Statics.OnReset(SetDefaults);
    }

    /// <summary>Takes the settings over. It can run again, after an update.</summary>
    public static void Init(ClientConfig config)
    {
        // Writes the config as it was handed in, before the corrections below. The crash id and
        // the voice keys stay out because ClientConfig marks them with JsonIgnore.
        EngineLog.Info("客户端配置表:" + JsonSerializer.Serialize(config, layout));
        hasInit = true;
        // isServer is left alone, so a process can hold both roles.
        CommonConst.isClient = true;
        clientType = config.clientType;
        platformChannel = config.platformChannel;
        // The SDK has the last word: its answer replaces the channel from the config.
        platformChannel = SDKHelper.getPhoneInstance().GetPlatformChannel();
        EngineLog.Info($"current plantform is {platformChannel}");
        clientVersion = config.clientVersion;
        resLoadType = config.resLoadType;
        terminalAPI = config.terminalAPI;
        BugReportor.AppId = config.crashReportId;
        // Passed on without being kept in a field here, like the crash id above.
        TalkRealTimeMgr.Credentials = (config.voiceAppKey, config.voiceAppSecret);
        forceBattleServer = config.forceBattleServer;
        isReadCahe = config.isReadCahe;
        skipGreenHandRound = config.skipGreenHandRound;
        battleHostIP = config.battleHostIP;
        autoRunServer = config.autoRunServer;
        needInputAccount = config.needInputAccount;
        battleHostPort = config.battleHostPort;
        isRankMatch = config.isRankMatch;
        isAutoRun = config.isAutoRun;
        autoMatchType = config.autoMatchType;
        isAutoMatch = config.isAutoMatch;
        isAutoLogin = config.autoLogin;
        // EditorLocal is also what a fresh ClientConfig holds, so a config that names no other
        // type comes through here. After Init the type is never EditorLocal.
        if (resLoadType == ResLoadType.EditorLocal)
        {
            Log.logError("仅Editor模式下支持EditorLocal资源加载模式，打包请在游戏设置窗口选择其他模式");
            resLoadType = ResLoadType.AssetBundle;
        }
        // A test run is silent. Where no AudioMgr exists yet, both calls are skipped.
        if (isAutoRun)
        {
            AudioMgr.instance?.SetBgVolume(0);
            AudioMgr.instance?.SetEffectVolume(0);
        }
        // Debug and Release turn all three switches on, Master turns them off. It comes after the
        // error above, which therefore does not depend on this choice.
        var isLogging = clientType != EBuildType.Master;
        Log.setLogSwitcher(isLogging, isLogging, isLogging);
        readLuaFromEditorLocal = false;
    }

    public static eBuildChannel GetPlatformChannel() => platformChannel;

    /// <summary>
    /// Compares with the SDK's channel after Init, and with the default of ClientConfig before it.
    /// </summary>
    public static bool CheckPlatform(eBuildChannel channel) => channel == platformChannel;

    public static eBuildChannel ChangeChannel(eBuildChannel channel) => channel;

    /// <summary>Whether the debug buttons are shown.</summary>
    public static bool ShowGM() => forceOpenGm || (hasInit && clientType != EBuildType.Master);

    /// <summary>Keeps its first answer, also when the versions change.</summary>
    public static string GetVersionStr() => _versionStr ??= $"Ver {clientVersion}_{resMainVersion}";

    static void KeepFields(JsonTypeInfo type)
    {
        // Runs backwards because RemoveAt shifts what follows: after removing index 1, the old
        // index 2 has moved there, but it was already checked.
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is not FieldInfo) type.Properties.RemoveAt(i);
    }

    static void SetDefaults()
    {
        // A fresh config supplies some of the defaults; the others are written out and may differ
        // from it, as skipGreenHandRound does: true here, false there.
        var config = new ClientConfig();
        hasInit = false;
        isOpenGm = true;
        platformChannel = config.platformChannel;
        clientType = config.clientType;
        clientVersion = config.clientVersion;
        resLoadType = config.resLoadType;
        terminalAPI = config.terminalAPI;
        BundleRemoteUrl = "";
        forceBattleServer = false;
        isReadCahe = true;
        isRankMatch = true;
        skipGreenHandRound = true;
        battleHostIP = "";
        battleHostPort = 7777;
        resMainVersion = "1.0";
        forceOpenGm = false;
        isAutoRun = false;
        autoRunServer = config.autoRunServer;
        autoMatchType = 1;
        isAutoMatch = true;
        needInputAccount = false;
        readLuaFromEditorLocal = true;
        isAutoLogin = true;
        CLIENT_CONFIG_PATH = "ClientConfig";
        ASSET_INFO_MANIFEST_PATH = "Assets/GameAssets/AssetInfoManifest.json";
        // Has to be set before EDITOR_RES_PATH and RES_STREAMING_PATH, which take its text in.
        // Changing it later does not change them.
        AB_SUB_PATH = "android";
        BUNDLES_STREAMING_PATH = Folders.Content + "/AssetBundles/";
        EDITOR_RES_PATH = $"{Folders.Data}/../Bundles/build/{AB_SUB_PATH}/";
        PACK_PATH = Folders.Data + "/../Packs/";
        RES_STREAMING_PATH = $"{Folders.Content}/AssetBundles/{AB_SUB_PATH}/";
        // Without this, the version text from before a reset would live on.
        _versionStr = null;
    }
}
