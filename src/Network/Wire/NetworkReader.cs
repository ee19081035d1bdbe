using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Unicode;

namespace Tavrin.Network;

/// <summary>
/// Reads what a <see cref="NetworkWriter"/> wrote. The bytes may come from anybody: whatever does not fit throws a
/// <see cref="WireException"/>, and nothing is allocated that the bytes present could not fill.
/// </summary>
public sealed class NetworkReader
{
    byte[] buffer = [];
    int position;
    int end;

    public NetworkReader() { }

    public NetworkReader(byte[] bytes) => Set(bytes, 0, bytes.Length);

    /// <summary>The bytes that are still unread.</summary>
    public int Remaining => end - position;

    internal ArraySegment<byte> Rest => new(buffer, position, Remaining);

    /// <summary>Which side of the network resolves the objects that are read.</summary>
    internal NetworkObjects? Objects { get; set; }

    internal void Set(byte[] bytes, int start, int length)
    {
        buffer = bytes;
        position = start;
        end = start + length;
    }

    public byte ReadByte() => Read<byte>();

    /// <summary>Any byte but 0 is true.</summary>
    public bool ReadBool() => Read<byte>() != 0;

    public ushort ReadUInt16() => Read<ushort>();

    public int ReadInt32() => Read<int>();

    public uint ReadUInt32() => Read<uint>();

    public ulong ReadUInt64() => Read<ulong>();

    public float ReadFloat() => Read<float>();

    public Vector2 ReadVector2() => Read<Vector2>();

    public Vector3 ReadVector3() => Read<Vector3>();

    public Quaternion ReadQuaternion() => Read<Quaternion>();

    /// <summary>The object with the id that comes next; null when this side has none.</summary>
    public NetworkIdentity? ReadIdentity()
    {
        var id = Read<uint>();
        return Objects?.Find(id);
    }

    public string? ReadText()
    {
        var length = Read<ushort>();
        if (length == 0) return null;
        var count = length - 1;
        if (count > NetworkWriter.MaxTextLength) throw new WireException($"A text claims {count} bytes: the limit is {NetworkWriter.MaxTextLength}.");
        if (count > Remaining) throw PastEnd(count);
        var bytes = buffer.AsSpan(position, count);
        if (!Utf8.IsValid(bytes)) throw new WireException("A text is not valid UTF-8.");
        position += count;
        return Encoding.UTF8.GetString(bytes);
    }

    /// <summary>An array of numbers or vectors.</summary>
    public T[]? ReadArray<T>() where T : unmanaged
    {
        var count = ReadArrayCount(Unsafe.SizeOf<T>());
        if (count < 0) return null;
        var values = new T[count];
        var bytes = MemoryMarshal.AsBytes(values.AsSpan());
        buffer.AsSpan(position, bytes.Length).CopyTo(bytes);
        position += bytes.Length;
        return values;
    }

    /// <summary>The count of an array whose elements take at least <paramref name="elementSize"/> bytes; −1 for null.</summary>
    public int ReadArrayCount(int elementSize)
    {
        var count = Read<int>();
        if (count < 0) return -1;
        if (count > Remaining) throw new WireException($"An array claims {count} elements, but only {Remaining} bytes are left.");
        if ((long)count * elementSize > Remaining) throw PastEnd((long)count * elementSize);
        return count;
    }

    internal uint ReadVarint()
    {
        var value = 0u;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var part = ReadByte();
            value |= (uint)(part & 0x7F) << shift;
            if (part < 0x80) return value;
        }
        throw new WireException("A number goes on for too many bytes.");
    }

    internal int ReadSignedVarint()
    {
        var value = ReadVarint();
        return (int)(value >> 1) ^ -(int)(value & 1);
    }

    /// <summary>They are valid for as long as the packet is.</summary>
    internal ReadOnlySpan<byte> ReadBytes(int count)
    {
        if (count < 0 || count > Remaining) throw PastEnd(count);
        position += count;
        return buffer.AsSpan(position - count, count);
    }

    /// <summary>Limits what can be read to the next bytes, until <see cref="EndPart"/> goes on behind them.</summary>
    internal int BeginPart(int length)
    {
        if (length < 0 || length > Remaining) throw PastEnd(length);
        var outerEnd = end;
        end = position + length;
        return outerEnd;
    }

    internal void EndPart(int outerEnd)
    {
        position = end;
        end = outerEnd;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    T Read<T>() where T : unmanaged
    {
        var at = position;
        if (end - at < Unsafe.SizeOf<T>()) ThrowPastEnd(Unsafe.SizeOf<T>());
        position = at + Unsafe.SizeOf<T>();
        return Unsafe.ReadUnaligned<T>(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(buffer), at));
    }

    [DoesNotReturn]
    void ThrowPastEnd(int count) => throw PastEnd(count);

    WireException PastEnd(long count) => new($"{count} bytes were to be read, but only {Remaining} are left.");
}
