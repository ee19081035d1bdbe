using Tavrin.App;

namespace TcpSocket;

/// <summary>Reads the frames of one connection. A frame that stalls halfway is continued by the next call.</summary>
sealed class FrameReader(Stream stream)
{
    readonly byte[] header = new byte[BasePackage.minPackageSize];
    BasePackage? package;
    int filled;

    /// <summary>False when the time-out passed first, and for a frame without a body, which is skipped.</summary>
    public bool ReadMessageBlocking(int maxMessageSize, int maxBodySize, out BasePackage message)
    {
        message = null!;
        if (package is null)
        {
            if (!Fill(header)) return false;

            filled = 0;
            var head = BasePackage.UnmarshalHead(header);
            if (head.Length == 0) return false;
            if (head.Length > maxBodySize) throw new FrameTooLargeException(head.Length);
            if (head.Length > maxMessageSize) Log.logWarning(["包体过大", head.Length]);

            head.Body = new byte[head.Length];
            package = head;
        }

        if (!Fill(package.Body!)) return false;

        message = package;
        package = null;
        filled = 0;
        return true;
    }

    bool Fill(byte[] target)
    {
        while (filled < target.Length)
        {
            var count = stream.ReadSafely(target, filled, target.Length - filled);
            if (count == 0) return false;
            filled += count;
        }

        return true;
    }
}
