using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Crawl;

/// <summary>What the window shows at rest: the look of each widget, by its place in the tree. What moves by itself only counts as moving.</summary>
sealed class ScreenPicture
{
    const int FramesBetween = 7, MostLooks = 10;
    const string Moves = "moves";
    const float Tolerance = 3;

    /// <summary>What comes and goes by itself.</summary>
    static readonly string[] passing =
    [
        "FxParent/", "FlowMsgView", "ControlPlayerView/TalkShowView/", "BattleMap/bigMap/Hint", // sparks of the pointer, and lines that float by
        "ControlPlayerView/recMarkPool/", // a phrase has left a mark, for some seconds
        "LoadingView/tip", "LoadingView/bar/", // another tip each time, and a bar that glides
        "/text/caret", "/text/selection", // the caret blinks
        "chatBgBtn/Mask", "chatBgBtn/Key", "recEnergy/", "Clothes/Change/Label", // cooldowns
    ];

    /// <summary>What is written in the middle of the window for a moment; null for nothing.</summary>
    public static string? Said => Scenes.FindObject("Canvas/FlowMsgView/text")?.Get<Text>()!.Value;

    readonly SortedDictionary<string, string> looks;

    ScreenPicture(SortedDictionary<string, string> looks) => this.looks = looks;

    /// <summary>Waits for a moment until everything has come to rest.</summary>
    public static ScreenPicture Take()
    {
        var now = Look();
        for (var i = 0; i < MostLooks; i++)
        {
            var before = now;
            GameWorld.RunFrames(FramesBetween);
            now = Look();
            var moving = before.Where(each => now.GetValueOrDefault(each.Key) != each.Value).Select(static each => each.Key).ToList();
            if (moving.Count == 0) break;
            if (i == MostLooks - 1) moving.ForEach(path => now[path] = Moves);
        }
        return new(now);
    }

    public bool Shows(string address) => looks.ContainsKey(address);

    /// <summary>Each widget that looks otherwise in the two.</summary>
    public List<string> DifferenceTo(ScreenPicture later)
    {
        var lines = new List<string>();
        foreach (var path in looks.Keys.Union(later.looks.Keys))
        {
            var (before, after) = (looks.GetValueOrDefault(path), later.looks.GetValueOrDefault(path));
            if (before != after && before != Moves && after != Moves) lines.Add($"{path}: {before ?? "nothing"} → {after ?? "nothing"}");
        }
        return lines;
    }

    /// <summary>Its path below the canvas. Of several with one name, each has its number.</summary>
    public static string AddressOf(SceneObject widget)
    {
        if (widget.Parent is not { Parent: not null } parent) return widget.Name;
        var (number, isAlone) = (0, true);
        foreach (var child in parent.Transform.Children)
        {
            if (child.SceneObject == widget) break;
            if (child.SceneObject.Active && child.SceneObject.Name == widget.Name) (number, isAlone) = (number + 1, false);
        }
        return $"{AddressOf(parent)}/{widget.Name}{(isAlone ? "" : $"#{number + 1}")}";
    }

    /// <summary>Texts that stand out of the picture behind them, or of the window.</summary>
    public static List<string> ListSpilledTexts()
    {
        var (widgets, spilled) = (new List<ShownWidget>(), new List<string>());
        GameWorld.WithoutListening(() =>
        {
            Canvases.ListShown(widgets);
            foreach (var (graphic, alpha, clip) in widgets)
            {
                if (graphic is not Text { Value: not "" } text || alpha < 0.05f || text.Canvas is { IsWorld: true } || clip != null) continue;
                var (min, max) = ScreenNotes.ExtentOf(text);
                if (min.X > max.X) continue;
                var box = new Rect(-Canvas.Size / 2, Canvas.Size);
                for (var o = text.SceneObject.Parent; o != null; o = o.Parent)
                {
                    if (o.Get<Image>() is not { Enabled: true, Color.A: > 0.05f } image) continue;
                    var (low, high) = ScreenNotes.ExtentOf(image);
                    // A caption is beside its picture.
                    if (low.X < high.X && Holds(new(low, high - low), text.Rect)) box = new(low, high - low);
                    break;
                }
                if (min.X < box.Min.X - Tolerance || min.Y < box.Min.Y - Tolerance || max.X > box.Max.X + Tolerance || max.Y > box.Max.Y + Tolerance)
                    spilled.Add($"{AddressOf(text.SceneObject)}: \"{text.Value}\" from {min.X:0} {min.Y:0} to {max.X:0} {max.Y:0} stands out of {box.Min.X:0} {box.Min.Y:0} to {box.Max.X:0} {box.Max.Y:0}");
            }
        });
        return spilled;

        static bool Holds(Rect box, UiRect rect)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            rect.GetWorldCorners(corners);
            foreach (var corner in corners)
                if (corner.X < box.Min.X - Tolerance || corner.Y < box.Min.Y - Tolerance || corner.X > box.Max.X + Tolerance || corner.Y > box.Max.Y + Tolerance) return false;
            return true;
        }
    }

    static SortedDictionary<string, string> Look()
    {
        var widgets = new List<ShownWidget>();
        var found = new SortedDictionary<string, string>(StringComparer.Ordinal);
        GameWorld.WithoutListening(() =>
        {
            Canvases.ListShown(widgets);
            foreach (var widget in widgets)
            {
                if (widget.Graphic.Canvas is { IsWorld: true }) continue;
                var path = AddressOf(widget.Graphic.SceneObject);
                if (passing.Any(path.Contains) || ScreenNotes.LookOf(widget) is not { } look) continue;
                found[path] = found.TryGetValue(path, out var other) ? $"{other} and {look}" : look;
            }
        });
        return found;
    }
}
