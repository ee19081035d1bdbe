using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>The program's types that the scripts see. One line makes one visible.</summary>
public static class LuaBinder
{
    public static void Bind(ScriptState state)
    {
        state.Register(typeof(ELayer));
        state.Register(typeof(LanguageUtilToLua));
        state.Register(typeof(LayerHelper));
        state.Register(typeof(LuaFuncManager));
        state.Register(typeof(TcpSocketClient), "TcpSocket");
        state.Register(typeof(Util));
    }
}
