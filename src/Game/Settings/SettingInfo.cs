namespace Tavrin.Settings;

/// <summary>One setting, as the scripts pushed it last.</summary>
public sealed class SettingInfo
{
    public float value;
    /// <summary>The item whose number a pick-up setting limits; −1 for none.</summary>
    public int propId = -1;
    /// <summary>Whether a volume counts; off, it is silent.</summary>
    public bool isOpen;

    /// <summary>A switch is on at exactly 1.</summary>
    public bool IsOn => value == 1;
}
