using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace TcpSocket;

/// <summary>Posts the link's events to the scripts, from any thread.</summary>
public static class LuaHelper
{
    public const string LUA_NETWORK_MODULE = "NetworkManager:";
    public const string SOCKET_CONNECT = "onSocketConnect";
    public const string SOCKET_DISCONNECT = "onSocketDisconnect";
    public const string SOCKET_EXCEPTION = "onSocketException";
    public const string SOCKET_RECEIVE_MSG = "onSocketReceiveMsg";

    static LuaHelper() => Statics.OnReset(() =>
    {
        TextQueue = LuaFuncManager.dispatchCustomEvent;
        ByteQueue = PostBytes;
    });

    /// <summary>The queue for texts: event name, text.</summary>
    public static Action<string, string> TextQueue { get; set; } = LuaFuncManager.dispatchCustomEvent;

    /// <summary>The queue for byte strings: event name, bytes, how many of them count.</summary>
    public static Action<string, byte[], int> ByteQueue { get; set; } = PostBytes;

    public static void PostMessage(string name, string text) => TextQueue(LUA_NETWORK_MODULE + name, text);

    public static void PostLuaByteMessage(string name, byte[] buffer, int length) => ByteQueue(LUA_NETWORK_MODULE + name, buffer, length);

    static void PostBytes(string name, byte[] buffer, int length) =>
        LuaFuncManager.dispatchCustomEvent(name, new ScriptByteBuffer(buffer, length));
}
