using Tavrin.Character;

namespace Tavrin.Settings;

/// <summary>What is picked up by itself, and how much of it.</summary>
public sealed class PickupSetting : IBaseSetting
{
    public bool AutoPickupOn { get; set; }
    public bool AutoPickupPistol { get; set; }
    /// <summary>Nothing is picked up while the bag says so.</summary>
    public bool CloseListAutoPickupOff { get; set; }
    public bool AutoPickupUnCombat { get; set; }

    /// <summary>For each item, up to how many of it are picked up.</summary>
    public Dictionary<int, int> m_AutoPickupDic { get; } = [];

    public SettingType _GetType() => SettingType.Pickup;

    public void Initialize() { }

    public void UnInitialize() => m_AutoPickupDic.Clear();

    public void SetSenSity(Dictionary<int, SettingInfo> table)
    {
        foreach (var (id, info) in table)
        {
            if (id is < 600 or > 699) continue;
            if (info.propId != -1) m_AutoPickupDic[info.propId] = (int)info.value;
            switch (id)
            {
                case 601: AutoPickupOn = info.IsOn; break;
                case 602: AutoPickupPistol = info.IsOn; break;
                case 605: CloseListAutoPickupOff = info.IsOn; break;
                case 625: AutoPickupUnCombat = info.IsOn; break;
            }
        }
        SyncServer();
    }

    public void SyncServer() =>
        CharacterManager.GetLocalCharacter()?.ItemNetComp?.Cmd_PickSettingModify([.. m_AutoPickupDic.Keys], [.. m_AutoPickupDic.Values]);
}
