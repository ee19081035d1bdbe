using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.Ui;

/// <summary>The button that helps a downed teammate up, and what he reads who is down himself.</summary>
public sealed class CtrlUI_RescuInfo : CtrlUI_Base
{
    const int UpSoonText = 6824;

    SceneObject btnRescue = null!, downedBox = null!;

    public override void onCreate()
    {
        base.onCreate();
        btnRescue = Find("RescueBtn");
        downedBox = Find("DownedBox");
    }

    /// <summary>In Training nobody could help him, and he gets up by himself.</summary>
    public override void onStart()
    {
        base.onStart();
        if (MatchRules.IsTraining) downedBox.Node<LocalizationText>("TimeLeft").KeyInt = UpSoonText;
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.Rescue, btnRescue.Rect!);

    public override void hideViewCompOnPlayerDied() => btnRescue.Active = false;

    /// <summary>While somebody helps him up, the time box says so in its place.</summary>
    public override void onUpdate() => downedBox.Active = player is { IsLocalPlayer: true } && player.Core.StateComp.CheckCurSubState(ESubStateType.Weak);

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(btnRescue).onClick = _ =>
        {
            if (!Waits(EBinding.Use)) EventCenter.fire(Events.MSG_RESCUE_EXCUTE);
        };
        Listen(Events.MSG_RESCUE_SHOW, OnRescueState);
        ListenToGuide(GuideType.RescueOp, () => btnRescue.Transform);
    }

    void OnRescueState(bool show)
    {
        if (!show || checkLocalPlayerState(EStateType.Alive)) btnRescue.Active = show;
    }
}
