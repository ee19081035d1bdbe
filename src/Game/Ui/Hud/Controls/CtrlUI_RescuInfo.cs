using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.Ui;

/// <summary>The button that helps a downed teammate up.</summary>
public sealed class CtrlUI_RescuInfo : CtrlUI_Base
{
    SceneObject btnRescue = null!;

    public override void onCreate()
    {
        base.onCreate();
        btnRescue = Find("RescueBtn");
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.Rescue, btnRescue.Rect!);

    public override void hideViewCompOnPlayerDied() => btnRescue.Active = false;

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(btnRescue).onClick = static _ => EventCenter.fire(Events.MSG_RESCUE_EXCUTE);
        Listen(Events.MSG_RESCUE_SHOW, OnRescueState);
        ListenToGuide(GuideType.RescueOp, () => btnRescue.Transform);
    }

    void OnRescueState(bool show)
    {
        if (!show || checkLocalPlayerState(EStateType.Alive)) btnRescue.Active = show;
    }
}
