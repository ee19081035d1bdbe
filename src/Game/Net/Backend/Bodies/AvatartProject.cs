namespace Tavrin.Net;

/// <summary>A player's outfits, and the index of the one he wears.</summary>
public sealed class AvatartProject
{
    public int CurrSetting;
    public AvatartSettingData[]? SettingData;
}
