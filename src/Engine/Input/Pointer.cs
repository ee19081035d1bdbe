using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A finger, or the mouse with the id −1. Pixels from the bottom left.</summary>
public struct Pointer
{
    public const int Mouse = -1;

    public int Id;
    public Vector2 Position;
    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta;
    public bool IsDown;
    public bool WasPressed;
    public bool WasReleased;
}
