using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.Ui;

/// <summary>The buttons that jump from the airship and open the parachute.</summary>
public sealed class CtrlUI_ParachuteInfo : CtrlUI_Base
{
    const int EarliestAutoJumpSeconds = 10, LatestAutoJumpSeconds = 39;

    SceneObject btnJumpObj = null!, btnOpenObj = null!;

    public override void onCreate()
    {
        base.onCreate();
        btnJumpObj = Find("Parachute/btnJump");
        btnOpenObj = Find("Parachute/btnOpen");
        if (!ClientConst.isAutoRun) return;
        // Many such clients start at once, and must not all land in one place.
        Randoms.Seed(DateTime.Now.Millisecond);
        mainUI.After(Randoms.Range(EarliestAutoJumpSeconds, LatestAutoJumpSeconds + 1), autoParachuting);
    }

    public override void onAddListener()
    {
        base.onAddListener();
        OneShotButton.Bind(btnJumpObj, Events.JUMP_PARADROP);
        OneShotButton.Bind(btnOpenObj, Events.OPEN_PARADROP);
        Listen(Events.SWITCH_JUMP_PARACHUTING_CTRL, show => btnJumpObj.Active = show);
        Listen(Events.SWITCH_OPEN_PARACHUTING_CTRL, show => btnOpenObj.Active = show);
        ListenToGuide(GuideType.Parachuting, () => btnJumpObj.Transform);
        ListenToGuide(GuideType.AirshipAllow, () => btnOpenObj.Transform);
    }

    static void autoParachuting() => EventCenter.fire(Events.JUMP_PARADROP);
}
