namespace Tavrin.Settings;

/// <summary>The sections of the settings. The volumes have no number.</summary>
public enum SettingType
{
    Switch = 0,
    Pickup = 1,
    Battle = 2,
    Sensitivity = 3,
}
