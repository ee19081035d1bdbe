using Tavrin.Content;
using Tavrin.Scripting;

namespace Tavrin.Lobby;

/// <summary>Posts the lobby link's events to the scripts, from any thread. Whoever calls a script uses <see cref="Content.LuaHelper"/>.</summary>
public static class LuaHelper
{
    public const string LUA_NETWORK_MODULE = "NetworkManager:";
    public const string SOCKET_CONNECT = "onSocketConnect";
    public const string SOCKET_DISCONNECT = "onSocketDisconnect";
    public const string SOCKET_EXCEPTION = "onSocketException";
    public const string SOCKET_RECEIVE_MSG = "onSocketReceiveMsg";

    public static void PostMessage(string name, string text) => LuaFuncManager.dispatchCustomEvent(LUA_NETWORK_MODULE + name, text);

    /// <summary>The scripts get the first bytes as a string.</summary>
    public static void PostLuaByteMessage(string name, byte[] buffer, int length) =>
        LuaFuncManager.dispatchCustomEvent(LUA_NETWORK_MODULE + name, new ScriptByteBuffer(buffer, length));

    public static void PostByteMessage(string name, byte[] bytes) => LuaFuncManager.dispatchCustomEvent(LUA_NETWORK_MODULE + name, bytes);
}
