using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A key that holds a control down.</summary>
sealed class HeldKey(int number)
{
    const float WheelRadiusPixels = 100;

    double pressTime;

    public KeyPointer Pointer { get; } = new(number);

    public bool IsHolding => Pointer.Held != null;

    /// <summary>The game has had a frame and a fixed step to notice the press, however short it was.</summary>
    bool WasNoticed => Time.Now - pressTime >= Time.FixedDelta;

    public bool Press(SceneObject? control)
    {
        pressTime = Time.Now;
        return Pointer.Press(control);
    }

    public void ReleaseUnless(bool isStillDown, bool clicks = true)
    {
        if (!isStillDown && WasNoticed) Pointer.Release(clicks);
    }

    /// <summary>Moves within a wheel about the control. It keeps half a pixel off the axes, on which a wheel selects nothing.</summary>
    public void DragInWheel(Vector2 counts)
    {
        var offset = Pointer.Offset + counts;
        if (offset.Length() > WheelRadiusPixels) offset *= WheelRadiusPixels / offset.Length();
        Pointer.Drag(new Vector2(OffAxis(offset.X), OffAxis(offset.Y)) - Pointer.Offset);

        static float OffAxis(float pixels) => MathF.CopySign(MathF.Max(MathF.Abs(pixels), 0.5f), pixels);
    }
}
