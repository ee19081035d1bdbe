namespace Tavrin.Content;

/// <summary>A pack in the asset index.</summary>
public struct AssetBundleInfo
{
    /// <summary>The file's name: "ui.ab".</summary>
    public string bundleName;
    /// <summary>The paths of its assets.</summary>
    public string[]? assets;
    /// <summary>The packs that its assets need, in the order in which they are opened. What those need they list themselves.</summary>
    public string[]? deps;
}
