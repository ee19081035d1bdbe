using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The buttons that board and leave a cableway.</summary>
public sealed class CtrlUI_CablewayInfo : CtrlUI_Base
{
    /// <summary>Whoever presses the key twice to board does not mean to get off again.</summary>
    const float GetOffDelaySeconds = 1;

    SceneObject btnGoUpCableway = null!, btnGoDownCableway = null!;
    double boardingTime;

    public override void onCreate()
    {
        base.onCreate();
        btnGoUpCableway = Find("btnGoUpCableway");
        btnGoDownCableway = Find("btnGoDownCableway");
    }

    public override void hideViewCompOnPlayerDied() => HideBoth();

    public override void onAddListener()
    {
        base.onAddListener();
        OneShotButton.Bind(btnGoUpCableway, Events.GO_UP_CABLEWAY);
        btnGoDownCableway.Get<Button>()!.Clicked.Add(() =>
        {
            if (Time.Now >= boardingTime + GetOffDelaySeconds) EventCenter.fire(Events.GO_DOWN_CABLEWAY);
        });
        Listen(Events.TRIGER_ENTER_CABLEWAY, () => btnGoUpCableway.Active = true);
        Listen(Events.TRIGER_CANCEL_CABLEWAY, () =>
        {
            boardingTime = Time.Now;
            btnGoDownCableway.Active = true;
        });
        Listen(Events.TRIGER_EXIT_CABLEWAY, HideBoth);
    }

    void HideBoth() => btnGoUpCableway.Active = btnGoDownCableway.Active = false;
}
