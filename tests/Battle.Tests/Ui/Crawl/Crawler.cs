using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests.Crawl;

/// <summary>
/// Uses every widget of a screen, and of all screens that open from it, as a player does with his mouse, and then again.
/// It finds them by itself, so whatever is new is in it.
/// </summary>
/// <param name="exceptions">By a part of their addresses.</param>
/// <param name="isAtRest">Whether the player's hands are done with what the last click began.</param>
sealed partial class Crawler(Dictionary<string, EException> exceptions, Func<bool>? isAtRest = null)
{
    const double SettleSeconds = 0.2, FightSeconds = 1.2;
    const int MostWheelTurns = 30, MostFramesBusy = 600;

    static readonly Vector2 aside = new(2, 2), farOff = new(60, 30);

    readonly HashSet<string> knownScreens = [], spilled = [];
    readonly List<string> faults = [];

    string lastClicked = "";

    public int Clicks { get; private set; }

    static SceneObject? Newest => Dialog.Newest?.SceneObject;

    public void AssertFaultless() => Assert.True(faults.Count == 0, $"{Clicks} clicks, {faults.Count} faults\n{string.Join('\n', faults)}");

    /// <summary>The screen is open.</summary>
    /// <param name="reopen">Opens it once it has been closed; null for one that is always there.</param>
    public void Crawl(SceneObject root, Action? reopen = null)
    {
        var screen = new Screen(ScreenPicture.AddressOf(root), Newest is { } dialog ? ScreenPicture.AddressOf(dialog) : null, reopen);
        if (!knownScreens.Add(screen.Address)) return;
        var (tried, idle, waiting) = (new HashSet<string>(), new List<Found>(), new Stack<Found>());
        Discover([]);
        while (waiting.TryPop(out var next))
        {
            if (!Reach(next, screen)) continue;
            if (!Try(next, screen)) idle.Add(next);
            Discover([.. next.Via, next.Address]);
        }
        // What was chosen already did nothing. By now another one is.
        foreach (var widget in idle)
        {
            Renew(screen);
            if (Reach(widget, screen) && !Try(widget, screen) && !NeighboursOf(widget.Address).Any(other => IsChoiceBeside(other, widget)))
                faults.Add($"{widget.Address} does nothing");
        }

        // The chosen one of several does something once another is chosen.
        bool IsChoiceBeside(string other, Found widget)
        {
            if (Is(other, EException.LeftOut)) return false;
            Click(other);
            ReturnTo(screen);
            if (IsShown(widget.Address)) return Try(widget, screen);
            Renew(screen);
            return false;
        }

        void Discover(string[] via)
        {
            if (Find(screen.Address) is not { ActiveInScene: true } shown) return;
            foreach (var widget in ListUsable(shown).AsEnumerable().Reverse())
                if (ScreenPicture.AddressOf(widget) is var address && !Is(address, EException.LeftOut) && tried.Add(address)) waiting.Push(new(address, via));
        }
    }

    bool Is(string address, EException kind) => exceptions.Any(each => each.Value == kind && address.Contains(each.Key));

    static void ReturnTo(Screen screen)
    {
        for (var i = 0; i < 3 && Newest is { } above && ScreenPicture.AddressOf(above) != screen.Dialog; i++) CloseByEscape(above);
    }

    void Renew(Screen screen)
    {
        if (screen.Reopen == null) return;
        if (Newest is { } last) CloseByEscape(last);
        Reopen(screen);
    }

    void Reopen(Screen screen)
    {
        if (IsShown(screen.Address)) return;
        if (screen.Reopen == null) Assert.Fail($"{lastClicked} ends {screen.Address}.");
        screen.Reopen();
    }

    bool Reach(Found widget, Screen screen)
    {
        ReturnTo(screen);
        Reopen(screen);
        if (PointOn(widget.Address) != null) return true;
        Renew(screen);
        foreach (var step in widget.Via)
            if (PointOn(widget.Address) == null) Click(step);
        ReturnTo(screen);
        if (PointOn(widget.Address) != null) return true;
        if (ScreenPicture.Take().Shows(widget.Address)) faults.Add($"{widget.Address} cannot be reached: {CoverOf(widget.Address)} is in the way");
        return false;
    }

