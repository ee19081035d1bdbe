/*
 * Serves assets straight from a dictionary, so that loading from it costs no file access.
 */
using Tavrin.Engine;

namespace Tavrin.Bench;

sealed class MemorySource(Dictionary<string, byte[]> files) : IAssetSource
{
    public ReadOnlyMemory<byte>? Open(string path) => files.TryGetValue(path, out var bytes) ? new ReadOnlyMemory<byte>(bytes) : null;

    public bool Has(string path) => files.ContainsKey(path);

    /// <summary>
    /// Gives all paths, whatever the folder.
    /// </summary>
    public IReadOnlyList<string> List(string folder) => [.. files.Keys];
}
