using System.IO.Compression;

namespace Tavrin.Engine;

/// <summary>Puts built assets together as a <see cref="Pack"/>. The same assets give the same bytes, in whatever order they come.</summary>
public static class PackWriter
{
    /// <summary>Small assets share a block of about this length: enough to compress well, little to unpack for one of them.</summary>
    const int BlockLength = 1 << 16;
    const int Quality = 5;
    const int Window = 18;

    public static byte[] ToBytes(IEnumerable<KeyValuePair<string, byte[]>> assets)
    {
        var sorted = assets.OrderBy(static a => a.Key, StringComparer.Ordinal).ToArray();
        var entries = new PackEntry[sorted.Length];
        var blocks = new List<MemoryStream>();
        for (var i = 0; i < sorted.Length; i++)
        {
            var (path, bytes) = sorted[i];
            if (blocks.Count == 0 || blocks[^1].Length + bytes.Length > BlockLength) blocks.Add(new MemoryStream());
            entries[i] = new PackEntry(path, blocks.Count - 1, (int)blocks[^1].Length, bytes.Length, PackEntry.DigestOf(bytes));
            blocks[^1].Write(bytes);
        }

        var packed = new byte[blocks.Count][];
        Parallel.For(0, packed.Length, i => packed[i] = Compress(blocks[i].ToArray()));
        using var pack = new MemoryStream();
        pack.Write(PackIndex.ToBytes([.. packed.Zip(blocks, static (p, b) => (p.Length, (int)b.Length))], entries));
        foreach (var block in packed) pack.Write(block);
        return pack.ToArray();
    }

    static byte[] Compress(byte[] bytes)
    {
        var packed = new byte[bytes.Length];
        // What does not become smaller does not fit, and stays as it is.
        return BrotliEncoder.TryCompress(bytes, packed, out var length, Quality, Window) && length < bytes.Length ? packed[..length] : bytes;
    }
}
