using System.Numerics;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>Where the HUD's template puts its controls in a window of any size. It needs no battle.</summary>
public static class HudDesign
{
    const string Template = "Assets/GameAssets/UI/Battle/ControlPlayerView.prefab";

    /// <summary>What the buttons for the right thumb take of the window's right side, in canvas units.</summary>
    const float TouchControlsWidth = 394;

    /// <summary>Their widths with touch controls. They stand beside those then: a finger that wants to fire or aim would take loot.</summary>
    static readonly Dictionary<string, float> lootLists = new() { ["NearBtn"] = 500, ["BoxBtn"] = 628 };

    /// <summary>The path below the HUD's root of each control that the player can move.</summary>
    public static IReadOnlyDictionary<eCustomSelectType, string> Nodes { get; } = new Dictionary<eCustomSelectType, string>
    {
        [eCustomSelectType.AttackRight] = "ActionGroup/FireBtn",
        [eCustomSelectType.AttackLeft] = "DragArea/FireBtn",
        [eCustomSelectType.Joystick] = "DragArea/MoveArea/BackGround",
        [eCustomSelectType.SprintLeft] = "DragArea/Sprint",
        [eCustomSelectType.Rescue] = "RescueBtn",
        [eCustomSelectType.Mirror] = "ActionGroup/AimBtn",
        [eCustomSelectType.Chat] = "chatBgBtn",
        [eCustomSelectType.CancelCast] = "CancelBtn",
        [eCustomSelectType.Magazine] = "ActionGroup/ReloadBtn",
        [eCustomSelectType.Bag] = "BagBtn",
        [eCustomSelectType.Jump] = "ActionGroup/JumpBtn",
        [eCustomSelectType.Squat] = "ActionGroup/SquatBtn",
        [eCustomSelectType.Mark] = "markBgBtn",
        [eCustomSelectType.Box] = "BoxBtn",
        [eCustomSelectType.Pick] = "NearBtn",
        [eCustomSelectType.FreeView] = "FreeSeeBtn",
        [eCustomSelectType.MirrorSelect] = "MirrorBtn",
        [eCustomSelectType.Set] = "SettingBtn",
        [eCustomSelectType.Voice] = "SoundBtn",
        [eCustomSelectType.Talk] = "MicrophoneBtn",
        [eCustomSelectType.SprintRight] = "DragArea/SprintBtn",
        [eCustomSelectType.Show] = "MotionShowBtn",
        [eCustomSelectType.Skill] = "BoxBuffer",
        [eCustomSelectType.Map] = "BattleMap/littleMap",
        [eCustomSelectType.Bug] = "btnBugReport",
        [eCustomSelectType.Team] = "BattleTeam/Panel/recTeamParent",
        [eCustomSelectType.WeaponMainLeft] = "WeaponBG/Weapon1",
        [eCustomSelectType.WeaponMainRight] = "WeaponBG/Weapon2",
        [eCustomSelectType.WeaponSub] = "WeaponBG/WeaponAssist",
        [eCustomSelectType.Cast] = "RecGrenade",
        [eCustomSelectType.Medicine] = "RecConsume",
        [eCustomSelectType.LeftAndOust] = "ActionGroup/GetOffBtn",
        [eCustomSelectType.SkillMain] = "ActionGroup/SkillBtn",
        [eCustomSelectType.SwitchFire] = "DragArea/SwitchFireMode",
    };

    /// <summary>A node at scale 1, in canvas units from the lower left corner.</summary>
    public static Rect BoxOf(string node, Vector2 canvasSize) => BoxOf(ResHelper.LoadPrefab(Template)!.Node(node).Rect, canvasSize);

    /// <summary>Touch controls change its place.</summary>
    public static bool IsLootList(string node) => lootLists.ContainsKey(node);

    /// <summary>Keys replace the control, so it only shows with touch controls.</summary>
    public static bool IsForTouch(string node)
    {
        for (var o = ResHelper.LoadPrefab(Template)!.Node(node); o != null; o = o.Parent)
            if (o.Get<TouchOnly>() is { IsForMouse: false }) return true;
        return false;
    }

    static Rect BoxOf(UiRect? rect, Vector2 canvasSize)
    {
        if (rect == null) return new(Vector2.Zero, canvasSize);
        var parent = BoxOf(rect.Parent as UiRect, canvasSize);
        var corner = parent.Min + parent.Size * rect.AnchorMin + rect.AnchoredPosition - rect.Pivot * rect.SizeDelta;
        var size = parent.Size * (rect.AnchorMax - rect.AnchorMin) + rect.SizeDelta;
        if (GameSettings.Instance.SwitchSetting.HasTouchControls && lootLists.TryGetValue(rect.Name, out var width))
            return new(corner with { X = canvasSize.X - TouchControlsWidth - width }, size with { X = width });
        return new(corner, size);
    }
}
