using Tavrin.App;

namespace Tavrin.Net;

/// <summary>A server outside the fleet: it runs the session of its settings, again and again.</summary>
public sealed class ServerPlatformTest : ServerPlatformBase
{
    const int RestartMilliseconds = 5000;

    public override void OnCreate()
    {
        base.OnCreate();
        Log.log("测试服务端管理类初始化");
    }

    public override void OnStart()
    {
        Log.log("测试模式，直接启动服务器");
        beginServer();
    }

    public override void OnStartServerSuccess()
    {
        base.OnStartServerSuccess();
        Log.log("服务器壳启动成功");
    }

    public override void OnStopServer()
    {
        base.OnStopServer();
        Log.log("测试模式，服务器被清理后5s后重新启动");
        TimerManager.instance.Once(RestartMilliseconds, beginServer, coverBefore: true);
    }

    void beginServer()
    {
        Log.log("测试模式，加载启动服务器逻辑");
        loadServerAndStart(ServerConst.GetServerData());
    }
}
