using System.Numerics;
using Tavrin.Battle.Tests.Crawl;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>
/// His fingers on the screen; without touch controls the mouse, once a screen has freed it. A finger that is down glides to
/// the next widget, and takes along what it holds.
/// </summary>
sealed class Fingers(bool hasTouchControls)
{
    public const string Touch = "touch", Lift = "lift";

    /// <summary>The middle of the window.</summary>
    const string Middle = "middle";

    /// <summary>What leaves the battle, or changes the settings.</summary>
    static readonly string[] leftAlone = ["MessageView", "SettingView", "ReportView"];

    readonly Vector2?[] touched = new Vector2?[2];

    bool CanTouch => hasTouchControls || !Input.IsMouseCaptured;

    static Vector2 MiddlePixel => new(Screen.Width / 2, Screen.Height / 2);

    /// <summary>The address of a widget that can be used now, so far through all of them.</summary>
    public string Choose(double part)
    {
        if (!CanTouch) return Middle;
        var canvas = Scenes.FindObject("Canvas")!;
        IEnumerable<object> listeners = [.. canvas.GetAllInChildren<IPointerDown>(), .. canvas.GetAllInChildren<IPointerClick>(), .. canvas.GetAllInChildren<IDrag>()];
        var widgets = listeners.Select(static listener => ((Component)listener).SceneObject).Distinct().Where(IsMet).Select(ScreenPicture.AddressOf);
        string[] usable = [.. widgets.Where(static address => !leftAlone.Any(address.Contains)), Middle];
        return usable[(int)(part * usable.Length)];
    }

    public void PutOn(string address, int finger)
    {
        if (!CanTouch) return;
        var place = Crawler.Find(address) is { ActiveInScene: true, Rect: { } rect } ? Crawler.PixelAt(rect, new(0.5f, 0.5f)) : MiddlePixel;
        Feed(finger, ((touched[finger] ?? place) + place) / 2, touched[finger] != null);
        GameWorld.RunFrames(1);
        Feed(finger, place, isDown: true);
        touched[finger] = place;
    }

    public void LiftOff(int finger)
    {
        if (touched[finger] is { } place) Feed(finger, place, isDown: false);
        touched[finger] = null;
    }

    public void Tap(string address)
    {
        PutOn(address, finger: 0);
        GameWorld.RunFrames(2);
        LiftOff(finger: 0);
        GameWorld.Run(0.5);
    }

    /// <summary>Moves the view by so many pixels.</summary>
    public void Look(float up)
    {
        foreach (var pixel in new[] { MiddlePixel, MiddlePixel + Vector2.UnitY * up / 2, MiddlePixel + Vector2.UnitY * up })
        {
            Feed(0, pixel, isDown: true);
            GameWorld.RunFrames(1);
        }
        Feed(0, MiddlePixel + Vector2.UnitY * up, isDown: false);
    }

    static bool IsMet(SceneObject widget)
    {
        if (!widget.ActiveInScene || widget.Rect is not { } rect) return false;
        for (var met = Pointers.Hit(Crawler.PixelAt(rect, new(0.5f, 0.5f))); met != null; met = met.Parent)
            if (met == widget) return true;
        return false;
    }

    void Feed(int finger, Vector2 place, bool isDown)
    {
        if (!hasTouchControls) Input.FeedKey(EKey.MouseLeft, isDown);
        Input.FeedPointer(hasTouchControls ? finger : Pointer.Mouse, place, isDown);
    }
}
