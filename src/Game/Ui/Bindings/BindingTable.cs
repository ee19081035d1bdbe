using System.Numerics;
using Tavrin.Engine;
using static Tavrin.Ui.EManner;
using static Tavrin.Ui.ESituation;

namespace Tavrin.Ui;

/// <summary>Every key of a battle and of the home land. The hints on the controls are written from it; the README lists it.</summary>
public static class BindingTable
{
    const ESituation Walking = Playing | Overlay, Always = Playing | Overlay | Spectating;

    static readonly Binding[] rows =
    [
        new(EBinding.Forward, [EKey.W], Walking, Custom),
        new(EBinding.Left, [EKey.A], Walking, Custom),
        new(EBinding.Back, [EKey.S], Walking, Custom),
        new(EBinding.Right, [EKey.D], Walking, Custom),
        new(EBinding.Run, [EKey.LeftShift], Walking, Custom),
        new(EBinding.RunOn, [EKey.Equal], Walking, Tap, "DragArea/SprintBtn"),
        new(EBinding.Jump, [EKey.Space], Always, Tap, "*/btnSkip", "Parachute/btnJump", "Parachute/btnOpen", "ActionGroup/JumpBtn"),
        new(EBinding.Squat, [EKey.C], Playing, Custom, "ActionGroup/SquatBtn"),
        new(EBinding.Prone, [EKey.Z], Playing, Tap, "ActionGroup/SquatBtn"),
        new(EBinding.FreeLook, [EKey.E], Playing, Custom, "FreeSeeBtn"),
        new(EBinding.Fire, [EKey.MouseLeft], Playing, Custom, "ActionGroup/FireBtn"),
        new(EBinding.Aim, [EKey.MouseRight], Playing, Custom, "ActionGroup/AimBtn"),
        new(EBinding.Reload, [EKey.R], Playing, Custom, "ActionGroup/ReloadBtn"),
        new(EBinding.FireMode, [EKey.B], Playing, Custom, "DragArea/SwitchFireMode"),
        new(EBinding.FirstWeapon, [EKey.D1], Playing, Custom, "WeaponBG/Weapon1/UnSelected"),
        new(EBinding.SecondWeapon, [EKey.D2], Playing, Custom, "WeaponBG/Weapon2/UnSelected"),
        new(EBinding.Sidearm, [EKey.D3], Playing, Custom, "WeaponBG/WeaponAssist/UnSelected"),
        new(EBinding.PutAway, [EKey.X], Playing, Custom, "CancelBtn", "TimeBox/TimeCancleBtn"),
        new(EBinding.Throwable, [EKey.G, EKey.D4], Playing, Custom, "RecGrenade/GrenadeBox/UseBtn"),
        new(EBinding.Medicine, [EKey.H], Playing, Tap, "RecConsume/ConsumeBox/UseBtn"),
        new(EBinding.NextMedicine, [EKey.D5], Playing, Custom),
        new(EBinding.Skill, [EKey.Q], Playing, Custom, "ActionGroup/SkillBtn"),
        new(EBinding.BuffSkill, [EKey.D6], Playing, Tap, "BuffSkillBtn"),
        new(EBinding.Use, [EKey.F], Playing, Custom,
            "Parachute/btnJump", "Parachute/btnOpen", "RescueBtn", "ActionGroup/GetOffBtn", "btnGoDownCableway", "btnGoUpCableway", "DrawBtn"),
        new(EBinding.Mark, [EKey.MouseMiddle], Playing, Custom, "markBgBtn"),
        new(EBinding.QuickChat, [EKey.T], Playing, Custom, "chatBgBtn"),
        new(EBinding.Chat, [EKey.Enter], Playing | Spectating, Custom, "chatBgBtn"),
        new(EBinding.Talk, [EKey.V], Always, Custom, "MicrophoneBtn"),
        new(EBinding.Emotes, [EKey.J], Playing, Tap, "MotionShowBtn"),
        new(EBinding.Accept, [EKey.Y], Playing, Tap, "*/recInviteHint/btnAgree", "*/EarlyResultView/btnAgree"),
        new(EBinding.Decline, [EKey.N], Playing, Tap, "*/recInviteHint/btnCancel", "*/EarlyResultView/btnCancel", "*/btnCancelFollow"),
        new(EBinding.JumpTogether, [EKey.U], Playing, Tap, "*/btnFollow"),
        new(EBinding.Bag, [EKey.Tab, EKey.I], Playing, Custom, "BagBtn"),
        new(EBinding.Scoreboard, [EKey.Tab], Playing, Custom, "AgainstBattleInfo/AgainstScore/btnDetail"),
        new(EBinding.WatchedInfo, [EKey.Tab], Spectating, Tap, "*/btnInfo"),
        new(EBinding.PreviousWatched, [EKey.A], Spectating, Tap, "*/Steps/btnPrevious"),
        new(EBinding.NextWatched, [EKey.D], Spectating, Tap, "*/Steps/btnNext"),
        new(EBinding.Map, [EKey.M], Playing | Spectating, Tap, "*/btnLittleMap"),
        new(EBinding.ClearMapMark, [EKey.MouseRight], Overlay, Tap, "*/btnClear"),
        new(EBinding.BuildMode, [EKey.B], AtHome, Custom),
        new(EBinding.FreePointer, [EKey.LeftAlt], Always, Custom),
        new(EBinding.TogglePointer, [EKey.Grave], Playing, Custom),
        new(EBinding.Menu, [EKey.Escape], Playing | Spectating, Custom, "SettingBtn"),
    ];

    static readonly Dictionary<EBinding, Binding> byName = rows.ToDictionary(static row => row.Name);

    public static ReadOnlySpan<Binding> Rows => rows;

    /// <summary>Where the walking keys point; each component is −1, 0 or 1.</summary>
    public static Vector2 WalkDirection => new(Axis(EBinding.Left, EBinding.Right), Axis(EBinding.Back, EBinding.Forward));

    public static Binding Of(EBinding name) => byName[name];

    static int Axis(EBinding negative, EBinding positive) => (Of(positive).IsDown ? 1 : 0) - (Of(negative).IsDown ? 1 : 0);
}
