using Tavrin.Content;
using System.Collections;
using Tavrin.Engine;

namespace Tavrin.Ui;

public sealed partial class Bindings
{
    /// <summary>A longer press of the mark button opens its wheel; a second click within it is a double one.</summary>
    const float MarkClickSeconds = 0.25f;

    readonly HeldKey markWheel = new(5), chatWheel = new(6);
    bool isTalking;
    double? markPressTime;
    double lastMarkTime = double.MinValue;

    HeldKey? OpenWheel => markWheel.IsHolding ? markWheel : chatWheel.IsHolding ? chatWheel : null;

    /// <summary>He still holds the key, also in a frame whose keys a screen took to close.</summary>
    bool TalksOn => BindingTable.Of(EBinding.Talk).IsDown && FindSituation() != ESituation.None;

    void UseTeamKeys()
    {
        if (Pressed(EBinding.QuickChat) && Input.IsMouseCaptured) chatWheel.Press(FindTarget(EBinding.QuickChat));
        chatWheel.ReleaseUnless(Down(EBinding.QuickChat), clicks: false);
        if (isTalking ? !TalksOn : Pressed(EBinding.Talk) && FindTarget(EBinding.Talk) != null) Panel<CtrlUI_TalkSubView>().HoldToTalk(isTalking = !isTalking);
        if (Pressed(EBinding.Chat) && (Tap(EBinding.Chat) || OpenChatOfDead())) StartRoutine(FocusChat());

        if (Pressed(EBinding.Scoreboard) && FindTarget(EBinding.Scoreboard) != null) ShowScoreboard(true);
        else if (Pressed(EBinding.Bag)) Tap(EBinding.Bag);
        if (isScoreboardHeld && !Down(EBinding.Scoreboard)) ShowScoreboard(false);
    }

    /// <summary>The button of the chat is gone until he is back or watches somebody, but he has the most to say now.</summary>
    bool OpenChatOfDead()
    {
        if (Player is not { Died: true }) return false;
        Panel<CtrlUI_BattleTalkSubView>().Open();
        return true;
    }

    /// <summary>A frame later, or the field would take the same Enter.</summary>
    IEnumerator FocusChat()
    {
        yield return Wait.EndOfFrame;
        if (Find("TalkSubView/SendMsg/InputField") is { ActiveInScene: true } field) field.Get<InputField>()?.Focus();
    }

    void ShowScoreboard(bool show)
    {
        isScoreboardHeld = show;
        if (show) Tap(EBinding.Scoreboard);
        else LuaHelper.CallCloseView(CtrlUI_AgainstBattleInfo.Scoreboard);
    }

    /// <summary>A tap on the control would mark half a second later, when the mouse has moved on. So a click marks what is under the crosshair then.</summary>
    void UseMarkButton()
    {
        if (Pressed(EBinding.Mark) && FindTarget(EBinding.Mark) != null)
        {
            var isSecond = Time.Now - lastMarkTime < MarkClickSeconds;
            markPressTime = isSecond ? null : Time.Now;
            if (isSecond) Panel<CtrlUI_QuickMarkInfo>().rayCastChcek(isDoubleClick: true, markId: -1);
            lastMarkTime = double.MinValue;
        }
        markWheel.ReleaseUnless(Down(EBinding.Mark), clicks: false);
        if (markPressTime is not { } pressTime || (Down(EBinding.Mark) && Time.Now - pressTime < MarkClickSeconds)) return;
        markPressTime = null;
        if (Down(EBinding.Mark))
        {
            markWheel.Press(FindTarget(EBinding.Mark));
            return;
        }
        Panel<CtrlUI_QuickMarkInfo>().Click(MarkClickSeconds);
        lastMarkTime = Time.Now;
    }

    /// <summary>Without a choice; false when none is open.</summary>
    bool CloseWheels()
    {
        markPressTime = null;
        if (OpenWheel == null) return false;
        Panel<CtrlUI_QuickMarkInfo>().CancelWheel();
        markWheel.Pointer.Release(clicks: false);
        chatWheel.Pointer.Release(clicks: false);
        return true;
    }
}
