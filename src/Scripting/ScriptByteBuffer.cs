namespace Tavrin.Scripting;

/// <summary>Bytes that reach the scripts as one string, zeros included; as nil when there are none.</summary>
public readonly struct ScriptByteBuffer(byte[]? bytes, int length)
{
    public ScriptByteBuffer(byte[]? bytes) : this(bytes, bytes?.Length ?? 0) { }

    public byte[]? Bytes { get; } = bytes;

    /// <summary>How many of the bytes count, from the start.</summary>
    public int Length { get; } = length;

    public ReadOnlySpan<byte> Span => Bytes.AsSpan(0, Length);
}
