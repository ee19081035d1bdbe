using System.Numerics;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Where the HUD's template puts its controls in a window of any size. It needs no battle.</summary>
public static class HudDesign
{
    const string Template = "Assets/GameAssets/UI/Battle/ControlPlayerView.prefab";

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
        return new(corner, parent.Size * (rect.AnchorMax - rect.AnchorMin) + rect.SizeDelta);
    }
}
