/*
 * Listens for two state events, one clearing the text and one writing the seconds, from creation
 * until OnDestroyed drops both subscriptions. The text must be assigned from outside before either
 * event arrives.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Writes the countdown before a battle into a text.</summary>
public sealed class GameStateView : Component
{
    public Text txtRemainSecond = null!;

    readonly Subscriptions listeners = new();

    protected override void OnCreated()
    {
        listeners.Add(Events.STATEVIEW_RESETINFO, () => txtRemainSecond.Value = "");
        listeners.Add(Events.STATEVIEW_COUNTDOWN, Show);
    }

    protected override void OnDestroyed() => listeners.Clear();

    void Show(int seconds)
    {
        Log.log("countDown", seconds);
        txtRemainSecond.Value = $"{seconds}";
    }
}
