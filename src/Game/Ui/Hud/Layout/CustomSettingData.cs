using System.Numerics;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>
/// How the player has arranged the HUD, in three schemes of which one is in use. A control without a place in the
/// player's layout takes that of the default layout; without one there too, it stays where the HUD has it.
/// </summary>
public sealed partial class CustomSettingData
{
    /// <summary>Followed by the number of a scheme, the keys of its two layouts.</summary>
    public const string CurCustomSetting = "CurCustomSetting", DefaultCustomSetting = "DefaultCustomSetting";

    /// <summary>The key of the scheme in use.</summary>
    public const string SolutionKey = "CurSolution";

    public const int Schemes = 3;

    static readonly (string Name, eCustomSelectType Type, eShape Shape)[] controls =
    [
        ("recMap", eCustomSelectType.Map, eShape.Rectangel),
        ("recSet", eCustomSelectType.Set, eShape.Rectangel),
        ("recVoice", eCustomSelectType.Voice, eShape.Rectangel),
        ("recTalk", eCustomSelectType.Talk, eShape.Rectangel),
        ("recBug", eCustomSelectType.Bug, eShape.Rectangel),
        ("recShow", eCustomSelectType.Show, eShape.Rectangel),
        ("recSprintRight", eCustomSelectType.SprintRight, eShape.Circle),
        ("recFreeView", eCustomSelectType.FreeView, eShape.Circle),
        ("recMark", eCustomSelectType.Mark, eShape.Circle),
        ("recChat", eCustomSelectType.Chat, eShape.Circle),
        ("recPick", eCustomSelectType.Pick, eShape.Circle),
        ("recBox", eCustomSelectType.Box, eShape.Circle),
        ("recTeam", eCustomSelectType.Team, eShape.Rectangel),
        ("recAttackLeft", eCustomSelectType.AttackLeft, eShape.Circle),
        ("recBag", eCustomSelectType.Bag, eShape.Circle),
        ("recCancelCast", eCustomSelectType.CancelCast, eShape.Circle),
        ("recJoystick", eCustomSelectType.Joystick, eShape.Circle),
        ("recCast", eCustomSelectType.Cast, eShape.Rectangel),
        ("recMedicine", eCustomSelectType.Medicine, eShape.Rectangel),
        ("recWeaponSub", eCustomSelectType.WeaponSub, eShape.Rectangel),
        ("recWeaponMainLeft", eCustomSelectType.WeaponMainLeft, eShape.Rectangel),
        ("recWeaponMainRight", eCustomSelectType.WeaponMainRight, eShape.Rectangel),
        ("recSkill", eCustomSelectType.Skill, eShape.Rectangel),
        ("recRescue", eCustomSelectType.Rescue, eShape.Rectangel),
        ("recMirror", eCustomSelectType.Mirror, eShape.Circle),
        ("recMirrorSelect", eCustomSelectType.MirrorSelect, eShape.Circle),
        ("recJump", eCustomSelectType.Jump, eShape.Circle),
        ("recAttackRight", eCustomSelectType.AttackRight, eShape.Circle),
        ("recSquat", eCustomSelectType.Squat, eShape.Circle),
        ("recMagazine", eCustomSelectType.Magazine, eShape.Circle),
        ("recSprintLeft", eCustomSelectType.SprintLeft, eShape.Circle),
        ("recOust", eCustomSelectType.LeftAndOust, eShape.Rectangel),
        ("recSkillMain", eCustomSelectType.SkillMain, eShape.Circle),
        ("recSwitchFireMode", eCustomSelectType.SwitchFire, eShape.Circle),
    ];

    static CustomSettingData? _instance;

    static CustomSettingData() => Statics.OnReset(() => _instance = null);

    CustomSettingData() { }

    public static CustomSettingData Instance => _instance ??= new CustomSettingData();

    /// <summary>Unsaved changes.</summary>
    public Dictionary<eCustomSelectType, CustomSettInfo> dicCacheCustomSettingRec { get; } = [];
    /// <summary>The same as they were when they were last kept or shown.</summary>
    public Dictionary<eCustomSelectType, CustomSettInfo> LastKept { get; } = [];
    public Dictionary<eCustomSelectType, CustomSettInfo> dicDefaultCustomSetInfo { get; } = [];
    /// <summary>The player's layout.</summary>
    public Dictionary<eCustomSelectType, CustomSettInfo> dicCurCustomSetInfo { get; } = [];

    /// <summary>The scheme in use, from 1 to 3; −1 before it is known.</summary>
    public int curSolution = -1;

    /// <summary>The controls by the names of their objects.</summary>
    public Dictionary<string, eCustomSelectType> dicRecNames { get; } = controls.ToDictionary(static c => c.Name, static c => c.Type);

    /// <summary>The frames of the controls, by the same names.</summary>
    public Dictionary<string, eShape> dicShape { get; } = controls.ToDictionary(static c => c.Name, static c => c.Shape);

    /// <summary>Loads both layouts of the scheme in use, which is the first one until the player chooses another.</summary>
    public void LoadCurSolution()
    {
        if (curSolution == -1) curSolution = Cache.GetInt(SolutionKey) is var stored and >= 0 ? stored : 1;
        GetSetData(CurCustomSetting, curSolution);
        GetSetData(DefaultCustomSetting, curSolution);
        isForTouch = GameSettings.Instance.SwitchSetting.HasTouchControls;
    }

