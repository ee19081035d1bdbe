using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What one pointer is doing with the UI: whom it is over, whom it pressed, whom it drags.</summary>
sealed class PointerState(int id)
{
    SceneObject? hovered, upListener, clickListener, dragListener;
    bool isPressed, mayClick;

    public PointerEvent Event { get; } = new() { PointerId = id };

    /// <summary>A finger that was lifted.</summary>
    public bool IsGone { get; private set; }

    public void Update(in Pointer pointer)
    {
        var moved = pointer.Position - Event.Position;
        Event.Position = pointer.Position;
        Event.Target = Canvases.Hit(pointer.Position, out var camera)?.SceneObject;
        Event.Camera = camera;
        Hover(Event.Target);

        if (isPressed && moved != Vector2.Zero) Move(moved);
        if (pointer.WasReleased) Release();
        if (pointer.WasPressed) Press();
        // Down and up again within one frame.
        if (pointer.WasReleased && !pointer.IsDown) Release();
        if (id == Pointer.Mouse && Input.Scroll != 0) Scroll();
    }

    /// <summary>Lets go of everything without a click.</summary>
    public void Cancel()
    {
        mayClick = false;
        Event.Target = null;
        Release();
        Hover(null);
    }

    void Hover(SceneObject? target)
    {
        var now = Pointers.FindListener<IPointerEnter>(target) ?? Pointers.FindListener<IPointerExit>(target);
        if (now == hovered) return;
        Pointers.Send<IPointerExit>(hovered, Event, static (l, e) => l.OnPointerExit(e));
        hovered = now;
        Pointers.Send<IPointerEnter>(hovered, Event, static (l, e) => l.OnPointerEnter(e));
    }

    void Press()
    {
        var target = Event.Target;
        if (LastClick.MeantOther(Event.Position, target)) return;
        isPressed = mayClick = true;
        IsGone = false;
        Event.IsDragging = false;
        Event.Pressed = target;
        Event.PressPosition = Event.Position;
        Event.Delta = Vector2.Zero;
        upListener = Pointers.FindListener<IPointerUp>(target);
        clickListener = Pointers.FindListener<IPointerClick>(target);
        dragListener = Pointers.FindListener<IDrag>(target) ?? Pointers.FindListener<IBeginDrag>(target) ?? Pointers.FindListener<IEndDrag>(target);
        InputField.OnPressed(target);
        Pointers.Send<IPointerDown>(Pointers.FindListener<IPointerDown>(target), Event, static (l, e) => l.OnPointerDown(e));
    }

    void Move(Vector2 moved)
    {
        if (!dragListener.IsAlive()) return;
        Event.Delta = moved;
        if (!Event.IsDragging)
        {
            if (Vector2.Distance(Event.Position, Event.PressPosition) < Pointers.DragDistance) return;
            Event.IsDragging = true;
            // A list that scrolls takes its rows' clicks; whoever drags itself can still be clicked.
            if (clickListener != null && dragListener != clickListener && clickListener.Transform.IsBelow(dragListener.Transform)) mayClick = false;
            Pointers.Send<IBeginDrag>(dragListener, Event, static (l, e) => l.OnBeginDrag(e));
        }
        Pointers.Send<IDrag>(dragListener, Event, static (l, e) => l.OnDrag(e));
    }

    void Release()
    {
        if (id != Pointer.Mouse) IsGone = true;
        if (!isPressed) return;
        isPressed = false;
        // A control that was hidden meanwhile would else believe that it is held for ever.
        Pointers.Send<IPointerUp>(upListener, Event, static (l, e) => l.OnPointerUp(e), hiddenToo: true);
        if (mayClick && clickListener != null && Pointers.FindListener<IPointerClick>(Event.Target) == clickListener)
        {
            LastClick.Remember(Event.Position, clickListener);
            Pointers.Send<IPointerClick>(clickListener, Event, static (l, e) => l.OnPointerClick(e));
        }
        if (Event.IsDragging) Pointers.Send<IEndDrag>(dragListener, Event, static (l, e) => l.OnEndDrag(e));
        Event.IsDragging = false;
        Event.Pressed = null;
        Event.Delta = Vector2.Zero;
        upListener = clickListener = dragListener = null;
        if (IsGone)
        {
            Event.Target = null;
            Hover(null);
        }
    }

    void Scroll()
    {
        Event.Scroll = Input.Scroll;
        Pointers.Send<IScroll>(Pointers.FindListener<IScroll>(Event.Target), Event, static (l, e) => l.OnScroll(e));
        Event.Scroll = 0;
    }
}
