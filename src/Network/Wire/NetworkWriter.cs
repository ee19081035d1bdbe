using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Tavrin.Network;

/// <summary>
/// Turns values into bytes, numbers with the lowest byte first. It grows as needed and is meant to be kept and reused.
/// A value that cannot be written throws a <see cref="WireException"/> and leaves nothing behind.
/// </summary>
public sealed class NetworkWriter(int capacity = 256)
{
    /// <summary>The most bytes that a text may take.</summary>
    public const int MaxTextLength = short.MaxValue;

    static readonly UTF8Encoding strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    byte[] buffer = new byte[capacity];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, Length);

    internal byte[] Buffer => buffer;

    public void Clear() => Length = 0;

    public void WriteByte(byte value) => Write(value);

    public void WriteBool(bool value) => Write(value ? (byte)1 : (byte)0);

    public void WriteUInt16(ushort value) => Write(value);

    public void WriteInt32(int value) => Write(value);

    public void WriteUInt32(uint value) => Write(value);

    public void WriteUInt64(ulong value) => Write(value);

    public void WriteFloat(float value) => Write(value);

    public void WriteVector2(Vector2 value) => Write(value);

    public void WriteVector3(Vector3 value) => Write(value);

    public void WriteQuaternion(Quaternion value) => Write(value);

    /// <summary>The object's network id; 0 for none, and for one that is gone.</summary>
    public void WriteIdentity(NetworkIdentity? value) => Write(value.IsSpawned() ? value.NetId : 0);

    /// <summary>Null is kept apart from an empty text.</summary>
    public void WriteText(string? value)
    {
        if (value == null)
        {
            Write((ushort)0);
            return;
        }
        // A UTF-16 unit takes at most three bytes.
        var room = value.Length <= MaxTextLength ? value.Length * 3 : CountBytes(value);
        if (buffer.Length - Length < room + 2) Grow(room + 2);
        int count;
        try
        {
            count = strict.GetBytes(value, buffer.AsSpan(Length + 2));
        }
        catch (EncoderFallbackException)
        {
            throw new WireException("A text holds half a character and cannot be sent.");
        }
        if (count > MaxTextLength) throw TooLong(count);
        Write((ushort)(count + 1));
        Length += count;
    }

    /// <summary>An array of numbers or vectors: its count, −1 for null, then the values.</summary>
    public void WriteArray<T>(T[]? values) where T : unmanaged
    {
        Write(values?.Length ?? -1);
        if (values != null) WriteBytes(MemoryMarshal.AsBytes<T>(values));
    }

    /// <summary>The bytes alone, without a count.</summary>
    public void WriteBytes(ReadOnlySpan<byte> bytes)
    {
        if (buffer.Length - Length < bytes.Length) Grow(bytes.Length);
        bytes.CopyTo(buffer.AsSpan(Length));
        Length += bytes.Length;
    }

    /// <summary>A number in as few bytes as it needs, seven bits in each.</summary>
    internal void WriteVarint(uint value)
    {
        for (; value >= 0x80; value >>= 7) WriteByte((byte)(value | 0x80));
        WriteByte((byte)value);
    }

    /// <summary>The same for a number that is near 0 on either side.</summary>
    internal void WriteSignedVarint(int value) => WriteVarint((uint)((value << 1) ^ (value >> 31)));

    /// <summary>Leaves room for a number that is known later.</summary>
    internal int Reserve()
    {
        Write(0);
        return Length;
    }

    /// <summary>Fills the room left by <see cref="Reserve"/> with the count of bytes written since.</summary>
    internal void FillWithLength(int reserved) =>
        Unsafe.WriteUnaligned(ref buffer[reserved - sizeof(int)], Length - reserved);

    internal void FillUInt16(int at, ushort value) => Unsafe.WriteUnaligned(ref buffer[at], value);

    /// <summary>Makes room for bytes that the caller fills in.</summary>
    internal Span<byte> Extend(int count)
    {
        if (buffer.Length - Length < count) Grow(count);
        Length += count;
        return buffer.AsSpan(Length - count, count);
    }

    /// <summary>Takes back everything behind a place.</summary>
    internal void Truncate(int length) => Length = length;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Write<T>(T value) where T : unmanaged
    {
        var at = Length;
        if (buffer.Length - at < Unsafe.SizeOf<T>()) Grow(Unsafe.SizeOf<T>());
        Unsafe.WriteUnaligned(ref Unsafe.Add(ref MemoryMarshal.GetArrayDataReference(buffer), at), value);
        Length = at + Unsafe.SizeOf<T>();
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void Grow(int more) => Array.Resize(ref buffer, Math.Max(buffer.Length * 2, Length + more));

    static int CountBytes(string value) => throw TooLong(Encoding.UTF8.GetByteCount(value));

    static WireException TooLong(int count) => new($"A text of {count} bytes is too long to be sent: the limit is {MaxTextLength}.");
}
