namespace Tavrin.Settings;

/// <summary>A section of the settings.</summary>
public interface IBaseSetting
{
    SettingType _GetType();

    void Initialize();

    void UnInitialize();

    /// <summary>Takes what concerns it from all pushed settings, by id.</summary>
    void SetSenSity(Dictionary<int, SettingInfo> table);
}
