using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>What both sticks share: they follow one finger with a knob, in pixels of the screen.</summary>
public abstract class JoystickBase : Component, IPointerDown, IDrag, IPointerUp
{
    const int NoFinger = int.MinValue;

    /// <summary>The knob.</summary>
    public Transform handle = null!;
    /// <summary>The pad.</summary>
    public Transform backGround = null!;
    /// <summary>Pixels of full deflection.</summary>
    public float deltaRadius = 180;
    /// <summary>Degrees to either side of straight up within which it runs.</summary>
    public float deltaAngle = 70;

    /// <summary>Told the direction, and whether to run.</summary>
    public Action<Vector2, bool>? onJoystickMove { get; set; }
    /// <summary>Told of the release, and whether the sprint lock holds.</summary>
    public Action<bool>? onJoystickUp { get; set; }

    protected Vector2 pointerDownPos, pointerRealPos;
    float maxRadius;
    int fingerId = NoFinger;

    /// <summary>A finger went down on it.</summary>
    public bool isDown { get; protected set; }
    /// <summary>That finger has dragged.</summary>
    public bool isPress { get; private set; }
    public virtual bool IsSprint { get; protected set; }
    /// <summary>It runs on by itself.</summary>
    public virtual bool IsLocked => IsSprint;

    protected Vector2 Offset => pointerRealPos - pointerDownPos;
    /// <summary>Units that the knob moves for a pixel.</summary>
    protected virtual float KnobRate => 1;

    public virtual void OnShow(bool show)
    {
        handle.Get<Image>()?.Enabled = show;
        backGround.Get<Image>()?.Enabled = show;
    }

    public virtual void Reset()
    {
        handle.LocalPosition = Vector3.Zero;
        fingerId = NoFinger;
        isDown = isPress = false;
    }

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        if (e.PointerId < Pointer.Mouse || fingerId != NoFinger) return;
        isDown = true;
        fingerId = e.PointerId;
        pointerDownPos = pointerRealPos = e.Position;
        OnTouched(e.Position);
    }

    void IDrag.OnDrag(PointerEvent e)
    {
        if (e.PointerId != fingerId) return;
        isPress = true;
        pointerRealPos = e.Position;
        var knob = Offset * KnobRate;
        if (knob.Length() > maxRadius) knob *= maxRadius / knob.Length();
        handle.LocalPosition = new(knob, 0);
    }

    void IPointerUp.OnPointerUp(PointerEvent e)
    {
        if (e.PointerId != fingerId) return;
        Reset();
        onJoystickUp?.Invoke(IsLocked);
    }

    protected virtual void OnTouched(Vector2 position) { }

    protected override void OnCreated() => maxRadius = ((UiRect)backGround).Width / 2;

    /// <summary>A hidden stick hears no release, so it reports one itself.</summary>
    protected override void OnDisabled()
    {
        var wasHeld = fingerId != NoFinger;
        Reset();
        if (wasHeld) onJoystickUp?.Invoke(IsLocked);
    }
}
