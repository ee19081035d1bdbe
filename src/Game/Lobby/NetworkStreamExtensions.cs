using System.Net.Sockets;

namespace Tavrin.Lobby;

public static class NetworkStreamExtensions
{
    /// <summary>One blocking read. Gives 0 when the time-out passes; fails when the peer has closed the stream.</summary>
    public static int ReadSafely(this Stream stream, byte[] buffer, int offset, int size)
    {
        try
        {
            var count = stream.Read(buffer, offset, size);
            return count > 0 ? count : throw new ObjectDisposedException("System.Net.Sockets.Socket closed");
        }
        catch (IOException e) when (e.InnerException is SocketException { SocketErrorCode: SocketError.TimedOut or SocketError.WouldBlock })
        {
            return 0;
        }
    }

    /// <summary>Fills the buffer's first bytes. False as soon as a time-out passes.</summary>
    public static bool ReadExactly(this Stream stream, byte[] buffer, int amount)
    {
        for (var filled = 0; filled < amount;)
        {
            var count = stream.ReadSafely(buffer, filled, amount - filled);
            if (count == 0) return false;
            filled += count;
        }

        return true;
    }
}
