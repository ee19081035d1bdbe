using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Scripting;
using Tavrin.Social;

namespace Tavrin.Content;

/// <summary>The program's types that the scripts see. One line makes one visible.</summary>
public static class LuaBinder
{
    public static void Bind(ScriptState state)
    {
        state.Register(typeof(ELayer));
        state.Register(typeof(Cache));
        state.Register(typeof(ClientConst));
        state.Register(typeof(DriverMgr));
        state.Register(typeof(EBuildType));
        state.Register(typeof(eBuildChannel));
        state.Register(typeof(EventCallBack));
        state.Register(typeof(EventCallBack<object>));
        state.Register(typeof(EventCallBack<object, object>));
        state.Register(typeof(EventCenter));
        state.Register(typeof(FileUtil));
        state.Register(typeof(GameMain));
        state.Register(typeof(LanguageUtilToLua));
        state.Register(typeof(LayerHelper));
        state.Register(typeof(LuaFuncManager));
        state.Register(typeof(MonoSingleton<GameMain>));
        state.Register(typeof(MonoSingleton<TalkRealTimeMgr>));
        state.Register(typeof(PoolHelper));
        state.Register(typeof(ResLoadType));
        state.Register(typeof(Singleton<AntiAddictionMgr>));
        state.Register(typeof(Singleton<DriverMgr>));
        state.Register(typeof(TcpSocketClient), "TcpSocket");
        state.Register(typeof(Util));
    }
}
