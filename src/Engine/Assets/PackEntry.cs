using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tavrin.Engine;

/// <summary>An asset in a pack: its place in an unpacked block, and a digest that shows damage.</summary>
readonly record struct PackEntry(string Path, int Block, int Start, int Length, ulong Digest)
{
    public static ulong DigestOf(ReadOnlySpan<byte> bytes)
    {
        Span<byte> digest = stackalloc byte[SHA256.HashSizeInBytes];
        SHA256.HashData(bytes, digest);
        return BinaryPrimitives.ReadUInt64LittleEndian(digest);
    }
}
