using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The buttons that open the settings, the bug report and the emotes.</summary>
public sealed class CtrlUI_CommonBtns : CtrlUI_Base
{
    const string MotionView = "ViewType.BattleMotionShowView";

    Button SettingBtn = null!, btnBugReport = null!, MotionShowBtn = null!;
    /// <summary>The emote button's looks while its screen is closed, and open.</summary>
    SceneObject goImgMotionShow1 = null!, goImgMotionShow2 = null!;

    public override void onCreate()
    {
        base.onCreate();
        SettingBtn = Find<Button>("SettingBtn");
        btnBugReport = Find<Button>("btnBugReport");
        MotionShowBtn = Find<Button>("MotionShowBtn");
        goImgMotionShow1 = Find("MotionShowBtn/Image1");
        goImgMotionShow2 = Find("MotionShowBtn/Image2");
    }

    public override void setRecInfo()
    {
        setRecInfo(eCustomSelectType.Set, SettingBtn.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.Bug, btnBugReport.SceneObject.Rect!);
        setRecInfo(eCustomSelectType.Show, MotionShowBtn.SceneObject.Rect!);
    }

    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType) => ShowMotions(type is EStateType.Ready or EStateType.Alive);

    public override void hideViewCompOnPlayerDied() => ShowMotions(false);

    public override void ShowViewCompOnPlayerReborn() => ShowMotions(true);

    public override void onAddListener()
    {
        base.onAddListener();
        SettingBtn.Clicked.Add(static () => LuaHelper.CallOpenView("ViewType.BattleSettingView"));
        btnBugReport.Clicked.Add(static () => LuaHelper.CallOpenView("ViewType.BugReportView"));
        MotionShowBtn.Clicked.Add(OnMotionShowClick);
        Listen(Events.MSG_MOTION_CLOSE, () => ShowMotionLook(isOpen: false));
    }

    void ShowMotions(bool canMove)
    {
        MotionShowBtn.SceneObject.Active = canMove;
        if (!canMove && goImgMotionShow2.Active) LuaHelper.CallCloseView(MotionView);
    }

    void OnMotionShowClick()
    {
        var opens = goImgMotionShow1.Active;
        ShowMotionLook(opens);
        if (opens) LuaHelper.CallOpenView(MotionView);
        else LuaHelper.CallCloseView(MotionView);
    }

    void ShowMotionLook(bool isOpen)
    {
        goImgMotionShow1.Active = !isOpen;
        goImgMotionShow2.Active = isOpen;
    }
}
