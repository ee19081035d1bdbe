namespace Tavrin.Ui;

/// <summary>The filters of the layout editor. A control's row of SettingConfig_Custom lists them by their value plus one.</summary>
public enum ePage
{
    All = 0,
    Battle = 1,
    Status = 2,
    Info = 3,
    Prop = 4,
}
