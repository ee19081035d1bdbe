namespace Tavrin.Engine.Tests;

/// <summary>Built assets in memory.</summary>
sealed class MemorySource : IAssetSource
{
    public readonly SortedDictionary<string, byte[]> Files = new(StringComparer.Ordinal);

    public MemorySource() => Assets.Source = this;

    public ReadOnlyMemory<byte>? Open(string path) => Files.TryGetValue(path, out var bytes) ? bytes : default(ReadOnlyMemory<byte>?);

    public bool Has(string path) => Files.ContainsKey(path);

    public IReadOnlyList<string> List(string folder) => [.. Files.Keys.Where(f => f.StartsWith(folder + "/"))];
}
