using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A prompt that fires its event and goes.</summary>
static class OneShotButton
{
    public static void Bind(SceneObject button, EventName name) => button.Get<Button>()!.Clicked.Add(() =>
    {
        // First, since the answer may show it again.
        button.Active = false;
        EventCenter.fire(name);
    });
}
