using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Settings;

/// <summary>What the player has set, by section, and the constants of a battle. Its first use reads the config tables.</summary>
public sealed class GameSettings : IDisposable
{
    static GameSettings? instance;

    const int FullScreen = 202;

    readonly List<IBaseSetting> m_TotalSetting;

    static GameSettings() => Statics.OnReset(() =>
    {
        instance = null;
        isOpenGM = true;
    });

    GameSettings() => m_TotalSetting = [PickupSetting, BattleSetting, SensitivitySetting, AudioSetting, SwitchSetting];

    public static GameSettings Instance => instance ??= new GameSettings();

    public PickupSetting PickupSetting { get; } = new();
    public BattleSetting BattleSetting { get; } = new();
    public SensitivitySetting SensitivitySetting { get; } = new();
    public AudioSetting AudioSetting { get; } = new();
    public SwitchSetting SwitchSetting { get; } = new();

    /// <summary>The scripts keep a flag of theirs here.</summary>
    public static bool isOpenGM { get; set; } = true;

    /// <summary>Applies all pushed settings.</summary>
    public void SaveSetting()
    {
        var table = BattleAllSetting.dicSettingInfo;
        SwitchSetting.SetSenSity(table);
        SensitivitySetting.SetSenSity(table);
        PickupSetting.SetSenSity(table);
        AudioSetting.SetSenSity(table);
        if (table.TryGetValue(FullScreen, out var fullScreen)) Screen.IsFull = fullScreen.IsOn;
        if (table.TryGetValue(201, out var frameRate)) setGraphFrame((int)frameRate.value + 1);
    }

    /// <summary>The window has its size from its first picture on; all else that is set waits for the scripts, which keep it under this name.</summary>
    public static void RestoreWindow()
    {
        var key = $"Setting{FullScreen}";
        Screen.IsFull = (DeviceStore.Has(key) ? Cache.GetFloat(key) : Configs.SettingConfig_Other.GetValueOrDefault(FullScreen)?.Default) == 1;
    }

    /// <summary>Tells the battle server what it must know of the settings.</summary>
    public void SyncServer()
    {
        PickupSetting.SyncServer();
        SwitchSetting.SyncServer();
    }

    public void Dispose()
    {
        foreach (var section in m_TotalSetting) section.UnInitialize();
        m_TotalSetting.Clear();
    }

    /// <summary>How many frames a second the client draws at most. Scripts set it too.</summary>
    public static void setGraphFrame(int frame) => Time.FrameCap = frame;

    /// <summary>Switches the test commands over, whatever is passed.</summary>
    public static void SetGmSwitch(bool isOpen) => ClientConst.isOpenGm = !ClientConst.isOpenGm;
}
