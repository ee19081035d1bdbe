using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Sample.Lists;

/// <summary>A table of ten thousand players, and a button for each quality level.</summary>
static class ListScene
{
    /// <summary>The line for <c>--help</c>.</summary>
    public const string Help = "  --list LEVEL           adds a table of ten thousand players, and draws with a quality level from 0 to 5";

    /// <summary>Takes its option out of the arguments; null when it is not there.</summary>
    public static QualityLevel? Take(List<string> arguments)
    {
        var at = arguments.IndexOf("--list");
        if (at < 0 || at + 1 >= arguments.Count || !Enum.TryParse<QualityLevel>(arguments[at + 1], out var level)) return null;
        arguments.RemoveRange(at, 2);
        return level;
    }

    public static void Build(QualityLevel level)
    {
        var canvas = Widgets.NewCanvas("list");
        PlayerTable.Build(canvas, 10_000);
        for (var i = QualityLevel.Fastest; i <= QualityLevel.Fantastic; i++)
        {
            var chosen = i;
            var rect = Widgets.Button(canvas, i.ToString(), () => TavrinQualitySettings.CurrentLevel = chosen).SceneObject.Rect!;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
            (rect.SizeDelta, rect.AnchoredPosition) = (new(200, 64), new(60 + (int)i * 220, 110));
        }
        TavrinQualitySettings.Init();
        TavrinQualitySettings.CurrentLevel = level;
    }
}
