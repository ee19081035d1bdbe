/*
 * Turns presses and drags on the mark and chat buttons into calls of rayCastChcek. A tap or double
 * click on the mark button passes -1, while a drag on either button passes the QuickTag row of the
 * sector where it ends. Presses only set the two timers, and UpdateGestures, which has to run
 * repeatedly, acts once they are due. initUI must come before ListenToButtons, which binds
 * handlers to the wheels that it creates.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.Social;

namespace Tavrin.Ui;

// The mark button and the chat button, and their wheels.
public sealed partial class CtrlUI_QuickMarkInfo
{
    /// <summary>A tap waits so long for a second one, and a press so long before it opens the wheel.</summary>
    const float GestureSeconds = 0.5f;

    /// <summary>The rows of QuickTag in each wheel, by sector.</summary>
    static readonly int[] lstMarkInfo = [80601011, 80601012, 80601005, 80601006, 80601007, 80601008, QuickTags.NeedParts, QuickTags.NeedAmmo];
    /// <summary>
    /// The position is the sector: initChainWheelTxt labels by it and Place sends by it, so each
    /// list needs an entry for every one of the WheelShape.Sectors.
    /// </summary>
    static readonly int[] lstChatInfo = [QuickTags.GoToMark, 80602002, 80602004, 80602005, 80602006, 80602007, 80602008, 80602009];

    SceneObject recMarkBgBtn = null!, recChatBgBtn = null!, recChat1 = null!, recChat2 = null!;
    QuickWheel markWheel = null!, chatWheel = null!;
    /// <summary>
    /// Times at which something falls due. Null means not waiting, since a comparison with null is
    /// false.
    /// </summary>
    double? longPressTime, tapTime;

    /// <summary>The present press has opened the wheel, or was cancelled, so its release is no tap.</summary>
    bool isPress;

    /// <summary>Closes the wheel that is open, so that its release chooses nothing.</summary>
    public void CancelWheel()
    {
        // The finger may still be down, and this keeps its later release from counting as a tap.
        isPress = true;
        longPressTime = tapTime = null;
        markWheel.EndDrag();
        chatWheel.EndDrag();
        ShowChatDrag(false);
    }

    public override void hideViewCompOnPlayerDied()
    {
        // Comes first, so that no timer is left to fire while the buttons are hidden.
        CancelWheel();
        recMarkBgBtn.Active = recChatBgBtn.Active = false;
    }

    public override void ShowViewCompOnPlayerReborn() => ShowButtons();

    /// <summary>Who watches still has something to say.</summary>
    public override void onWatchdPlayerChanged(uint netId)
    {
        base.onWatchdPlayerChanged(netId);
        ShowButtons();
    }

    public override void setRecInfo()
    {
        setRecInfo(eCustomSelectType.Mark, recMarkBgBtn.Rect!);
        setRecInfo(eCustomSelectType.Chat, recChatBgBtn.Rect!);
    }

    void initUI()
    {
        recMarkBgBtn = Find("markBgBtn");
        recChatBgBtn = Find("chatBgBtn");
        recChat1 = Find("chatBgBtn/chat1");
        recChat2 = Find("chatBgBtn/chat2");
        markWheel = Wheel(WheelShape.Marks, Find("markBgBtn/mark"), Find("chainWheel/recMarkBg"), "imgSelect1", "imgSelectHigh1", "img");
        chatWheel = Wheel(WheelShape.Phrases, recChat2, Find("chainWheel/recChatBg"), "imgSelect2", "imgSelectHigh2", "text");
        initChainWheelTxt();
        ShowButtons();

        static QuickWheel Wheel(WheelShape shape, SceneObject handle, SceneObject wheel, string dot, string highlight, string labels) =>
            new(shape, handle.Parent!.Rect!, handle.Rect!, wheel, wheel.Node(dot).Rect!, wheel.Node(highlight).Rect!, wheel.Node(labels));
    }

    void initChainWheelTxt()
    {
        for (var i = 0; i < WheelShape.Sectors; i++)
        {
            // Stands before the mark's lookup because the continue below skips the rest of the
            // round. A phrase without a row leaves its label as it was.
            if (Configs.QuickTag.TryGetValue(lstChatInfo[i], out var phrase)) chatWheel.Label(i).Value = phrase.Line();
            if (!Configs.QuickTag.TryGetValue(lstMarkInfo[i], out var mark)) continue;
            var label = markWheel.Label(i);
            label.Value = ItemConfigUtils.DisplayName(mark.NameKey, mark.Name);
            label.SceneObject.Parent!.Node<Image>("Icon").Show(TimedMark.Picture(mark.Icon));
        }
    }

    void ShowButtons()
    {
        // Has to precede the refresh: isShowMark reads this state, and would keep the mark button
        // hidden after a rebirth. For the same reason a changed setting cannot bring the mark
        // button back during death.
        recChatBgBtn.Active = true;
        refreshShowMark();
    }

    void refreshShowMark() => isShowMark(GameSettings.Instance.SwitchSetting.IsShowMark);

    /// <summary>The dead have nothing to mark.</summary>
    void isShowMark(bool isOpen) => recMarkBgBtn.Active = isOpen && recChatBgBtn.Active && player is null or { IsLocalPlayer: true };

    void ListenToButtons()
    {
        Listen(Events.IS_SHOW_MARK, isShowMark);
        Listen(Events.LANGUAGE_CHANGE, initChainWheelTxt);

        var mark = UIEventListener.Get(recMarkBgBtn);
        mark.onDown = onMarkDown;
        mark.onUp = onMarkUp;
        mark.onDoubleClick = onMarkDoubleClick;
        mark.onBeginDrag = onMarkBeginDrag;
        // Bound to this very wheel object, so a wheel created later would get no drags.
        mark.onDrag = markWheel.Drag;
        mark.onEndDrag = onMarEndkDrag;

        var chat = UIEventListener.Get(recChatBgBtn);
        chat.onBeginDrag = onChatBeginDrag;
        chat.onDrag = chatWheel.Drag;
        chat.onEndDrag = onChatEndkDrag;
    }

    void UpdateGestures()
    {
        // A press at 10.0 that is still held at 10.5 opens the wheel, and its release is then no
        // tap.
        if (Time.Now >= longPressTime)
        {
            longPressTime = null;
            isPress = true;
            markWheel.Show(true);
        }
        if (Time.Now >= tapTime)
        {
            tapTime = null;
            rayCastChcek(isDoubleClick: false, markId: -1);
        }
    }

    void onMarkDown(SceneObject button)
    {
        isPress = false;
        longPressTime = Time.Now + GestureSeconds;
    }

    void onMarkUp(SceneObject button)
    {
        longPressTime = null;
        // Pressed at 10.0 and released at 10.2, the tap is sent at 10.7 unless a double click
        // comes first.
        tapTime = isPress ? null : Time.Now + GestureSeconds;
        // A dragged wheel is left to onMarEndkDrag, which still needs its sector.
        if (!markWheel.IsDragged) markWheel.Show(false);
    }

    void onMarkDoubleClick(SceneObject button)
    {
        // Drops the waiting tap, which would otherwise be sent as well.
        tapTime = null;
        rayCastChcek(isDoubleClick: true, markId: -1);
    }

    void onMarkBeginDrag(PointerEvent pointer)
    {
        isPress = true;
        // A drag that starts within the half second must not have the long press fire in the
        // middle of it.
        longPressTime = null;
        markWheel.BeginDrag();
    }

    void onMarEndkDrag(PointerEvent pointer) => Place(lstMarkInfo, markWheel.EndDrag());

    void onChatBeginDrag(PointerEvent pointer)
    {
        ShowChatDrag(true);
        chatWheel.BeginDrag();
    }

    void onChatEndkDrag(PointerEvent pointer)
    {
        // The sector is taken before the handle, recChat2, is hidden.
        Place(lstChatInfo, chatWheel.EndDrag());
        ShowChatDrag(false);
    }

    void ShowChatDrag(bool isDragged)
    {
        BattleTalkModel.Instance.SetDragBoo(isDragged);
        recChat1.Active = !isDragged;
        recChat2.Active = isDragged;
    }

    void Place(int[] tags, int sector)
    {
        // A drag that ends on no sector sends nothing; sector 0 of the chat wheel sends
        // QuickTags.GoToMark.
        if (sector != WheelShape.NoSector) rayCastChcek(isDoubleClick: false, tags[sector]);
    }
}
