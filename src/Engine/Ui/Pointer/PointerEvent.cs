using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// What a listener learns of a pointer. There is one for each pointer, and it changes with it: whoever wants to
/// remember a value copies it.
/// </summary>
public sealed class PointerEvent
{
    /// <summary><see cref="Pointer.Mouse"/> for the mouse; fingers count from 0.</summary>
    public int PointerId { get; init; }

    /// <summary>In pixels from the bottom left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last event of a drag, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the pointer went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The camera through which the widget is seen.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>The widget under the pointer now; null when there is none.</summary>
    public SceneObject? Target { get; internal set; }

    /// <summary>The widget on which the pointer went down.</summary>
    public SceneObject? Pressed { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Turns of the mouse wheel, away from the player is positive.</summary>
    public float Scroll { get; internal set; }
}
