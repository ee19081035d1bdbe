using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Where the content lies.</summary>
public static class ResConfig
{
    /// <summary>The shipped content's folder as an address for a <see cref="WebRequest"/>.</summary>
    public static string StreamAssetPathForWWW => "file://" + Folders.Content;
}