    /// <summary>False when nothing came of it.</summary>
    bool Try(Found widget, Screen screen)
    {
        var address = widget.Address;
        var isUsable = Find(address)!.Get<Engine.Control>() is null or { IsUsable: true };
        for (var i = 0; i < MostFramesBusy && (ScreenPicture.Said != null || isAtRest?.Invoke() == false); i += 10) GameWorld.RunFrames(10);
        var before = ScreenPicture.Take();
        Click(address);
        var said = ScreenPicture.Said;
        var first = ScreenPicture.Take();
        var change = before.DifferenceTo(first);
        foreach (var text in ScreenPicture.ListSpilledTexts())
            if (spilled.Add(text[..text.IndexOf(':')])) faults.Add(text);
        if (said != null) change.Add($"what is said: {said}");
        foreach (var line in change) ScreenNotes.Add($"{address} changes {line}");
        if (!isUsable)
        {
            if (change.Count > 0) faults.Add($"{address} looks off, but changes {change[0]}");
            return true;
        }
        if (!IsShown(screen.Address))
        {
            Reopen(screen);
            DoubleClick(address);
            Compare(address, "double-clicked after the second opening", first, ScreenPicture.Take());
            Reopen(screen);
            return true;
        }
        if (Newest is { } opened && ScreenPicture.AddressOf(opened) != screen.Dialog)
        {
            void Open()
            {
                Reach(widget, screen);
                Click(address);
            }
            CloseByEscape(opened);
            if (Newest == opened) faults.Add($"{address} opens a screen that stays on Escape");
            // A screen may have gone on a step below the new one.
            if (PointOn(address) != null) Compare(address, "closed by Escape", before, ScreenPicture.Take());
            Reach(widget, screen);
            DoubleClick(address);
            Compare(address, "opened again by a double click", first, ScreenPicture.Take());
            if (Newest is { } again) Crawl(again, Open);
            ReturnTo(screen);
            return true;
        }
        Click(address);
        var second = ScreenPicture.Take();
        Click(address);
        Compare(address, "clicked again", first, ScreenPicture.Take());
        // What is switched on and off is as it was.
        Click(address);
        DragThereAndBack(address);
        return change.Count > 0 || first.DifferenceTo(second).Count > 0 || Is(address, EException.MayBeIdle) || Find(address)?.Get<Engine.Control>() == null;
    }

    /// <summary>Who drags a thing there and back again has left nothing behind, the second time neither. In a fight, drags turn the view.</summary>
    void DragThereAndBack(string address)
    {
        if (Newest == null || Find(address)?.Get<IDrag>() == null) return;
        ScreenPicture? first = null;
        for (var i = 0; i < 2 && PointOn(address) is { } point; i++)
        {
            var before = ScreenPicture.Take();
            Press(point);
            MoveTo(point + farOff);
            var away = ScreenPicture.Take();
            MoveTo(point);
            Release(point);
            foreach (var line in before.DifferenceTo(away)) ScreenNotes.Add($"{address}, dragged, changes {line}");
            var now = ScreenPicture.Take();
            if (first == null) first = now;
            else Compare(address, "dragged again", first, now);
        }
    }

    void Compare(string address, string when, ScreenPicture expected, ScreenPicture actual)
    {
        if (Is(address, EException.GoesOn)) return;
        var difference = expected.DifferenceTo(actual);
        if (difference.Count > 0) faults.Add($"{address}, {when}, shows something else: {string.Join("\n      ", difference.Take(3))}{(difference.Count > 3 ? $"\n      and {difference.Count - 3} more" : "")}");
    }

    /// <summary>A screen with changes may ask whether they are to go.</summary>
    static void CloseByEscape(SceneObject screen)
    {
        // The first ends his typing.
        if (InputField.Focused != null) HudRig.Tap(EKey.Escape);
        if (Newest == screen) HudRig.Tap(EKey.Escape, SettleSeconds);
        if (Newest is { } question && question != screen && screen.IsAlive() && screen.ActiveInScene) HudRig.Tap(EKey.Enter, SettleSeconds);
    }

    /// <param name="Dialog">What has the keys while it is open.</param>
    sealed record Screen(string Address, string? Dialog, Action? Reopen);

    /// <param name="Via">What was clicked until it was there.</param>
    sealed record Found(string Address, string[] Via);
}

enum EException
{
    /// <summary>It is not clicked.</summary>
    LeftOut,
    /// <summary>Each click goes a step further.</summary>
    GoesOn,
    /// <summary>Nothing on the screen changes.</summary>
    MayBeIdle,
}
