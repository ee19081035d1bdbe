using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Brings the pointers to the widgets. A pointer meets the topmost widget under it; the event goes to that widget
/// or its nearest parent that listens for this kind of event, and there to every component that does.
/// </summary>
public static class Pointers
{
    /// <summary>Pixels that a pressed pointer moves before it drags.</summary>
    public const float DragDistance = 10;

    static readonly List<PointerState> states = [];
    static readonly Stack<List<Component>> spareLists = new();

    static Pointers() => Statics.OnReset(() =>
    {
        states.Clear();
        IsEnabled = true;
    });

    /// <summary>Off, no widget hears of any pointer, and what was pressed is let go without a click.</summary>
    public static bool IsEnabled { get; set; } = true;

    /// <summary>The topmost widget under a pixel that takes hits.</summary>
    public static SceneObject? Hit(Vector2 screen) => Canvases.Hit(screen, out _)?.SceneObject;

    /// <summary>How many pointers hold a control down. One that is just being lifted still counts.</summary>
    public static int CountOn(SceneObject control) =>
        states.Count(state => state.Event.Pressed is var pressed && pressed.IsAlive() && pressed.Transform.IsBelow(control.Transform));

    /// <summary>Once a frame, after input was read.</summary>
    internal static void Update()
    {
        InputField.WasTyping = InputField.Focused != null;
        var pointers = Input.Pointers;
        for (var i = 0; i < pointers.Count; i++)
        {
            var pointer = pointers[i];
            // A captured mouse turns the view and points at nothing.
            if (!IsEnabled || (pointer.Id == Pointer.Mouse && Input.IsMouseCaptured)) Find(pointer.Id)?.Cancel();
            else (Find(pointer.Id) ?? New(pointer)).Update(pointer);
        }
        for (var i = states.Count - 1; i >= 0; i--)
            if (states[i].IsGone) states.RemoveAt(i);
    }

    /// <summary>The object that gets an event that meets <paramref name="met"/>.</summary>
    internal static SceneObject? FindListener<T>(SceneObject? met) where T : class
    {
        for (var o = met.IsAlive() ? met : null; o != null; o = o.Parent)
        {
            var components = o.Components;
            for (var i = 1; i < components.Count; i++)
                if (components[i] is T && components[i].IsRunning) return o;
        }
        return null;
    }

    /// <summary>Calls every component of the object that listens.</summary>
    /// <param name="hiddenToo">Also when the object has been hidden.</param>
    internal static void Send<T>(SceneObject? listener, PointerEvent e, Action<T, PointerEvent> call, bool hiddenToo = false) where T : class
    {
        if (!listener.IsAlive()) return;
        // Listeners may add and remove components.
        var called = spareLists.TryPop(out var spare) ? spare : [];
        var components = listener.Components;
        for (var i = 1; i < components.Count; i++)
            if (components[i] is T && (hiddenToo ? components[i].Enabled : components[i].IsRunning)) called.Add(components[i]);
        foreach (var component in called)
        {
            try
            {
                if (component.IsAlive()) call((T)(object)component, e);
            }
            catch (Exception error)
            {
                EngineLog.Error(error, component);
            }
        }
        called.Clear();
        spareLists.Push(called);
    }

    static PointerState? Find(int id)
    {
        foreach (var state in states)
            if (state.Event.PointerId == id) return state;
        return null;
    }

    static PointerState New(Pointer pointer)
    {
        var state = new PointerState(pointer.Id);
        states.Add(state);
        return state;
    }
}
