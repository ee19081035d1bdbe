using System.IO.Compression;
using System.IO.MemoryMappedFiles;

namespace Tavrin.Engine;

/// <summary>
/// Many built assets in one file. Opening it reads its index alone; the rest is read from the mapped file, a
/// compressed block at a time. Paths are matched without regard to case. Any thread may read, also while another
/// closes the pack.
/// </summary>
public sealed class Pack : IAssetSource, IDisposable
{
    readonly MemoryMappedFile file;
    readonly MemoryMappedViewAccessor view;
    readonly PackBlock[] blocks;
    readonly PackEntry[] entries;
    readonly Dictionary<string, int> indices;

    /// <summary>Blocks that were read stay until the memory is needed; the latest stays for its neighbours.</summary>
    readonly WeakReference<byte[]>?[] unpacked;
    byte[]? latest;

    Pack(string path)
    {
        Path = path;
        file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        try
        {
            (blocks, entries) = PackIndex.Read(view, new FileInfo(path).Length);
        }
        catch
        {
            Dispose();
            throw;
        }
        unpacked = new WeakReference<byte[]>?[blocks.Length];
        indices = new Dictionary<string, int>(entries.Length, StringComparer.OrdinalIgnoreCase);
        for (var i = 0; i < entries.Length; i++) indices.TryAdd(entries[i].Path, i);
    }

    /// <summary>The file.</summary>
    public string Path { get; }

    /// <summary>The file's name: "ui.ab".</summary>
    public string Name => System.IO.Path.GetFileName(Path);

    public bool IsOpen => !view.SafeMemoryMappedViewHandle.IsClosed;

    /// <summary>Null when the file is missing or is no pack, with a line in the log.</summary>
    public static Pack? Open(string path) => Open(path, Statics.World);

    /// <summary>The same without blocking. Whoever loses interest disposes of the result when it comes.</summary>
    public static Operation<Pack> OpenAsync(string path)
    {
        var operation = new Operation<Pack>();
        var world = Statics.World;
        if (Assets.LoadsInBackground)
            ThreadPool.QueueUserWorkItem(_ =>
            {
                var pack = Open(path, world);
                MainThread.Post(() => operation.Complete(pack));
            });
        else
            MainThread.Post(() => operation.Complete(Open(path)));
        return operation;
    }

    /// <param name="world">Once another has begun, nobody misses the file.</param>
    static Pack? Open(string path, int world)
    {
        try
        {
            return new Pack(path);
        }
        catch (Exception error) when (IsFileError(error))
        {
            if (world == Statics.World) EngineLog.Error($"Pack '{path}' cannot be opened: {error.Message}");
            return null;
        }
    }

    /// <summary>Whether a file is a pack, and none of its assets is damaged. It reads them all.</summary>
    public static bool IsWhole(string path)
    {
        try
        {
            using var pack = new Pack(path);
            return Array.TrueForAll(pack.entries, entry => pack.Read(entry.Path) != null);
        }
        catch (Exception error) when (IsFileError(error))
        {
            return false;
        }
    }

    /// <summary>The built bytes of an asset; null when the pack lacks it or has been closed. Damaged ones throw.</summary>
    public ReadOnlyMemory<byte>? Read(string path)
    {
        if (!IsOpen || !indices.TryGetValue(path, out var index)) return null;
        var entry = entries[index];
        if (Unpack(entry.Block) is not { } block) return null;
        var bytes = block.AsMemory(entry.Start, entry.Length);
        return PackEntry.DigestOf(bytes.Span) == entry.Digest ? bytes : throw new InvalidDataException($"Its bytes in '{Path}' are damaged.");
    }

    ReadOnlyMemory<byte>? IAssetSource.Open(string path) => Read(path);

    public bool Has(string path) => indices.ContainsKey(path);

    public IReadOnlyList<string> List(string folder)
    {
        var paths = new List<string>();
        foreach (var entry in entries)
            if (folder == "" || (entry.Path.Length > folder.Length && entry.Path[folder.Length] == '/' && entry.Path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)))
                paths.Add(entry.Path);
        return paths;
    }

    public void Dispose()
    {
        view.Dispose();
        file.Dispose();
    }

    static bool IsFileError(Exception error) => error is IOException or InvalidDataException or ArgumentException or UnauthorizedAccessException;

    byte[]? Unpack(int index)
    {
        if (Volatile.Read(ref unpacked[index]) is { } known && known.TryGetTarget(out var bytes)) return bytes;
        bytes = Unpack(blocks[index]);
        if (bytes == null) return null;
        latest = bytes;
        Volatile.Write(ref unpacked[index], new WeakReference<byte[]>(bytes));
        return bytes;
    }

    unsafe byte[]? Unpack(PackBlock block)
    {
        var handle = view.SafeMemoryMappedViewHandle;
        byte* start = null;
        try
        {
            handle.AcquirePointer(ref start);
            var packed = new ReadOnlySpan<byte>(start + view.PointerOffset + block.Start, block.PackedLength);
            if (block.PackedLength == block.Length) return packed.ToArray();
            var bytes = GC.AllocateUninitializedArray<byte>(block.Length);
            return BrotliDecoder.TryDecompress(packed, bytes, out var length) && length == bytes.Length
                ? bytes
                : throw new InvalidDataException($"A part of '{Path}' is damaged.");
        }
        catch (ObjectDisposedException)
        {
            return null;
        }
        finally
        {
            if (start != null) handle.ReleasePointer();
        }
    }
}
