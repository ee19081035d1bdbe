namespace Tavrin.App;

/// <summary>Where assets and scripts are loaded from.</summary>
public enum ResLoadType
{
    /// <summary>The working folders of those who make the game.</summary>
    EditorLocal = 0,
    AssetBundle = 1,
}
