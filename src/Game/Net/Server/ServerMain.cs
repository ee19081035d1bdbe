using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>The dedicated server's process: reads its files, and lets its platform run one session after another. A host uses the first half.</summary>
public sealed class ServerMain : MonoSingleton<ServerMain>
{
    /// <summary>The text of the config tables; null until it was read.</summary>
    public string? ServerCommonConfig;
    bool hasLoadCfg;
    bool isLeaving;

    static ServerMain() => Statics.OnReset(static () => GraceSeconds = 0);

    /// <summary>How long a running battle may go on after the server was asked to end.</summary>
    public static double GraceSeconds { get; set; }

    /// <summary>Null on a host, and on a server whose files cannot be read.</summary>
    public ServerPlatformBase? curServerPlatform { get; private set; }

    /// <summary>The platform of this process, without making a <see cref="ServerMain"/> where there is none.</summary>
    public static ServerPlatformBase? Platform => Scenes.FindComponent<ServerMain>()?.curServerPlatform;

    /// <summary>Asks the server to end. Its battle goes on for a while; asked again, it ends at once. Any thread may call it.</summary>
    public static void Leave()
    {
        GSEServer.Fleet?.Leave();
        MainThread.Post(static () =>
        {
            if (Scenes.FindComponent<ServerMain>() is { isLeaving: false, curServerPlatform: { } platform } server)
            {
                server.isLeaving = true;
                server.StartRoutine(LastRound.Run(platform, GraceSeconds));
            }
            else
            {
                FrameLoop.Quit();
            }
        });
    }

    /// <summary>Ends the server now. Whoever still plays is told, and goes back to his lobby. Any thread may call it.</summary>
    public static void Close() => MainThread.Post(static () =>
    {
        if (Scenes.FindComponent<ServerMain>() is { } server) server.StartRoutine(LastRound.Close());
        else FrameLoop.Quit();
    });

    /// <summary>Reads the settings and the tables, once a process. Nobody is called when that fails: it is false then, and tried again the next time.</summary>
    public bool loadAllConfig(CallBack callBack)
    {
        if (hasLoadCfg)
        {
            callBack();
            return true;
        }
        Log.log("开始加载战斗配置表");
        ServerConfig.Read(config =>
        {
            if (config == null)
            {
                Log.logError("服务端配置表加载失败");
                return;
            }
            Log.log("战斗配置表加载成功");
            ServerConst.Init(config);
            if (!LoadTables()) return;
            hasLoadCfg = true;
            callBack();
        });
        return hasLoadCfg;
    }

    protected override void OnStart()
    {
        EngineLog.Info("BATTLE LOG START =====================================================================");
        PoolHelper.InitPoolHelper();
        if (CommonConst.isClient) return;
        loadAllConfig(startServer);
        if (curServerPlatform == null) FrameLoop.Quit(exitCode: 1);
        else ConfigsHelper.Instance.WarmupBattleConfigs();
    }

    protected override void OnApplicationQuit() => EndPlatform();

    protected override void OnDestroyed() => EndPlatform();

    bool LoadTables()
    {
        Log.log("开始加载服务端策划配置表");
        ServerCommonConfig = ServerConfig.ReadFile(Configs.TextPath);
        if (ServerCommonConfig == null) return false;
        Log.log("服务端策划配置表加载成功");
        ConfigsHelper.Instance.ServerInitConfigHelper();
        return true;
    }

    void startServer()
    {
        // A process that was given a fleet is on one, whatever its file says.
        ServerConst.Settings.runOnGSE |= GSEServer.Fleet != null;
        if (ServerConst.Settings.logToFile) SceneObject.Add<GSEFileLog>().Setup();
        curServerPlatform = ServerConst.Settings.runOnGSE ? new ServerPlatformGSE() : new ServerPlatformTest();
        curServerPlatform.OnCreate();
        curServerPlatform.OnStart();
    }

    void EndPlatform()
    {
        curServerPlatform?.OnDestory();
        curServerPlatform = null;
    }
}
