namespace Tavrin.Engine;

/// <summary>Works out the layout groups and size fitters whose content changed, before each drawing.</summary>
public static class Layouts
{
    /// <summary>Layouts whose results change others settle within this many rounds, or never.</summary>
    const int MostRounds = 8;

    static readonly List<UiRect> marked = [];
    static readonly List<UiRect> resized = [];
    /// <summary>How many of the resized ones have heard of it. A callback may work out layouts itself.</summary>
    static int notified;
    static bool isRunning, isUpdating;

    static Layouts() => Statics.OnReset(() =>
    {
        marked.Clear();
        resized.Clear();
        notified = 0;
        isRunning = isUpdating = false;
    });

    /// <summary>The layout on and around a rectangle is worked out anew before the next drawing.</summary>
    public static void Mark(UiRect rect)
    {
        if (isRunning || rect.IsLayoutMarked || !rect.SceneObject.ActiveInScene) return;
        rect.IsLayoutMarked = true;
        marked.Add(rect);
    }

    /// <summary>Works out all layouts on a rectangle and below it at once.</summary>
    public static void RebuildNow(UiRect rect)
    {
        var wasRunning = isRunning;
        isRunning = true;
        try
        {
            Arrange(rect, 0);
            Arrange(rect, 1);
        }
        catch (Exception error)
        {
            // A widget of the game measures itself wrongly.
            EngineLog.Error(error, rect);
        }
        isRunning = wasRunning;
        if (!wasRunning) NotifyResized();
    }

    /// <summary>What the widgets on a rectangle want along an axis; nothing wanted is 0.</summary>
    public static LayoutSize Measure(UiRect rect, int axis)
    {
        var size = new LayoutSize(0, 0, 0);
        var own = LayoutSize.None;
        var components = rect.SceneObject.Components;
        for (var i = 1; i < components.Count; i++)
        {
            if (components[i] is not ILayoutSize source || !components[i].Enabled) continue;
            var wanted = source.Measure(axis);
            if (source is LayoutElement) own = wanted;
            else size = new(MathF.Max(size.Min, wanted.Min), MathF.Max(size.Preferred, wanted.Preferred), MathF.Max(size.Flexible, wanted.Flexible));
        }
        size = new(own.Min >= 0 ? own.Min : size.Min, own.Preferred >= 0 ? own.Preferred : size.Preferred, own.Flexible >= 0 ? own.Flexible : size.Flexible);
        return size with { Preferred = MathF.Max(size.Min, size.Preferred) };
    }

    internal static float Length(UiRect rect, int axis) => axis == 0 ? rect.Width : rect.Height;

    internal static void SetLength(UiRect rect, int axis, float length)
    {
        if (axis == 0) rect.Width = length;
        else rect.Height = length;
    }

    /// <summary>Lets a size fitter on the rectangle do its work.</summary>
    internal static void Fit(UiRect rect, int axis)
    {
        var components = rect.SceneObject.Components;
        for (var i = 1; i < components.Count; i++)
            if (components[i] is ContentSizeFitter { IsRunning: true } fitter) fitter.Fit(axis);
    }

    /// <summary>A rectangle has another size: its layout and the one around it follow, and its components hear of it.</summary>
    internal static void NoteResized(UiRect rect)
    {
        Mark(rect);
        if (rect.IsResizeNoted || !rect.SceneObject.ActiveInScene) return;
        rect.IsResizeNoted = true;
        resized.Add(rect);
    }

    internal static void Update()
    {
        // A callback that asks what lies under a pointer finds the layouts as far as they are.
        if (isUpdating) return;
        isUpdating = true;
        for (var round = 0; round < MostRounds && marked.Count + resized.Count > 0; round++)
        {
            // Marks that come while this runs belong to the next round.
            var count = marked.Count;
            for (var i = 0; i < count; i++)
            {
                var rect = marked[i];
                rect.IsLayoutMarked = false;
                if (rect.SceneObject.ActiveInScene && FindRoot(rect) is { } root) RebuildNow(root);
            }
            marked.RemoveRange(0, count);
            NotifyResized();
        }
        isUpdating = false;
    }

    /// <summary>The topmost of the layouts that hang together with a rectangle; null when there is none.</summary>
    static UiRect? FindRoot(UiRect rect)
    {
        var root = IsControlled(rect) ? rect : null;
        for (var above = rect.Parent as UiRect; above != null && IsControlled(above); above = above.Parent as UiRect) root = above;
        return root;
    }

    static bool IsControlled(UiRect rect)
    {
        var components = rect.SceneObject.Components;
        for (var i = 1; i < components.Count; i++)
            if (components[i] is LayoutGroup or ContentSizeFitter && components[i].IsRunning) return true;
        return false;
    }

    static void Arrange(UiRect rect, int axis)
    {
        // The size of its own first, since the children are placed in it.
        Fit(rect, axis);
        var components = rect.SceneObject.Components;
        for (var i = 1; i < components.Count; i++)
            if (components[i] is LayoutGroup { IsRunning: true } group) group.Arrange(axis);
        var children = rect.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is UiRect { SceneObject.ActiveInScene: true } child) Arrange(child, axis);
    }

    static void NotifyResized()
    {
        while (notified < resized.Count)
        {
            var rect = resized[notified++];
            rect.IsResizeNoted = false;
            Listeners.Tell(rect.SceneObject, ECallbacks.LayoutChanged, rect, static (component, _) => component.OnLayoutChanged());
        }
        resized.Clear();
        notified = 0;
    }
}
