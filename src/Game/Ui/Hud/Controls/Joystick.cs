using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// The move stick. It reports a direction and whether to run, once a fixed step. A finger pushed up into the square
/// above it locks running, also after it is lifted.
/// </summary>
public sealed partial class Joystick : JoystickBase
{
    const float DesignWidth = 1920;
    /// <summary>
    /// A run is first reported after both together, which is what the passive skill Charge waits for (text 7533 tells it),
    /// then after each of the second, and once more at its end: from there on Charge counts its seconds.
    /// </summary>
    const float QuietSprintSeconds = 5, SprintReportSeconds = 1;

    static readonly Vector2 sprintOutput = Vector2.UnitY;

    /// <summary>Shown in place of the stick while the lock holds.</summary>
    public SceneObject? sprintImage;
    /// <summary>Half the side of the lock square, in pixels on every screen.</summary>
    public float sprintRadius = 50;
    /// <summary>Pixels between the stick and the lock square.</summary>
    public float arrowHeight = 85;

    readonly Subscriptions listeners = new();
    float horizontalRate = 1;
    float _StarTime, _IntervalTime = SprintReportSeconds;
    bool isLongRun;

    /// <summary>From where the finger went down to the middle of the lock square.</summary>
    public Vector2 verticalDelta { get; private set; }

    /// <summary>Off, nothing locks.</summary>
    public bool OpenSprint { get; set; } = true;

    public override bool IsSprint
    {
        get;
        protected set
        {
            if (field == value) return;
            field = value;
            // However it was locked, by the finger or by a key.
            if (isLongRun) EventCenter.fire(Events.MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER);
            (_StarTime, _IntervalTime, isLongRun) = (0, SprintReportSeconds, false);
            EventCenter.fire(Events.MSG_ACTION_SPRINT_STATE_CHANGE, value);
        }
    }

    protected override float KnobRate => horizontalRate;

    public override void OnShow(bool show)
    {
        base.OnShow(show);
        sprintImage?.Active = !show;
    }

    public void SetSprint(bool isSprint)
    {
        isRunByKeys = false;
        IsSprint = isSprint;
        OnShow(!isSprint);
        if (isSprint) return;
        Reset();
        onJoystickUp?.Invoke(false);
    }

    public void CloseSprint() => IsSprint = false;

    public void OnJoystickClose(bool isOpen)
    {
        if (isOpen) return;
        OnShow(true);
        Reset();
        ShowLock(false);
    }

    public void OnSwitchJoystickSprint(bool isOpen) => OpenSprint = isOpen;

    /// <param name="y">Pixels from where the finger goes down to the top of the lock square.</param>
    public void updateSprintLeft(float y)
    {
        Log.log("y值:", y);
        verticalDelta = new(0, y - sprintRadius);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        listeners.Add(Events.HUD_SWITCH_JOYSTICK_SPRINT, OnSwitchJoystickSprint);
        listeners.Add(Events.SWITCH_JOYSTICK_CTRL, OnJoystickClose);
        listeners.Add(Events.SPRINTLEFT_Y, SetSprintHeight);
        listeners.Add(Events.Custom_Setting, TakeLayout);
        listeners.Add(() => ScreenResizeHelper.AddCallback(FitScreen), () => ScreenResizeHelper.RemoveCallback(FitScreen));
        verticalDelta = new(0, deltaRadius + arrowHeight + sprintRadius);
        FitScreen();
        TakeLayout();
    }

    protected override void OnDestroyed() => listeners.Clear();

    protected override void OnFixedStep()
    {
        if (isPress) ReportFinger();
        else if (IsLocked) onJoystickMove?.Invoke(sprintOutput, true);
        else ReportKeys();
    }

    protected override void OnFrame()
    {
        if (!IsSprint) return;
        if (_StarTime < QuietSprintSeconds)
        {
            _StarTime += Time.Delta;
            return;
        }
        _IntervalTime -= Time.Delta;
        if (_IntervalTime > 0) return;
        (_IntervalTime, isLongRun) = (SprintReportSeconds, true);
        EventCenter.fire(Events.MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER);
    }

    /// <summary>Puts the middle of the lock square so many canvas units above the finger, as the layout editor shows it.</summary>
    void SetSprintHeight(float units) => updateSprintLeft(units / Canvas.UnitsPerPixel + sprintRadius);

    void TakeLayout()
    {
        if (CustomSettingData.Instance.FindSprintHeight() is { } units) SetSprintHeight(units);
    }

    void FitScreen()
    {
        var growth = Screen.Width / DesignWidth / horizontalRate;
        horizontalRate *= growth;
        deltaRadius *= growth;
        arrowHeight *= growth;
        verticalDelta = new(0, (verticalDelta.Y - sprintRadius) * growth + sprintRadius);
    }

    void ReportFinger()
    {
        if (OpenSprint) UpdateLock();
        var output = JoystickRules.Deflection(Offset, deltaRadius);
        if (OpenSprint && IsSprint) onJoystickMove?.Invoke(sprintOutput, true);
        else if (JoystickRules.IsRun(Offset, deltaRadius, deltaAngle)) onJoystickMove?.Invoke(output, true);
        else onJoystickMove?.Invoke(JoystickRules.Stretch(output), false);
    }

    void UpdateLock()
    {
        if (isDown && IsSprint)
        {
            isDown = false;
            EventCenter.fire(Events.MSG_ACTION_SPRINT_SHUTDOWN);
        }
        var square = pointerDownPos + verticalDelta;
        if (!JoystickRules.IsInSprintZone(Offset, deltaRadius))
        {
            ShowLock(false);
            return;
        }
        EventCenter.fire(Events.MSG_ACTION_SPRINT_SHOW, square);
        if (JoystickRules.LongerSide(pointerRealPos - square) <= sprintRadius) ShowLock(true);
    }

    void ShowLock(bool isLocked)
    {
        isRunByKeys = false;
        IsSprint = isLocked;
        if (isLocked) _StarTime = 0;
        EventCenter.fire(Events.MSG_ACTION_SPRINT_VIEW_STATE, isLocked);
    }
}
