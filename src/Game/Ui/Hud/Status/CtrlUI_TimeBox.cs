/*
 * Runs one timed action at a time: _ShowTimeBox opens the box and starts a tween that moves the
 * slider and the seconds, and _ResetTimeBox closes it, either at the tween's end or through
 * _CancelTimeBox. The field action holds the open action's label, and a cancel counts only if it
 * names the same one. The cancel buttons merely fire an event; the box itself closes when
 * HUD_TIME_TWEEN_CANCEL comes back. A throw has its own button, which is shown apart from the box.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Shows how far a timed action of the local player has come, and lets him cancel it.</summary>
public sealed class CtrlUI_TimeBox : CtrlUI_Base
{
    SceneObject _TimeBox = null!, _TimeCancleBtn = null!;
    /// <summary>Cancels a throw.</summary>
    SceneObject btnCancel = null!;
    Text _TimeTxt = null!, _TimeDescTxt = null!;
    Image _TimeSliderImg = null!;
    Tween? _TimeTween;
    /// <summary>The play id of the used item's sound.</summary>
    int m_UseUIGuid;
    /// <summary>The open action, by which it is cancelled.</summary>
    ActionLabel action;
    /// <summary>
    /// The number now in _TimeTxt. It starts at -1, which no countdown shows, so the first value
    /// gets written.
    /// </summary>
    int shownSeconds = -1;

    public override void onCreate()
    {
        base.onCreate();
        _TimeBox = Find("TimeBox");
        _TimeTxt = Find<Text>("TimeBox/TimeTxt");
        _TimeSliderImg = Find<Image>("TimeBox/TimeSlider");
        _TimeDescTxt = Find<Text>("TimeBox/TimeDesc");
        _TimeCancleBtn = Find("TimeBox/TimeCancleBtn");
        btnCancel = Find("CancelBtn");
    }

    public override void onStart()
    {
        base.onStart();
        _ResetTimeBox();
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.CancelCast, btnCancel.Rect!);

    /// <summary>
    /// Passes the open action itself, so the comparison in _CancelTimeBox holds whatever is
    /// running.
    /// </summary>
    public override void hideViewCompOnPlayerDied() => _CancelTimeBox(action);

    /// <summary>Whoever is knocked down goes on with nothing either.</summary>
    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType)
    {
        if (subType == ESubStateType.Weak) _CancelTimeBox(action);
    }

    public override void onAddListener()
    {
        base.onAddListener();
        _TimeCancleBtn.Get<Button>()!.Clicked.Add(static () => EventCenter.fire(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL));
        OneShotButton.Bind(btnCancel, Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL);
        Listen(Events.HUD_TIME_TWEEN_OPEN, _ShowTimeBox);
        Listen(Events.HUD_TIME_TWEEN_CANCEL, _CancelTimeBox);
        Listen(Events.HUD_TIME_CANCEL_BTN_DISPLAY, show => _TimeCancleBtn.Active = show);
        Listen(Events.MSG_CANCEL_THROW_GRENADE, OnShowCancelBtn);
        Listen(Events.HUD_USE_ITEM_UI_GUID, playId => m_UseUIGuid = playId);
        // Formats the stored label again, so that an open box changes its language at once.
        Listen(Events.LANGUAGE_CHANGE, () => _TimeDescTxt.Value = $"{action}");
    }

    void _ShowTimeBox(float seconds, ActionLabel label)
    {
        if (!checkLocalPlayerState(EStateType.Alive) && !checkLocalPlayerState(EStateType.FallDown)) return;
        action = label;
        _TimeDescTxt.Value = $"{action}";
        _TimeBox.Active = _TimeCancleBtn.Active = true;
        ShowProgress(0, seconds);
        // An earlier tween left running would reach its end during the new action and close the
        // box through _ResetTimeBox.
        _TimeTween?.Kill();
        _TimeTween = Tweens.Value(0, seconds, seconds, elapsed => ShowProgress(elapsed, seconds), _TimeSliderImg).SetEase(EEase.Linear).OnComplete(_ResetTimeBox);
    }

    void ShowProgress(float elapsed, float total)
    {
        _TimeSliderImg.Fill = total > 0 ? elapsed / total : 0;
        // Rounded up, so 5 seconds with 1.2 gone show as 4, and 0 appears only at the very end.
        // The slider moves at each call, but the text is written only when the number changes.
        var left = (int)MathF.Ceiling((total - elapsed) % 60);
        if (left == shownSeconds) return;
        shownSeconds = left;
        _TimeTxt.Value = $"{left}";
    }

    void _ResetTimeBox()
    {
        btnCancel.Active = _TimeBox.Active = false;
        // OnShowCancelBtn and the display event can hide this button, so it is put back for the
        // next action.
        _TimeCancleBtn.Active = true;
        _TimeSliderImg.Fill = 0;
        action = default;
    }

    void _CancelTimeBox(ActionLabel label)
    {
        // A late cancel for an action that has since been replaced is logged and leaves the
        // current one running.
        if (label != action)
        {
            Log.log($"取消计时事件，传入字符串不对，缓存字符串{action}，传入字符串{label}");
            return;
        }
        _TimeTween?.Kill();
        AudioMgr.instance?.StopAudio(m_UseUIGuid);
        _ResetTimeBox();
    }

    void OnShowCancelBtn(bool show)
    {
        btnCancel.Active = show;
        // The box's own button goes off whether the throw's button is shown or hidden, and comes
        // back with _ShowTimeBox or _ResetTimeBox.
        _TimeCancleBtn.Active = false;
    }
}
