/*
 * Cuts a stream into frames: headers pass through a buffer that may read ahead, and the rest of a
 * body goes straight into its own array. The unfinished frame stays in fields across a time-out,
 * so one reader must serve the stream throughout, without overlapping calls.
 */
using Tavrin.App;

namespace Tavrin.Lobby;

/// <summary>Reads the frames of one connection. A frame that stalls halfway is continued by the next call.</summary>
sealed class FrameReader(Stream stream)
{
    readonly byte[] buffer = new byte[1 << 14];
    /// <summary>
    /// Bytes read but not yet used lie from start up to, not including, end.
    /// </summary>
    int start, end;
    BasePackage? package;
    int filled;

    /// <summary>The next frame with a body; frames without one are skipped. False when the time-out passed first.</summary>
    public bool ReadMessageBlocking(int maxMessageSize, int maxBodySize, out BasePackage message)
    {
        message = null!;
        while (package is null)
        {
            if (!FillHeader()) return false;

            // Moves on before the check, so a header that throws is used up and the next call
            // tries the following bytes.
            start += BasePackage.minPackageSize;
            var head = BasePackage.UnmarshalHead(buffer.AsSpan(start - BasePackage.minPackageSize));
            if (head.Length == 0) continue;
            if (head.Length > maxBodySize) throw new FrameTooLargeException(head.Length);
            if (head.Length > maxMessageSize) Log.logWarning(["包体过大", head.Length]);

            head.Body = new byte[head.Length];
            // With 100 bytes buffered of a 300-byte body, filled becomes 100 and the loop below
            // reads 200.
            filled = Math.Min(end - start, head.Body.Length);
            buffer.AsSpan(start, filled).CopyTo(head.Body);
            start += filled;
            package = head;
        }

        while (filled < package.Length)
        {
            var count = stream.ReadSafely(package.Body!, filled, package.Body!.Length - filled);
            if (count == 0) return false;
            filled += count;
        }

        message = package;
        package = null;
        return true;
    }

    bool FillHeader()
    {
        if (end - start >= BasePackage.minPackageSize) return true;

        buffer.AsSpan(start, end - start).CopyTo(buffer);
        end -= start;
        start = 0;
        while (end < BasePackage.minPackageSize)
        {
            var count = stream.ReadSafely(buffer, end, buffer.Length - end);
            if (count == 0) return false;
            end += count;
        }

        return true;
    }
}
