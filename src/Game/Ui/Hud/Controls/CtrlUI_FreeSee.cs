using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>The button that looks around without turning the player.</summary>
public sealed class CtrlUI_FreeSee : CtrlUI_Base
{
    SceneObject _FreeSeeBtn = null!, _FreeSeeGround = null!;

    public normalJoystick FreeSeeJoystick { get; private set; } = null!;

    public override void onCreate()
    {
        base.onCreate();
        _FreeSeeBtn = Find("FreeSeeBtn");
        _FreeSeeGround = Find("FreeSeeBtn/FreeSeeGround");
        FreeSeeJoystick = Find<normalJoystick>("FreeSeeBtn");
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.FreeView, _FreeSeeBtn.Rect!);

    /// <summary>The finger that lay on it is not seen to leave it.</summary>
    public override void hideViewCompOnPlayerDied() => _FreeSeeBtn.Active = _FreeSeeGround.Active = false;

    public override void ShowViewCompOnPlayerReborn() => _FreeSeeBtn.Active = true;

    public override void onAddListener()
    {
        base.onAddListener();
        var touch = UIEventListener.Get(_FreeSeeBtn);
        touch.onDown = _ => _FreeSeeGround.Active = true;
        // A stick that was hidden for a moment, as by a short aim, no longer knows the finger that still drags.
        touch.onUp = _ =>
        {
            _FreeSeeGround.Active = false;
            OnFreeSeeJoystickUp(sprint: false);
        };
        touch.onDrag = OnFreeSeeRotating;
        FreeSeeJoystick.onJoystickUp = OnFreeSeeJoystickUp;
        FreeSeeJoystick.onJoystickMove = (_, _) => FreeSeeJoystick.ShowActive();
        Listen(Events.UpdateAimState, _UpdateFreeBtn);
    }

    public override void onRemoveListener()
    {
        base.onRemoveListener();
        FreeSeeJoystick.onJoystickUp = null;
        FreeSeeJoystick.onJoystickMove = null;
    }

    public void ResetFreeSeeJoystick()
    {
        FreeSeeJoystick.Reset();
        FreeSeeJoystick.OnShow(false);
    }

    static void OnFreeSeeRotating(PointerEvent drag) =>
        EventCenter.fire(Events.HUD_FREE_DRAY_EVENT, drag.Delta * GameSettings.Instance.SensitivitySetting.GetFreeViewSensitivity());

    void OnFreeSeeJoystickUp(bool sprint)
    {
        FreeSeeJoystick.OnShow(sprint);
        EventCenter.fire(Events.HUD_FREE_JOYSTICK_UP, sprint);
    }

    void _UpdateFreeBtn(bool aiming)
    {
        if (player is not { IsLocalPlayer: true }) return;
        _FreeSeeBtn.Active = !aiming;
        if (!aiming) ResetFreeSeeJoystick();
    }
}
