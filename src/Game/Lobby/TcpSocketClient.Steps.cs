using System.Net;
using System.Net.Sockets;
using Tavrin.App;
using TcpSocket.Proto;

namespace Tavrin.Lobby;

/// <summary>
/// What runs when the network answers, on its threads. Each step knows the connection that it belongs to, and does
/// nothing once that isn't the current one any more.
/// </summary>
public sealed partial class TcpSocketClient
{
    readonly Lock sending = new();

    async void OnConnect(TcpClient connection, Task connecting)
    {
        try
        {
            // Reading blocks, so it must never go on in the caller's thread.
            await connecting.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
            lock (gate)
            {
                if (client != connection) return;
                outStream = connection.GetStream();
                var address = ((IPEndPoint)connection.Client.RemoteEndPoint!).Address;
                ServerAddress = address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address;
                isConnected = true;
                Log.log("socket连接成功");
                LuaHelper.PostMessage(LuaHelper.SOCKET_CONNECT, "");
            }

            await _doReceive(connection).ConfigureAwait(false);
        }
        catch (Exception e)
        {
            onSocketClosed(connection, e.Message);
        }
    }

    /// <summary>Waits, without holding a thread, until there is something to read.</summary>
    async Task _doReceive(TcpClient connection)
    {
        var stream = connection.GetStream();
        var frames = new FrameReader(stream);
        while (client == connection)
        {
            await stream.ReadAsync(Memory<byte>.Empty).ConfigureAwait(false);
            DoReceive(connection, frames);
        }
    }

    /// <summary>Reads frames for as long as they keep coming.</summary>
    void DoReceive(TcpClient connection, FrameReader frames)
    {
        while (true)
        {
            try
            {
                if (!frames.ReadMessageBlocking(MaxMessageSize, MaxBodySize, out var frame) || client != connection) return;
                Deliver(connection, frame.Body!);
            }
            catch (InvalidDataException e)
            {
                onSocketExcept(connection, e.Message);
            }
            catch (FrameTooLargeException e)
            {
                onSocketExcept(connection, e.Message);
                throw;
            }
        }
    }

    /// <summary>Gives a packet to its handler, or else to the scripts.</summary>
    void Deliver(TcpClient connection, byte[] body)
    {
        try
        {
            if (!mCmdRegistrar.DoHandle(CmdPacket.Parser.ParseFrom(body)))
                LuaHelper.PostLuaByteMessage(LuaHelper.SOCKET_RECEIVE_MSG, body, body.Length);
        }
        catch (Exception e)
        {
            onSocketExcept(connection, e.Message);
        }
    }

    void sendBytes(byte[] bytes)
    {
        var connection = client;
        try
        {
            var frame = new BasePackage(bytes).Marshal();
            var stream = outStream ?? throw new InvalidOperationException("There is no connection to send on");
            // Writes that start one after another go out one after another, each of them whole.
            ValueTask writing;
            lock (sending) writing = stream.WriteAsync(frame);
            OnWrite(connection, writing);
        }
        catch (ObjectDisposedException e)
        {
            LuaHelper.PostMessage(LuaHelper.SOCKET_DISCONNECT, e.Message);
        }
        catch (Exception e)
        {
            onSocketExcept(connection, e.Message);
        }
    }

    async void OnWrite(TcpClient? connection, ValueTask writing)
    {
        try
        {
            await writing.ConfigureAwait(false);
        }
        catch (ObjectDisposedException e)
        {
            onSocketClosed(connection, e.Message);
        }
        catch (Exception e)
        {
            onSocketExcept(connection, e.Message);
        }
    }

    void onSocketClosed(TcpClient? connection, string reason) => Forget(connection, reason);

    void onSocketExcept(TcpClient? connection, string message)
    {
        if (client != connection) return;

        Log.logError(["socket异常", message]);
        LuaHelper.PostMessage(LuaHelper.SOCKET_EXCEPTION, message);
    }
}
