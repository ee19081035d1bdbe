using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class CtrlUI_PlayerControl
{
    SceneObject m_MoveBackGound = null!, m_RotateArea = null!;
    /// <summary>The mark of the lock square, and its engaged look.</summary>
    Image sprintOff = null!, sprintOn = null!;
    Image sprintBtnOff = null!, sprintBtnOn = null!;
    bool isSprintOffered = true;

    public Joystick m_MoveJoystick { get; private set; } = null!;

    void BindStick()
    {
        m_MoveJoystick = Find<Joystick>("DragArea/MoveArea");
        m_MoveBackGound = Find("DragArea/MoveArea/BackGround");
        m_RotateArea = Find("DragArea/RotateArea");
        sprintOff = Find<Image>("DragArea/Sprint");
        sprintOn = Find<Image>("DragArea/Sprint/Select");
        sprintBtnOff = Find<Image>("DragArea/SprintBtn");
        sprintBtnOn = Find<Image>("DragArea/SprintBtn/Image");
    }

    void ListenToStick()
    {
        m_MoveJoystick.onJoystickMove = OnJoystickMove;
        m_MoveJoystick.onJoystickUp = OnJoystickUp;
        var view = UIEventListener.Get(m_RotateArea);
        view.onDrag = OnRotating;
        view.onDown = static _ => EventCenter.fire(Events.HUD_DRAG_STATE, true);
        view.onUp = static _ => EventCenter.fire(Events.HUD_DRAG_STATE, false);
        UIEventListener.Get(sprintBtnOff.SceneObject).onClick = _ => OnSprintClick();
        Listen(Events.SWITCH_JOYSTICK_CTRL, onUpdateDirKey);
        Listen(Events.MSG_ACTION_SPRINT_SHOW, OnSprintShowHandler);
        Listen(Events.MSG_ACTION_SPRINT_VIEW_STATE, OnSprintViewStateHandler);
        Listen(Events.MSG_ACTION_SPRINT_SHUTDOWN, OnSprintShutDownHandler);
        Listen(Events.HUD_SWITCH_JOYSTICK_SPRINT, isOn =>
        {
            isSprintOffered = isOn;
            PlaceSprintButton();
        });
    }

    void OnRotating(PointerEvent drag)
    {
        if (player is not { m_WeaponsManger: { } weapons } actor) return;
        EventCenter.fire(Events.HUD_FIRE_RIGHT_MOVE, drag.Delta);
        if (actor.AgentState == AgentActionFactory.AgentState.Hold) weapons.ShowTrack();
    }

    void OnJoystickMove(Vector2 output, bool isRun)
    {
        // Whoever still waits for the shot that he has clicked for does not sprint off before it, or he would have to raise his gun again.
        var shootsFirst = HasNewPress && IsPressForGun && player is { Running: false };
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_MOVE, output, isRun && !shootsFirst);
        SetSprintBtnState(isRun);
    }

    void OnJoystickUp(bool sprint)
    {
        sprintOff.SceneObject.Active = false;
        if (sprint) m_MoveJoystick.OnShow(false);
        SetSprintBtnState(sprint);
        EventCenter.fire(Events.HUD_CONTROL_JOYSTICK_UP, sprint);
    }

    void SetSprintBtnState(bool isRun)
    {
        sprintBtnOff.Enabled = !isRun;
        sprintBtnOn.Enabled = isRun;
    }

    void onUpdateDirKey(bool isOpen) => m_MoveJoystick.Get<CanvasGroup>()?.Alpha = isOpen ? 1 : 0;

    void OnSprintClick()
    {
        if (m_MoveJoystick.isPress) return;
        m_MoveJoystick.SetSprint(!m_MoveJoystick.IsLocked);
    }

    void StopRunning()
    {
        if (m_MoveJoystick.IsLocked) m_MoveJoystick.SetSprint(false);
    }

    void OnSprintShowHandler(Vector2 point)
    {
        sprintOff.SceneObject.Active = true;
        sprintOff.Transform.Position = Canvas.ScreenToWorld(point);
    }

    void OnSprintViewStateHandler(bool state)
    {
        sprintOff.SceneObject.Active = state;
        sprintOff.Enabled = !state;
        sprintOn.Enabled = state;
        SetSprintBtnState(state);
    }

    void OnSprintShutDownHandler()
    {
        SetSprintBtnState(isRun: false);
        m_MoveJoystick.OnShow(true);
    }

    /// <summary>It listens in the half of the screen in which the player has put it. The other half turns the view.</summary>
    void PlaceStick()
    {
        var pad = m_MoveBackGound.Rect!;
        setRecInfo(eCustomSelectType.Joystick, pad);
        var place = pad.Position;
        var (stick, view) = (m_MoveJoystick.SceneObject.Rect!, m_RotateArea.Rect!);
        var (left, right) = place.X > 0 ? (view, stick) : (stick, view);
        (left.AnchorMin, left.AnchorMax) = (Vector2.Zero, new(0.5f, 1));
        (right.AnchorMin, right.AnchorMax) = (new(0.5f, 0), Vector2.One);
        pad.Position = place;
    }

    /// <summary>It is hidden by its scale, which the player's layout sets too.</summary>
    void PlaceSprintButton()
    {
        sprintBtnOff.Transform.LocalScale = Vector3.One;
        setRecInfo(eCustomSelectType.SprintRight, sprintBtnOff.Rect);
        if (!isSprintOffered) sprintBtnOff.Transform.LocalScale = Vector3.Zero;
    }
}
