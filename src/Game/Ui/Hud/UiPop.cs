using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The little show of a banner or a number, each time it appears: it springs to its size, rises, and fades in and out.</summary>
public sealed class UiPop : Component
{
    /// <summary>Seconds for which it waits unseen.</summary>
    public float Delay;
    /// <summary>Seconds from then until it has gone; 0 to stay.</summary>
    public float Seconds;
    /// <summary>Seconds in which it comes, and goes.</summary>
    public float InSeconds = 0.1f, OutSeconds = 0.15f;
    /// <summary>How large it begins.</summary>
    public float StartScale = 1;
    /// <summary>Canvas units a second.</summary>
    public float RiseSpeed;

    CanvasGroup group = null!;
    Vector2 home;
    float age;

    protected override void OnCreated()
    {
        group = SceneObject.GetOrAdd<CanvasGroup>();
        group.TakesHits = false;
        home = SceneObject.Rect!.AnchoredPosition;
    }

    protected override void OnEnabled()
    {
        age = -Delay;
        Show();
    }

    protected override void OnFrame()
    {
        if (age > MathF.Max(Seconds, InSeconds)) return;
        age += Time.Delta;
        Show();
    }

    void Show()
    {
        var come = InSeconds > 0 ? Maths.Clamp01(age / InSeconds) : 1;
        var left = Seconds > 0 ? Maths.Clamp01((Seconds - age) / OutSeconds) : 1;
        // What springs is seen at once; what does not, fades in.
        group.Alpha = age < 0 ? 0 : MathF.Min(StartScale == 1 ? come : 1, left);
        if (StartScale != 1) Transform.LocalScale = new(Maths.Lerp(StartScale, 1, come * (2 - come)));
        if (RiseSpeed != 0) SceneObject.Rect!.AnchoredPosition = home + new Vector2(0, RiseSpeed * MathF.Max(0, age));
    }
}
