using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Lets copies of its first child flutter down through its rectangle, without end.</summary>
public sealed class Confetti : Component
{
    const int Count = 70;
    const float SlowestUnitsPerSecond = 160, FastestUnitsPerSecond = 340, SwayUnits = 30, TurnDegreesPerSecond = 140;

    static readonly Color[] colors = [UiLook.Accent, UiLook.Friend, UiLook.Foe, Color.White];

    /// <summary>Where each began, in shares of the rectangle from its top left.</summary>
    readonly List<(UiRect Rect, Vector2 Start, float Speed)> scraps = [];
    float age;

    protected override void OnStart()
    {
        for (var i = 0; i < Count; i++)
        {
            var scrap = SceneObject.Child(0).Instantiate(SceneObject);
            scrap.Active = true;
            scrap.Get<Image>()!.Color = colors[i % colors.Length];
            scraps.Add((scrap.Rect!, new(Randoms.Range(0f, 1f), Randoms.Range(-1f, 0f)), Randoms.Range(SlowestUnitsPerSecond, FastestUnitsPerSecond)));
        }
        OnFrame();
    }

    protected override void OnFrame()
    {
        age += Time.Delta;
        var area = SceneObject.Rect!;
        foreach (var (rect, start, speed) in scraps)
        {
            // Its speed also sets it apart from the others in swaying and turning.
            var swing = MathF.Sin(age * 3 + speed);
            rect.AnchoredPosition = new(start.X * area.Width + swing * SwayUnits, -((start.Y * area.Height + age * speed) % area.Height));
            rect.LocalEuler = new(0, 0, age * TurnDegreesPerSecond + speed);
            rect.LocalScale = new(1, 0.6f + 0.4f * swing, 1);
        }
    }
}
