/*
 * Adds delegates to the scroll view's drag handling and content movement. Each override calls the
 * base and its own delegate, and ForgetListeners drops all the delegates together.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A scroll view that tells the scripts of its drags and of where its content goes.</summary>
public sealed class DragEventScrollerRect : ScrollView
{
    public VectorDelegate? OnDragEvent, OnEndDragEvent, OnBeginDragEvent;
    public Action<Vector2>? SetPosition;

    public override void OnBeginDrag(PointerEvent e)
    {
        // Listeners hear of the beginning before the base view reacts, but of drags and the end
        // only afterwards.
        OnBeginDragEvent?.Invoke(e);
        base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        base.OnDrag(e);
        OnDragEvent?.Invoke(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        OnEndDragEvent?.Invoke(e);
    }

    protected override void ForgetListeners()
    {
        base.ForgetListeners();
        OnDragEvent = OnEndDragEvent = OnBeginDragEvent = null;
        SetPosition = null;
    }

    protected override void SetContentPosition(Vector2 position)
    {
        // An unchanged position stops here, so SetPosition reports only real moves.
        if (!Content.IsAlive() || Content.AnchoredPosition == position) return;
        base.SetContentPosition(position);
        SetPosition?.Invoke(position);
    }
}
