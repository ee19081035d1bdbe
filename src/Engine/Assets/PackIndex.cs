/*
 * Builds the table at the front of a pack and reads it back. ToBytes writes a head of mark and
 * body length, then the lengths of the blocks, then the entries; PackWriter appends the packed
 * blocks right behind, in the same order. No block's position is stored, so Read adds up packed
 * lengths to find them. Pack makes pointers into the mapped file from what Read returns, so the
 * checks here must come first.
 */
using System.IO.MemoryMappedFiles;
using System.Text;

namespace Tavrin.Engine;

/// <summary>The beginning of a pack: what lies where. The blocks follow it.</summary>
static class PackIndex
{
    const uint Mark = 0x4B505654;
    const int HeadLength = 2 * sizeof(int);

    public static byte[] ToBytes(IReadOnlyList<(int PackedLength, int Length)> blocks, IReadOnlyList<PackEntry> entries)
    {
        var index = new AssetWriter();
        index.Int(blocks.Count);
        foreach (var (packedLength, length) in blocks)
        {
            index.Int(packedLength);
            index.Int(length);
        }
        index.Int(entries.Count);
        foreach (var entry in entries)
        {
            index.Array<byte>(Encoding.UTF8.GetBytes(entry.Path));
            index.Int(entry.Block);
            index.Int(entry.Start);
            index.Int(entry.Length);
            index.Value(entry.Digest);
        }
        // The body is finished before the head, which has to state its length.
        var bytes = index.Body();
        var head = new AssetWriter();
        head.Value(Mark);
        head.Value(bytes.Length);
        head.Rest(bytes);
        return head.Body();
    }

    /// <summary>Throws <see cref="InvalidDataException"/> when anything points outside the file.</summary>
    public static (PackBlock[] Blocks, PackEntry[] Entries) Read(MemoryMappedViewAccessor view, long fileLength)
    {
        if (fileLength < HeadLength || view.ReadUInt32(0) != Mark) throw new InvalidDataException("This is no pack.");
        var length = view.ReadInt32(sizeof(uint));
        if (length < 0 || length > fileLength - HeadLength) throw new InvalidDataException("The file is cut short.");
        var bytes = new byte[length];
        view.ReadArray(HeadLength, bytes, 0, length);
        var reader = new AssetReader("", bytes, isRaw: true);

        var blocks = new PackBlock[reader.Count()];
        long start = HeadLength + length;
        for (var i = 0; i < blocks.Length; i++)
        {
            blocks[i] = new PackBlock(start, reader.Int(), reader.Int());
            // Equal lengths are allowed: they tell Pack that the block lies there uncompressed.
            if (blocks[i].PackedLength < 0 || blocks[i].Length < blocks[i].PackedLength) throw new InvalidDataException("A block has no sound length.");
            start += blocks[i].PackedLength;
        }
        // The last block must end exactly where the file does, so missing and surplus bytes are
        // both refused.
        if (start != fileLength) throw new InvalidDataException("The file has another length than its index says.");

        var entries = new PackEntry[reader.Count()];
        for (var i = 0; i < entries.Length; i++)
        {
            var entry = entries[i] = new PackEntry(Encoding.UTF8.GetString(reader.Span(reader.Count())), reader.Int(), reader.Int(), reader.Int(), reader.Value<ulong>());
            // The cast turns a negative block number into a huge one, so one comparison covers
            // both ends. Subtracting Start cannot overflow as Start + Length could: in a block of
            // 100, Start 90 allows Length 10 but not 11.
            if ((uint)entry.Block >= (uint)blocks.Length || entry.Start < 0 || entry.Length < 0 || entry.Length > blocks[entry.Block].Length - entry.Start)
                throw new InvalidDataException($"'{entry.Path}' lies outside the file.");
        }
        return (blocks, entries);
    }
}
