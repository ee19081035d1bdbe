namespace Tavrin.Content;

/// <summary>One asset of a <see cref="BundleUnitModel"/>, for tools; the game does not read it.</summary>
public sealed class AssetUnitModel
{
    public string? obName;
    public string? refName;
    public string? path;
}