    /// <summary>Loads a layout of a scheme. What the stored one lacks comes from the config, and what was never moved from today's HUD.</summary>
    /// <param name="key">One of the two constants.</param>
    public void GetSetData(string key, int n)
    {
        if (FindLayout(key) is not { } layout) return;
        layout.Clear();
        FitScreen();
        var stored = DeviceStore.GetString(key + n);
        Log.log(key + n, stored);
        foreach (var record in Parse(stored))
            layout[(eCustomSelectType)record.Id] = new()
            {
                id = record.Id,
                scale = record.Scale,
                alpha = record.Alpha,
                pos = new((float)record.PosX, (float)record.PosY),
                isToggle = record.IsToggle,
            };
        Rescale(layout, ReadScreenSize(key + n));
        RenewUnmoved(layout, stored, n);
        foreach (var (id, row) in Configs.SettingConfig_Custom)
            layout.TryAdd((eCustomSelectType)id, new() { id = id, scale = row.DefPer_1 });
    }

    /// <summary>Stores a layout as a scheme.</summary>
    /// <param name="key">One of the two constants.</param>
    public void SaveSetData(string key, int n)
    {
        if (FindLayout(key) is not { } layout) return;
        var records = layout.Values.Select(static info => new CustomSetJsonInfo
        {
            Id = info.id,
            Scale = info.scale,
            Alpha = info.alpha,
            PosX = info.pos.X,
            PosY = info.pos.Y,
            IsToggle = info.isToggle,
        });
        var text = JsonSerializer.Serialize(records, DecimalPointConverter.Options);
        DeviceStore.SetString(key + n, text);
        StoreScreenSize(key + n);
        Log.log(key == DefaultCustomSetting ? "保存当前默认方案数据" : "保存当前配置方案数据", n, text);
    }

    /// <summary>Takes the unsaved changes into the player's layout and stores it as a scheme.</summary>
    public void KeepCustomSettingData(int n)
    {
        foreach (var (type, edited) in dicCacheCustomSettingRec)
        {
            var kept = GetOrAdd(dicCurCustomSetInfo, type);
            kept.transPos = edited.transPos;
            kept.pos = edited.pos;
            kept.scale = edited.scale;
            kept.alpha = edited.alpha;
            kept.isToggle = edited.isToggle;
        }
        SaveSetData(CurCustomSetting, n);
    }

    public void SetRecScale(eCustomSelectType type, float scale) => GetOrAdd(dicCacheCustomSettingRec, type).scale = scale;

    public void SetRecAlpha(eCustomSelectType type, float alpha) => GetOrAdd(dicCacheCustomSettingRec, type).alpha = alpha;

    public void SetRecScreenPos(eCustomSelectType type, float x, float y) => GetOrAdd(dicCacheCustomSettingRec, type).pos = new Vector2(x, y);

    public void SetRecTransPos(eCustomSelectType type, float x, float y, float z) => GetOrAdd(dicCacheCustomSettingRec, type).transPos = new Vector3(x, y, z);

    public void SetRecToggle(eCustomSelectType type, bool isOn) => GetOrAdd(dicCacheCustomSettingRec, type).isToggle = isOn;

    /// <summary>Gives a control its place in the default layout, unless it has one.</summary>
    public void OfferDefaultPos(eCustomSelectType type, Vector2 pos)
    {
        var info = GetOrAdd(dicDefaultCustomSetInfo, type);
        if (info.pos == Vector2.Zero) info.pos = pos;
    }

    /// <summary>A control with its place in the player's layout, by the name of its object.</summary>
    public RecInfo GetRecInfo(string name, UiRect rect) => new(rect, GetOrAdd(dicCurCustomSetInfo, dicRecNames[name]));

    /// <summary>Forgets all layouts. The scheme in use stays.</summary>
    public void Destroy()
    {
        dicCacheCustomSettingRec.Clear();
        LastKept.Clear();
        dicDefaultCustomSetInfo.Clear();
        dicCurCustomSetInfo.Clear();
    }

    Dictionary<eCustomSelectType, CustomSettInfo>? FindLayout(string key) => key switch
    {
        CurCustomSetting => dicCurCustomSetInfo,
        DefaultCustomSetting => dicDefaultCustomSetInfo,
        _ => null,
    };

    static CustomSettInfo GetOrAdd(Dictionary<eCustomSelectType, CustomSettInfo> layout, eCustomSelectType type)
    {
        if (!layout.TryGetValue(type, out var info)) layout[type] = info = new() { id = (int)type };
        return info;
    }

    static List<CustomSetJsonInfo> Parse(string stored)
    {
        if (stored == "") return [];
        try
        {
            if (JsonSerializer.Deserialize<List<CustomSetJsonInfo?>>(stored, DecimalPointConverter.Options) is { } records) return [.. records.OfType<CustomSetJsonInfo>()];
        }
        catch (JsonException)
        {
            // It is filled anew like one that says nothing.
        }
        Log.log("跑到这儿没");
        return [];
    }
}
