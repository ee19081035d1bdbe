namespace Tavrin.Engine;

/// <summary>The one door through which bytes of assets come: loose files while developing, packs in the game. Any thread may use it.</summary>
public interface IAssetSource
{
    /// <summary>The built bytes of an asset, by its path with extension; null when there is none.</summary>
    ReadOnlyMemory<byte>? Open(string path);

    bool Has(string path);

    /// <summary>The paths of all assets in a folder and below it, sorted by name.</summary>
    IReadOnlyList<string> List(string folder);
}
