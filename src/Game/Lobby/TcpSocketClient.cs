using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Tavrin.App;
using Tavrin.Engine;
using TcpSocket.Proto;

namespace Tavrin.Lobby;

/// <summary>
/// The one connection to the lobby server. The scripts call it on the main thread and hear of what happens through
/// <see cref="LuaHelper"/>; reading and writing goes on elsewhere.
/// </summary>
public sealed partial class TcpSocketClient
{
    // Of the socket, in milliseconds. How long a player waits for an answer, Online.lua says.
    public const int SEND_TIME_OUT = 3000;
    public const int RECEIVE_TIME_OUT = 15000;

    /// <summary>A longer body is refused, and the connection closed.</summary>
    const int MaxBodySize = 0x400000;

    static TcpSocketClient? instance;

    readonly Lock gate = new();
    readonly CmdRegistrar mCmdRegistrar = new();
    volatile TcpClient? client;
    volatile NetworkStream? outStream;
    volatile bool isConnected;
    uint cmdPkgSerial;

    static TcpSocketClient() => Statics.OnReset(() =>
    {
        instance?.Forget(instance.client);
        instance = null;
    });

    public static TcpSocketClient GetInstance() => instance ??= new TcpSocketClient();

    /// <summary>A longer body is read, with a warning in the log.</summary>
    public int MaxMessageSize { get; set; } = 0x4000;

    /// <summary>After so many milliseconds without a byte, a connection gives its thread back until more comes.</summary>
    public int ReceiveTimeout { get; set; } = RECEIVE_TIME_OUT;

    public bool IsConnected() => isConnected;

    /// <summary>The address by which the lobby was reached last: a name may stand for several.</summary>
    public IPAddress ServerAddress { get; private set; } = IPAddress.Loopback;

    /// <summary>Connects to the lobby; to that of this build without a host, and to its usual port with 0.</summary>
    public void SendConnect(string? host, int port)
    {
        Log.log("连接socket", host, port);
        ConnectServer(host ?? GameConst.SocketAddress, port == 0 ? GameConst.SocketPort : port);
    }

    /// <summary>
    /// What comes of it arrives as an event. The name is looked up elsewhere, and all its addresses are tried, of either
    /// kind. Always true.
    /// </summary>
    public bool ConnectServer(string host, int port)
    {
        Forget(client);
        var connection = new TcpClient { SendTimeout = SEND_TIME_OUT, ReceiveTimeout = ReceiveTimeout, NoDelay = true };
        try
        {
            lock (gate) client = connection;
            OnConnect(connection, connection.ConnectAsync(host, port));
        }
        catch (Exception e)
        {
            Forget(connection, e.Message);
        }

        return true;
    }

    public void RegisteHandle(uint cmd, Func<CmdPacket, bool> handler, MessageParser? parser = null) => mCmdRegistrar.RegisteHandle(cmd, handler);

    /// <summary>Sends bytes that are a whole <see cref="CmdPacket"/> already.</summary>
    public void Send(byte[] bytes) => sendBytes(bytes);

    /// <summary>Sends a request, numbered one higher than the last.</summary>
    public void SendPbMsg(uint cmd, IMessage? message)
    {
        var packet = new CmdPacket { Head = new PkgHead { Cmd = cmd, TransType = TRANS_TYPE.Request, Serial = ++cmdPkgSerial } };
        if (message != null) packet.Body = message.ToByteString();
        sendBytes(packet.ToByteArray());
    }

    public void CallCloseSocket()
    {
        CloseSocket();
        LuaHelper.PostMessage(LuaHelper.SOCKET_DISCONNECT, "主动关闭scoket链接");
    }

    /// <summary>Closes without an event. Does nothing when not connected.</summary>
    public void CloseSocket()
    {
        if (isConnected) Forget(client);
    }

    /// <summary>
    /// Closes a connection, if it is still the current one. The reason becomes a disconnect event, under the lock so
    /// that the scripts hear of comings and goings in their order.
    /// </summary>
    void Forget(TcpClient? connection, string? reason = null)
    {
        lock (gate)
        {
            if (connection is null || client != connection) return;

            if (isConnected) Log.log("清理关闭socket");
            client = null;
            isConnected = false;
            if (reason != null) LuaHelper.PostMessage(LuaHelper.SOCKET_DISCONNECT, reason);
        }

        connection.Dispose();
    }
}
