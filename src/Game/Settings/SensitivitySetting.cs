using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Settings;

/// <summary>How fast dragging turns the view, by situation.</summary>
public sealed class SensitivitySetting : IBaseSetting
{
    readonly Dictionary<int, SensitivityData> dicSenSitySet;

    public SensitivitySetting()
    {
        dicSenSitySet = new()
        {
            [501] = Global_Sens,
            [502] = Normal_Sens,
            [503] = OnAim_Sens,
            [504] = Scope2_Sens,
            [505] = Scope4_Sens,
            [506] = Scope8_Sens,
            [507] = freeView_Sens,
        };
        Initialize();
    }

    public float DragSensitivityX { get; set; } = 0.4f;
    public float DragSensitivityY { get; set; } = 0.2f;
    /// <summary>Counts in every situation.</summary>
    public SensitivityData Global_Sens { get; } = new() { Default = 0.5f };
    public SensitivityData Normal_Sens { get; } = new() { Default = 1 };
    public SensitivityData OnAim_Sens { get; } = new() { Default = 1 };
    public SensitivityData Scope2_Sens { get; } = new() { Default = 1 };
    public SensitivityData Scope4_Sens { get; } = new() { Default = 1 };
    public SensitivityData Scope8_Sens { get; } = new() { Default = 1 };
    public SensitivityData freeView_Sens { get; } = new() { Default = 1 };

    public SettingType _GetType() => SettingType.Sensitivity;

    /// <summary>Takes start values and limits from the rows 23 to 29. A missing row counts as 1, from 0.1 to 3.</summary>
    public void Initialize()
    {
        for (var i = 0; i < dicSenSitySet.Count; i++)
            dicSenSitySet[501 + i].SetValue(Configs.SettingConfig.TryGetValue(23 + i, out var row) ? row.Para : "0.1|1|3");
    }

    public void UnInitialize() { }

    public void SetSenSity(Dictionary<int, SettingInfo> table)
    {
        foreach (var (id, data) in dicSenSitySet)
            if (table.TryGetValue(id, out var info)) data.Current = info.value;
    }

    public float GetSensitivity() => Global_Sens.Factor * Normal_Sens.Factor;

    /// <summary>For a character's view: as it aims, and through which scope, also a built-in one.</summary>
    public float GetSensitivity(CharacterActor actor) => GetSensitivity(actor.IsAim, actor.m_WeaponsManger?.GetCurWeaponScope() ?? ScopeType.None);

    public float GetSensitivity(bool isAiming, ScopeType scope)
    {
        var data = !isAiming ? Normal_Sens : scope switch
        {
            ScopeType.Scope2x => Scope2_Sens,
            ScopeType.Scope4x => Scope4_Sens,
            ScopeType.Scope8x => Scope8_Sens,
            _ => OnAim_Sens,
        };
        return Global_Sens.Factor * data.Factor;
    }

    public float GetFreeViewSensitivity() => Global_Sens.Factor * freeView_Sens.Factor;
}
