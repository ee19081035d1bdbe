/*
 * Runs the microphone's button: a click opens the box of talk types, and in the two hold types a
 * longer press opens the microphone until release. The mouse and the key both pass through
 * BeginHold and _OnUpMicrophoneBtn, sharing _isOnLongDressBoo and the effect object. The flag
 * outlives a mouse release, so that the click which follows is not taken for a wish to open the
 * box. The chosen type lives in the model, and ShowTalk draws it.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Social;

namespace Tavrin.Ui;

// The microphone's button with its box, its tip, and holding it to talk.
public sealed partial class CtrlUI_TalkSubView
{
    const string _TalkStarEffectPath = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_02.prefab";
    const string _TalkDownEffectPath = "Assets/GameAssets/Effect/Prefabs/UIEffect/fx_ui_03.prefab";
    const int TalkingText = 296, StoppedTalkingText = 297;
    const float HoldSeconds = 0.3f, TipSeconds = 5;

    /// <summary>In the order of <see cref="TalkType"/>.</summary>
    static readonly string[] talkButtonNames = ["AllTalkBtn", "TeamTalkBtn", "MuteBtn", "AllDownTalkBtn", "TeamDownTalkBtn"];

    readonly Vector3 _SaveDownEffectPos = new(-80, 0, 0);
    SceneObject microphoneButton = null!, microphoneBox = null!, _MicrophoneCloseImg = null!, _MicrophoneTipsObj = null!;
    SceneObject _MicrophoneAllImg = null!, _MicrophoneTeamImg = null!, _MicrophoneBanImg = null!;
    SceneObject _MicrophoneAllDownImg = null!, _MicrophoneTeamDownImg = null!;
    SceneObject[] talkButtons = [];
    SceneObject? _TalkStarEffectObj, _TalkDownEffectObj;
    bool _isShowStarEffectBoo, _isOnLongDressBoo;
    TalkType shownTalkType;

    /// <summary>A hold has opened the microphone, and the click that ends it has not come yet.</summary>
    public bool IsHeldToTalk => _isOnLongDressBoo;

    static bool TalksByHolding => Model.m_TalkType is TalkType.ALL_DOWN_TALK or TalkType.TEAM_DOWN_TALK;

    /// <summary>
    /// Clearing the caller's field makes a second call do nothing, and lets BeginHold take a new
    /// effect.
    /// </summary>
    static void Recycle(string path, ref SceneObject? effect)
    {
        if (effect != null) PoolHelper.RecylePrefabToPool(path, effect);
        effect = null;
    }

    void FindMicrophone()
    {
        microphoneButton = Find("MicrophoneBtn");
        // Found by position, so the button's first seven children must keep this order.
        _MicrophoneCloseImg = ChildOf(microphoneButton, 0);
        _MicrophoneAllImg = ChildOf(microphoneButton, 1);
        _MicrophoneTeamImg = ChildOf(microphoneButton, 2);
        _MicrophoneBanImg = ChildOf(microphoneButton, 3);
        _MicrophoneAllDownImg = ChildOf(microphoneButton, 4);
        _MicrophoneTeamDownImg = ChildOf(microphoneButton, 5);
        _MicrophoneTipsObj = ChildOf(microphoneButton, 6);
        microphoneBox = microphoneButton.Node("MicrophoneBox");
        talkButtons = Array.ConvertAll(talkButtonNames, name => microphoneBox.Node(name));
    }

    void ShowTalk()
    {
        // Remembers what is drawn; onUpdate compares it with the model to see whether to draw
        // again.
        shownTalkType = Model.m_TalkType;
        Highlight(talkButtons, (int)shownTalkType);
        // With the box open the icon is null, which matches no type, so only the close image
        // shows. MUTE lights two images, the team's and the ban.
        TalkType? icon = microphoneBox.Active ? null : shownTalkType;
        _MicrophoneCloseImg.Active = microphoneBox.Active;
        _MicrophoneAllImg.Active = icon == TalkType.ALL_TALK;
        _MicrophoneTeamImg.Active = icon is TalkType.TEAM_TALK or TalkType.MUTE;
        _MicrophoneBanImg.Active = icon == TalkType.MUTE;
        _MicrophoneAllDownImg.Active = icon == TalkType.ALL_DOWN_TALK;
        _MicrophoneTeamDownImg.Active = icon == TalkType.TEAM_DOWN_TALK;
    }

    void ShowMicrophoneBox(bool isOpen)
    {
        microphoneBox.Active = isOpen;
        ShowTalk();
    }

    void _OnClickMicrophoneBtn(SceneObject button)
    {
        // This click is the end of a hold, so it only uses up the flag.
        if (_isOnLongDressBoo)
        {
            _isOnLongDressBoo = false;
            return;
        }
        if (_isShowStarEffectBoo) EndTip();
        ShowSoundBox(false);
        ShowMicrophoneBox(!microphoneBox.Active);
    }

    void ChooseTalk(TalkType type)
    {
        // He may be muted only because the line has broken, and would talk again once it is back.
        if (type == Model.m_TalkType && type != TalkType.MUTE) return;
        Model.ChooseTalk(type);
        ShowMicrophoneBox(false);
    }

    /// <summary>The key talks at once: to the team, unless he has chosen otherwise.</summary>
    public void HoldToTalk(bool isHeld)
    {
        if (!isHeld)
        {
            // Must come before the flag is cleared, since the release reads it to tell whether a
            // hold was on. No click follows a key, so the flag is cleared here instead.
            _OnUpMicrophoneBtn(microphoneButton);
            _isOnLongDressBoo = false;
            return;
        }
        // BeginHold does nothing outside the hold types, so MUTE is changed first. ALL_DOWN_TALK
        // stays as chosen, and with ALL_TALK or TEAM_TALK the key has no effect.
        if (Model.m_TalkType == TalkType.MUTE) Model.ChooseTalk(TalkType.TEAM_DOWN_TALK);
        BeginHold();
    }

    void _OnDwonMicrophoneBtn(SceneObject button)
    {
        // A hold that ended beside the button had no click.
        _isOnLongDressBoo = false;
        // A press let go after 0.2 seconds is short of the 0.3 needed: the release stops the wait,
        // and what remains is a plain click.
        if (TalksByHolding) After(HoldSeconds, BeginHold);
    }

    void BeginHold()
    {
        // Asked again because the type may have changed during the wait, and because the key comes
        // here without a check.
        if (!TalksByHolding) return;
        _isOnLongDressBoo = true;
        Model.SetTalkMute(false);
        TalkSubModel.Announce(TalkingText);
        // Key and mouse may both begin a hold; the second keeps the effect that is already there.
        _TalkDownEffectObj ??= TakeEffect(_TalkDownEffectPath, _SaveDownEffectPos);
    }

    void _OnUpMicrophoneBtn(SceneObject button)
    {
        StopWaiting(BeginHold);
        // The effect counts too: with the key held, a click of the mouse has cleared the flag.
        if (_TalkDownEffectObj == null && !_isOnLongDressBoo) return;
        Recycle(_TalkDownEffectPath, ref _TalkDownEffectObj);
        // The effect goes in any case, but if the type has changed to open talk during the hold,
        // the release must not mute it.
        if (!TalksByHolding) return;
        Model.SetTalkMute(true);
        TalkSubModel.Announce(StoppedTalkingText);
    }

    void ShowTip()
    {
        _isShowStarEffectBoo = true;
        _TalkStarEffectObj = TakeEffect(_TalkStarEffectPath, Vector3.Zero);
        _MicrophoneTipsObj.Active = true;
        After(TipSeconds, EndTip);
    }

    void EndTip()
    {
        _MicrophoneTipsObj.Active = _isShowStarEffectBoo = false;
        // A click may end the tip before its 5 seconds are over, and the timer must not fire after
        // that.
        StopWaiting(EndTip);
        Recycle(_TalkStarEffectPath, ref _TalkStarEffectObj);
    }

    SceneObject? TakeEffect(string path, Vector3 place)
    {
        // Without a prefab the result is null, and the hold or the tip goes on without its effect.
        if (PoolHelper.LoadPrefabFromPool(path) is not { } effect) return null;
        effect.Transform.ResetParent(microphoneButton.Transform);
        effect.Transform.LocalPosition = place;
        effect.Active = true;
        return effect;
    }
}
