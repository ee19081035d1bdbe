using System.Numerics;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Ui;

namespace Tavrin.Home;

/// <summary>
/// Plays the home land's touch controls with keys and mouse, as <see cref="Bindings"/> does a battle's. A visitor's
/// mouse is captured; in build mode it is free, unless the right button is held.
/// </summary>
public sealed class HomeBindings : Component, IPointerOwner
{
    /// <summary>The scripts' buttons for the keys of the same names.</summary>
    public SceneObject? Use, BuildMode, Emotes, Menu;

    /// <summary>Holds the tiles of the places to build on, each for the key of its number, after the one that they are copied from.</summary>
    public Transform? Places;

    readonly KeyPointer tapper = new(0), look = new(1);
    readonly HeldKey freeLook = new(3);
    HomeLandMainView view = null!;
    bool canWalk, hasKeys;

    public bool IsPointerFreed { get; private set; }

    protected override void OnCreated() => view = Get<HomeLandMainView>()!;

    protected override void OnDisabled()
    {
        Capture(false);
        freeLook.Pointer.Release(clicks: false);
    }

    protected override void OnFixedStep() => view.joystick.Steer(canWalk ? BindingTable.WalkDirection : Vector2.Zero, run: false);

    protected override void OnFrame()
    {
        var isTaken = Dialog.AnswerKeys() || !Application.IsFocused || InputField.WasTyping;
        hasKeys = !isTaken && Dialog.Newest == null;
        canWalk = !isTaken && Dialog.Newest is null or { IsOverlay: true } && view.joystick.SceneObject.ActiveInScene;

        var wasCaptured = Input.IsMouseCaptured;
        var isBuilding = HomeLandManager.instance?.HomeType == EHomeLandType.BuildMode;
        IsPointerFreed = GameSettings.Instance.SwitchSetting.HasTouchControls || Down(EBinding.FreePointer);
        Capture(canWalk && hasKeys && !IsPointerFreed && (!isBuilding || Down(EBinding.Aim)));
        if (Pressed(EBinding.FreeLook)) freeLook.Press(view._FreeSeeBtn);
        freeLook.ReleaseUnless(canWalk && Down(EBinding.FreeLook));
        if (wasCaptured && Input.IsMouseCaptured && Input.Look != Vector2.Zero) Look(Input.Look);

        if (canWalk && BindingTable.Of(EBinding.Jump).WasPressed) tapper.Tap(view.btnJump.SceneObject);
        Tap(EBinding.Use, Use);
        Tap(EBinding.BuildMode, BuildMode);
        Tap(EBinding.Emotes, Emotes);
        Tap(EBinding.Menu, Menu);
        for (var number = 1; hasKeys && number < Places?.ChildCount; number++)
            if (Input.WasPressed(EKey.D0 + number)) tapper.Tap(Places.GetChild(number).SceneObject);
    }

    void Capture(bool captures)
    {
        Input.IsMouseCaptured = captures;
        if (!captures) look.Release(clicks: false);
    }

    void Look(Vector2 counts)
    {
        // This camera takes a free look's pixels for degrees, without the player's sensitivity.
        if (freeLook.IsHolding) freeLook.Pointer.Drag(counts * MouseLook.DegreesPerCount * GameSettings.Instance.SensitivitySetting.GetFreeViewSensitivity());
        else if (look.Held != null || look.Press(view.m_RotateArea)) MouseLook.Turn(look, counts);
    }

    bool Pressed(EBinding name) => hasKeys && BindingTable.Of(name).WasPressed;

    bool Down(EBinding name) => hasKeys && BindingTable.Of(name).IsDown;

    void Tap(EBinding name, SceneObject? button)
    {
        if (Pressed(name)) tapper.Tap(button);
    }
}
