using Tavrin.Engine;

namespace Tavrin.Lobby;

/// <summary>Collects a byte stream and cuts whole frames out of it. One thread may write while another reads. The lobby's link uses <see cref="FrameReader"/>.</summary>
public sealed class ByteBuffer(int capacity)
{
    readonly Lock gate = new();
    readonly byte[] buffer = new byte[capacity];
    int bufferLen;

    public int Length()
    {
        lock (gate) return bufferLen;
    }

    /// <summary>Appends and returns the new count. Bytes that don't fit fail and change nothing.</summary>
    public int Write(ReadOnlySpan<byte> bytes)
    {
        lock (gate)
        {
            if (bytes.Length > buffer.Length - bufferLen) throw new InvalidOperationException("buf is full");

            bytes.CopyTo(buffer.AsSpan(bufferLen));
            return bufferLen += bytes.Length;
        }
    }

    public byte[] Read(int len)
    {
        if (len < 1) throw new ArgumentException("read len can not less then 0");

        lock (gate)
        {
            if (len > bufferLen) throw new InvalidOperationException("buf is too less");

            var bytes = buffer[..len];
            Drop(len);
            return bytes;
        }
    }

    /// <summary>The first frame, or null when it isn't whole yet. What can't be a frame empties the buffer.</summary>
    public BasePackage? ReadBasePackage()
    {
        lock (gate)
        {
            if (bufferLen < BasePackage.minPackageSize) return null;

            try
            {
                var package = BasePackage.Unmarshal(buffer.AsSpan(0, bufferLen));
                if (package.Length > 0 && package.Body is null) return null;

                package.Body ??= [];
                Drop(BasePackage.minPackageSize + package.Body.Length);
                return package;
            }
            catch (InvalidDataException e)
            {
                Array.Clear(buffer);
                bufferLen = 0;
                EngineLog.Error("ReadBasePackage Err: " + e.Message);
                return null;
            }
        }
    }

    void Drop(int count)
    {
        bufferLen -= count;
        buffer.AsSpan(count, bufferLen).CopyTo(buffer);
    }
}
