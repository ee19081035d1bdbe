using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A line of news under the compass. It slides in from the right, stays, and fades.</summary>
public sealed class MapAnnouncement : Component
{
    const float SlideUnits = 400, SlideSeconds = 0.5f, HoldSeconds = 1, FadeSeconds = 0.5f;
    const int ChimeSound = 212;

    float age;

    /// <param name="text">Null keeps the one that it has.</param>
    public void ShowAnnounceEffect(string? text = null)
    {
        if (text != null) SceneObject.GetInChildren<Text>(hidden: true)!.Value = text;
        // It is gone in two seconds, so it must make the player look up.
        HudFeedback.PlaySound(ChimeSound);
        age = 0;
        SceneObject.Active = true;
        Show();
    }

    protected override void OnFrame()
    {
        age += Time.Delta;
        Show();
    }

    void Show()
    {
        var toCome = 1 - Maths.Clamp01(age / SlideSeconds);
        var faded = Maths.Clamp01((age - SlideSeconds - HoldSeconds) / FadeSeconds);
        SceneObject.Rect!.AnchoredPosition = SceneObject.Rect.AnchoredPosition with { X = SlideUnits * toCome * toCome };
        SceneObject.GetOrAdd<CanvasGroup>().Alpha = 1 - faded;
        SceneObject.Active = faded < 1;
    }
}
