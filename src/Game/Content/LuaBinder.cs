using Tavrin.Config;
using Tavrin.Scripting;
using Tavrin.Lobby;

namespace Tavrin.Content;

/// <summary>The program's types that the scripts see. One line makes one visible.</summary>
public static class LuaBinder
{
    public static void Bind(ScriptState state)
    {
        state.Register(typeof(LanguageUtilToLua));
        state.Register(typeof(LuaFuncManager));
        state.Register(typeof(TcpSocketClient), "TcpSocket");
    }
}
