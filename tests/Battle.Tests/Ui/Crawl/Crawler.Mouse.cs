using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Crawl;

// What the crawler does with the mouse, and where it finds things.
sealed partial class Crawler
{
    void Click(string address)
    {
        if (PointOn(address) is not { } point) return;
        Clicks++;
        lastClicked = address;
        Click(point);
        if (InputField.Focused is not { } field || field != Find(address)?.Get<InputField>()) return;
        // He writes over what is there.
        Input.FeedKey(EKey.LeftControl, true);
        HudRig.Tap(EKey.A, 0.05);
        Input.FeedKey(EKey.LeftControl, false);
        Input.FeedText($"Owl {address.Length}");
        GameWorld.RunFrames(2);
        HudRig.Tap(EKey.Enter, SettleSeconds);
    }

    /// <summary>As some people click everything. What lies beneath must not hear the second half, which a switch would take for its own.</summary>
    void DoubleClick(string address)
    {
        if (PointOn(address) is not { } point) return;
        var widget = ListenerAt(point);
        if (widget?.Get<InputField>() != null)
        {
            Click(address);
            return;
        }
        Press(point);
        Input.FeedPointer(Pointer.Mouse, point, isDown: false);
        GameWorld.RunFrames(4);
        if (ListenerAt(point) == widget) Release(point);
        else Click(point);
    }

    static void Click(Vector2 point)
    {
        Press(point);
        Release(point);
    }

    static void Press(Vector2 point)
    {
        Input.FeedPointer(Pointer.Mouse, point, isDown: false);
        GameWorld.RunFrames(1);
        Input.FeedPointer(Pointer.Mouse, point, isDown: true);
        GameWorld.RunFrames(2);
    }

    static void MoveTo(Vector2 point)
    {
        Input.FeedPointer(Pointer.Mouse, point, isDown: true);
        GameWorld.RunFrames(1);
    }

    static void Release(Vector2 point)
    {
        Input.FeedPointer(Pointer.Mouse, point, isDown: false);
        GameWorld.RunFrames(1);
        Input.FeedPointer(Pointer.Mouse, aside, isDown: false);
        // In a fight his hands take their time.
        GameWorld.Run(Newest == null && BattleSceneHelper.IsInBattleScene ? FightSeconds : SettleSeconds);
    }

    static string[] NeighboursOf(string address) =>
        Find(address)?.Parent is { } parent ? [.. ListUsable(parent).Select(ScreenPicture.AddressOf).Where(other => other != address)] : [];

    static bool IsShown(string address) => Find(address) is { ActiveInScene: true };

    public static SceneObject? Find(string address)
    {
        var at = Scenes.FindObject("Canvas");
        foreach (var step in address.Split('/'))
        {
            if (at == null) return null;
            var (name, number) = step.Split('#') is [var n, var i] ? (n, int.Parse(i)) : (step, 1);
            at = at.Transform.Children.Select(static child => child.SceneObject).Where(child => child.Active && child.Name == name).ElementAtOrDefault(number - 1);
        }
        return at;
    }

    static List<SceneObject> ListUsable(SceneObject root) =>
        [.. root.GetAllInChildren<IPointerClick>().Select(static listener => ((Component)listener).SceneObject).Distinct()];

    /// <summary>A pixel at which the mouse meets it, once its list has been scrolled there; null when there is none.</summary>
    static Vector2? PointOn(string address)
    {
        if (Find(address) is not { ActiveInScene: true, Rect: { } rect } widget) return null;
        if (Meet() is { } point) return point;
        if (widget.GetInParents<ScrollView>() is not { } list) return null;
        var middle = PixelAt(list.SceneObject.Rect!, new(0.5f, 0.5f));
        for (var turn = 0; turn < MostWheelTurns; turn++)
        {
            Input.FeedPointer(Pointer.Mouse, middle, isDown: false);
            Input.FeedScroll(PixelAt(rect, new(0.5f, 0.5f)).Y < middle.Y ? -1 : 1);
            GameWorld.RunFrames(2);
            if (Meet() is { } found)
            {
                GameWorld.RunFrames(20);
                return Meet() ?? found;
            }
        }
        return null;

        Vector2? Meet()
        {
            foreach (var y in (float[])[0.5f, 0.2f, 0.8f])
                foreach (var x in (float[])[0.5f, 0.1f, 0.9f])
                    if (PixelAt(rect, new(x, y)) is var pixel && ListenerAt(pixel) == widget) return pixel;
            return null;
        }
    }

    static string CoverOf(string address) =>
        Pointers.Hit(PixelAt(Find(address)!.Rect!, new(0.5f, 0.5f))) is { } cover ? ScreenPicture.AddressOf(cover) : "nothing";

    static SceneObject? ListenerAt(Vector2 pixel)
    {
        for (var o = Pointers.Hit(pixel); o != null; o = o.Parent)
            if (o.Get<IPointerClick>() != null) return o;
        return null;
    }

    public static Vector2 PixelAt(UiRect rect, Vector2 part) => Canvas.WorldToScreen(rect.TransformPoint(new(rect.Area.Min + rect.Area.Size * part, 0)));
}
