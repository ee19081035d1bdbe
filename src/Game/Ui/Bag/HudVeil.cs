using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Hides the HUD for a screen, but for the health bar and the countdown of a medicine. Its keys go on working.</summary>
sealed class HudVeil
{
    /// <summary>To the right of the health bar, where the countdown covers nothing of the screen.</summary>
    static readonly Vector2 besideHealth = new(504, 76);

    readonly List<CanvasGroup> veils = [];
    UiRect? countdown;
    Vector2 countdownHome;

    /// <param name="behind">The screen. It goes behind the HUD, so that it does not dim the bar.</param>
    public void Draw(SceneObject behind)
    {
        if (behind.Parent?.GetInChildren<ControlMainUI>()?.Transform is not { } hud) return;
        if (behind.Transform.SiblingIndex > hud.SiblingIndex) behind.Transform.SiblingIndex = hud.SiblingIndex;
        countdown = hud.SceneObject.Node("TimeBox").Rect!;
        countdownHome = countdown.AnchoredPosition;
        countdown.AnchoredPosition = besideHealth;
        foreach (var panel in hud.Children)
        {
            if (panel.SceneObject.Name is "recBar" or "TimeBox") continue;
            // A group of its own: the panel's first one belongs to the panel.
            var veil = panel.SceneObject.Add<CanvasGroup>();
            veil.Alpha = 0;
            veil.TakesHits = false;
            veils.Add(veil);
        }
    }

    public void Lift()
    {
        foreach (var veil in veils)
            if (veil.IsAlive()) veil.Destroy();
        veils.Clear();
        if (countdown.IsAlive()) countdown.AnchoredPosition = countdownHome;
        countdown = null;
    }
}
