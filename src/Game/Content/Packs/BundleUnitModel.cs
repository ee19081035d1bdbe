namespace Tavrin.Content;

/// <summary>One pack of a <see cref="BundleRoot"/>.</summary>
public sealed class BundleUnitModel
{
    /// <summary>The folder that holds the file.</summary>
    public string? pName;
    /// <summary>The file's name: "ui.ab".</summary>
    public string? bName;
    /// <summary>In bytes.</summary>
    public int size;
    /// <summary>The file's SHA-256 in small hexadecimal digits. Older manifests lack it, and older programs pass over it.</summary>
    public string? sha256;
    public AssetUnitModel[]? assets;
    public string[]? depens;
}
