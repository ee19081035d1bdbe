using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>
/// Plays the touch HUD with keys and mouse. A key is a finger on a control, so the panels' gates and cooldowns hold for
/// it too. It stands on the HUD's root before <see cref="ControlMainUI"/>, and also owns the capture of the mouse.
/// </summary>
public sealed partial class Bindings : Component, IPointerOwner
{
    const string Anywhere = "*/";

    readonly KeyPointer tapper = new(0);
    ControlMainUI hud = null!;
    ESituation situation;
    bool isPointerToggled, isScoreboardHeld, hadFocus;

    public bool IsPointerFreed { get; private set; }

    static CharacterActor? Player => CharacterManager.GetLocalCharacter()?.Actor;

    protected override void OnCreated() => hud = Get<ControlMainUI>()!;

    protected override void OnDisabled()
    {
        situation = ESituation.None;
        Capture(false);
        ReleaseHolds();
    }

    protected override void OnFixedStep() => Walk();

    protected override void OnFrame()
    {
        var wasPlaying = situation == ESituation.Playing;
        situation = Dialog.AnswerKeys() ? FindSituation() & ESituation.Overlay : FindSituation();
        var hasTouchControls = GameSettings.Instance.SwitchSetting.HasTouchControls;
        if (Pressed(EBinding.TogglePointer)) isPointerToggled = !isPointerToggled && !hasTouchControls;
        if (Pressed(EBinding.Menu)) OnEscape();
        IsPointerFreed = hasTouchControls || isPointerToggled || Down(EBinding.FreePointer);

        Capture(situation == ESituation.Playing && !IsPointerFreed);
        // Fingers, which are never captured, may still be on a fire button.
        if (wasPlaying && situation != ESituation.Playing) DropTrigger();
        // Keys and the fire button have their turns as he has pressed them, also within one frame.
        var untilFire = Math.Max(0, Input.PressedKeys.IndexOf(BindingTable.Of(EBinding.Fire).Keys[0]));
        UseKeys(Input.PressedKeys[..untilFire]);
        // The click that brings the focus back is no shot.
        if (hadFocus && hasMouse && Player is { } actor) UseMouse(actor);
        hadFocus = Application.IsFocused;
        if (situation == ESituation.Overlay && Input.ScrollClicks != 0) tapper.Tap(Find(Input.ScrollClicks > 0 ? "*/btnIncrease" : "*/btnDecrease"));

        UseKeys(Input.PressedKeys[untilFire..]);
        UseItemKeys();
        UseTeamKeys();
        UseHeldKeys();
    }

    void UseKeys(ReadOnlySpan<EKey> pressed)
    {
        foreach (var key in pressed)
            foreach (var row in BindingTable.Rows)
            {
                if (!row.Keys.Contains(key) || !Pressed(row)) continue;
                if (row.Manner == EManner.Tap) tapper.Tap(FindTarget(row));
                else if (row.Name == EBinding.Squat && FindTarget(row) != null) EventCenter.fire(Events.SquatAction);
                else if (waitingKeys.Contains(row.Name)) NoteHandKey(row.Name);
            }
    }

    ESituation FindSituation()
    {
        if (!Application.IsFocused || InputField.WasTyping) return ESituation.None;
        if (Dialog.Newest is { } dialog && !(dialog.IsOverlay && isScoreboardHeld)) return dialog.IsOverlay ? ESituation.Overlay : ESituation.None;
        // Without a player of one's own, or after the victory, there is still the way to the settings and out.
        return Player is { IsLocalPlayer: true, playerController: not { HasWon: true } } ? ESituation.Playing : ESituation.Spectating;
    }

    void OnEscape()
    {
        if (CloseWheels()) return;
        if (isPointerToggled) isPointerToggled = false;
        else if (!tapper.Tap(Find("*/boxInfo/btnInfoClose"))) Tap(EBinding.Menu);
    }

    void Walk()
    {
        var canWalk = (BindingTable.Of(EBinding.Forward).When & situation) != 0;
        var direction = canWalk ? BindingTable.WalkDirection : Vector2.Zero;
        Pad.m_MoveJoystick.Steer(direction, Down(EBinding.Run));
    }

    bool Pressed(EBinding name) => Pressed(BindingTable.Of(name));

    /// <summary>Alt and Tab belong to the desktop.</summary>
    bool Pressed(Binding row) => (row.When & situation) != 0 && row.WasPressed && !(Input.WasPressed(EKey.Tab) && Input.IsDown(EKey.LeftAlt));

    bool Down(EBinding name) => BindingTable.Of(name) is var row && (row.When & situation) != 0 && row.IsDown;

    bool Tap(EBinding name) => tapper.Tap(FindTarget(name));

    SceneObject? FindTarget(EBinding name) => FindTarget(BindingTable.Of(name));

    /// <summary>The first of a binding's controls that can be pressed now.</summary>
    SceneObject? FindTarget(Binding row)
    {
        foreach (var path in row.Targets)
            if (Find(path) is var control && KeyPointer.CanPress(control)) return control;
        return null;
    }

    SceneObject? Find(string path) =>
        path.StartsWith(Anywhere, StringComparison.Ordinal) ? FindShown(SceneObject.Parent ?? SceneObject, path.AsSpan(Anywhere.Length)) : SceneObject.Find(path);

    static SceneObject? FindShown(SceneObject root, ReadOnlySpan<char> path)
    {
        if (!root.Active) return null;
        if (root.Find(path) is { ActiveInScene: true } found) return found;
        for (var i = 0; i < root.Transform.Children.Count; i++)
            if (FindShown(root.Child(i), path) is { } below) return below;
        return null;
    }

    T Panel<T>() where T : CtrlUI_Base => hud.GetComp<T>()!;
}
