namespace Tavrin.Config;

/// <summary>A sound setting with the files that it picks from.</summary>
public sealed class SoundItemClass
{
    public Configs.AudioSettingItem? m_Item;
    public string[]? m_SoundUrlArr;
}
