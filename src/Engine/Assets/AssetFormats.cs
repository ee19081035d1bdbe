namespace Tavrin.Engine;

/// <summary>All kinds of assets, found by their extension.</summary>
public static class AssetFormats
{
    static readonly AssetFormat[] all =
    [
        new TemplateFormat(), new SceneFormat(), new MeshFormat(), new MaterialFormat(), new SurfaceFormat(), new PictureFormat(),
        new ClipFormat(), new ControllerFormat(), new RigFormat(), new SoundFormat(), new MixerFormat(), new ShaderFormat(),
        new DataFormat(), new NavigationFormat(), new TerrainFormat(), new PropFormat(),
        new TextFormat(".txt"), new TextFormat(".json"), new TextFormat(".bytes"), new FontFormat(".otf"), new FontFormat(".ttf"),
    ];

    public static IReadOnlyList<AssetFormat> All => all;

    public static AssetFormat? Of(ReadOnlySpan<char> path)
    {
        foreach (var format in all)
            if (path.EndsWith(format.Extension, StringComparison.OrdinalIgnoreCase)) return format;
        return null;
    }

    /// <summary>The paths of all assets that a built one names.</summary>
    public static IReadOnlyList<string> ReferencesOf(string path, ReadOnlyMemory<byte> bytes) =>
        Of(path) is { IsRaw: false } format ? new AssetReader(path, bytes, format.IsRaw).References : [];
}
