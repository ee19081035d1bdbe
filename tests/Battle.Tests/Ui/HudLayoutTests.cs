using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed class HudLayoutTests
{
    /// <summary>What can be on the screen at the same time while the mouse is captured.</summary>
    static readonly string[] panels =
    [
        "BatteryInfoBox", "HTKBox", "DragonHealthBar", "PeopleInfoBox", "BattleEffectBox", "ContinuousKill", "KeyLegend",
        "BattleMap/bgCompass", "BattleMap/littleMap", "BattleMap/littleMap/bgPoisonHint", "chatBgBtn", "TalkShowView",
        "BagBtn", "Amor/helmet", "Amor/clothes", "recBar", "BoxBuffer", "TimeBox", "DrawBtn", "RescueBtn",
        "NearBtn", "NearBtn/NearScroBox", "DragArea/SwitchFireMode", "ActionGroup/ReloadBtn", "MirrorBtn",
        "WeaponBG/Weapon1", "WeaponBG/Weapon2", "WeaponBG/WeaponAssist", "RecGrenade", "RecConsume",
    ];

    [Theory, InlineData(1280, 720), InlineData(2560, 1080), InlineData(1024, 768)]
    public void Panels_stay_on_the_screen_and_clear_of_each_other_and_of_its_middle(int width, int height)
    {
        var hud = new HudRig();
        Screen.Resize(width, height);
        GameWorld.RunFrames(3);
        var half = Canvas.Size / 2;
        var boxes = panels.Select(path => (Name: path, Box: BoxOf(hud[path].Rect!))).ToList();
        Assert.All(boxes, panel => Assert.Equal(half, Vector2.Max(half, Vector2.Max(-panel.Box.Min, panel.Box.Max))));

        boxes.Add(("the middle", (new Vector2(-270, -120), new Vector2(270, 260))));
        Assert.Empty(boxes.SelectMany((first, i) => boxes.Skip(i + 1).Where(second => Overlap(first.Box, second.Box)).Select(second => $"{first.Name}, {second.Name}")));

        (Vector2 Min, Vector2 Max) BoxOf(UiRect rect) => (FromMiddle(rect, rect.Area.Min), FromMiddle(rect, rect.Area.Max));
        Vector2 FromMiddle(UiRect rect, Vector2 corner) => Canvas.WorldToScreen(rect.TransformPoint(new(corner, 0))) * Canvas.UnitsPerPixel - half;
    }

    static bool Overlap((Vector2 Min, Vector2 Max) first, (Vector2 Min, Vector2 Max) second) =>
        Vector2.Min(first.Max, second.Max) - Vector2.Max(first.Min, second.Min) is { X: > 0.5f, Y: > 0.5f };
}
