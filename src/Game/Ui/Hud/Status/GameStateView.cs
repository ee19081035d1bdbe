using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Writes the countdown before a battle into a text.</summary>
public sealed class GameStateView : Component
{
    public Text txtRemainSecond = null!;

    protected override void OnCreated()
    {
        EventCenter.register(Events.STATEVIEW_RESETINFO, Clear);
        EventCenter.register(Events.STATEVIEW_COUNTDOWN, Show);
    }

    protected override void OnDestroyed()
    {
        EventCenter.unRegister(Events.STATEVIEW_RESETINFO, Clear);
        EventCenter.unRegister(Events.STATEVIEW_COUNTDOWN, Show);
    }

    void Clear() => txtRemainSecond.Value = "";

    void Show(int seconds)
    {
        Log.log("countDown", seconds);
        txtRemainSecond.Value = $"{seconds}";
    }
}
