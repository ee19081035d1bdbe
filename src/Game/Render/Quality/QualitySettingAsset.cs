namespace Tavrin.Render;

/// <summary>A set of the six presets, as data. Those in force stand in <see cref="TavrinQualitySettings"/>.</summary>
public sealed class QualitySettingAsset
{
    public QualitySettingValues Fastest, Fast, Simple, Good, Beautiful, Fantastic;
}
