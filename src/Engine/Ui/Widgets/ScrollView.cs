using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Moves a content larger than its view with the pointer. The content runs on when it is let go, and comes back
/// when it was pulled past its ends.
/// </summary>
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    Vector2 velocity, dragStart, contentStart;
    /// <summary>Of the content: when the listeners heard of it last, and at the end of the last frame.</summary>
    Vector2 toldPosition, framePosition;
    bool isDragging;
    /// <summary>The pointer that drags; others are left out of it.</summary>
    int dragger;

    [Saved] public UiRect? Content { get; set; }
    /// <summary>What the content is seen through; null for the own rectangle.</summary>
    [Saved] public UiRect? Viewport { get; set; }
    [Saved] public bool Horizontal { get; set; } = true;
    [Saved] public bool Vertical { get; set; } = true;
    /// <summary>The content can be pulled past its ends and springs back.</summary>
    [Saved] public bool Overscrolls { get; set; } = true;
    /// <summary>The content runs on when it is let go.</summary>
    [Saved] public bool HasInertia { get; set; } = true;
    /// <summary>Canvas units for a turn of the mouse wheel.</summary>
    [Saved] public float WheelStep { get; set; } = 120;

    /// <summary>Told the place of the content, from (0, 0) at the lower left end to (1, 1), whenever it moved.</summary>
    public Signal<Vector2> Changed { get; } = new();

    public Vector2 Velocity
    {
        get => velocity;
        set => velocity = value;
    }

    /// <summary>The place of the view over the content, from (0, 0) at the lower left end to (1, 1).</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (!Content.IsAlive()) return Vector2.Zero;
            var (view, content) = (View.Area, ContentArea);
            return new(Part(view.X, content.X, content.Width - view.Width), Part(view.Y, content.Y, content.Height - view.Height));

            static float Part(float view, float content, float room) => room <= 0.01f ? 0 : Maths.Clamp01((view - content) / room);
        }
        set
        {
            if (!Content.IsAlive()) return;
            var (view, content) = (View.Area, ContentArea);
            var wanted = view.Min - Vector2.Max(content.Size - view.Size, Vector2.Zero) * value;
            SetContentPosition(Content.AnchoredPosition + wanted - content.Min);
        }
    }

    protected UiRect View => Viewport.IsAlive() ? Viewport : SceneObject.Rect!;

    public void StopMovement() => velocity = Vector2.Zero;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (isDragging || !Content.IsAlive() || !View.ScreenToLocal(e.Position, out dragStart, e.Camera)) return;
        (isDragging, dragger) = (true, e.PointerId);
        velocity = Vector2.Zero;
        contentStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragging || e.PointerId != dragger || !Content.IsAlive() || !View.ScreenToLocal(e.Position, out var at, e.Camera)) return;
        var wanted = Free(contentStart + at - dragStart, Content.AnchoredPosition);
        var past = PastEnd(wanted - Content.AnchoredPosition);
        // Past its end the content follows ever more slowly.
        wanted -= Overscrolls ? new Vector2(Resist(past.X, View.Width), Resist(past.Y, View.Height)) : past;
        SetContentPosition(wanted);

        static float Resist(float past, float size) => past - MathF.Sign(past) * (1 - 1 / (MathF.Abs(past) * 0.55f / MathF.Max(size, 1) + 1)) * size;
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (e.PointerId == dragger) isDragging = false;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        if (!Content.IsAlive()) return;
        velocity = Vector2.Zero;
        var way = Vertical ? new Vector2(0, -e.Scroll * WheelStep) : new Vector2(e.Scroll * WheelStep, 0);
        var wanted = Free(Content.AnchoredPosition + way, Content.AnchoredPosition);
        SetContentPosition(wanted - PastEnd(wanted - Content.AnchoredPosition));
    }

    /// <summary>Every movement of the content goes through here.</summary>
    protected virtual void SetContentPosition(Vector2 position)
    {
        if (!Content.IsAlive() || Content.AnchoredPosition == position) return;
        Content.AnchoredPosition = position;
        NoteMove();
    }

    protected internal override void ForgetListeners() => Changed.Clear();

    protected internal override void OnStart() => toldPosition = Content.IsAlive() ? Content.AnchoredPosition : default;

    protected internal override void OnDisabled()
    {
        isDragging = false;
        velocity = Vector2.Zero;
    }

    protected internal override void OnLateFrame()
    {
        if (!Content.IsAlive()) return;
        var delta = Time.RealDelta;
        if (isDragging)
        {
            if (HasInertia && delta > 0)
            {
                var now = (Content.AnchoredPosition - framePosition) / delta;
                velocity = Vector2.Lerp(velocity, now, MathF.Min(1, delta * 10));
            }
        }
        else
        {
            RunOn(delta);
        }
        framePosition = Content.AnchoredPosition;
        // Code and layouts move the content too.
        if (Content.AnchoredPosition != toldPosition) NoteMove();
    }

    void RunOn(float delta)
    {
        const float slowing = 0.135f, springTime = 0.1f;
        var past = PastEnd(Vector2.Zero);
        if (past == Vector2.Zero && velocity == Vector2.Zero) return;
        var at = Content!.AnchoredPosition;
        at.X = Along(at.X, past.X, ref velocity.X);
        at.Y = Along(at.Y, past.Y, ref velocity.Y);
        if (!Overscrolls)
        {
            past = PastEnd(at - Content.AnchoredPosition);
            at -= past;
            if (past.X != 0) velocity.X = 0;
            if (past.Y != 0) velocity.Y = 0;
        }
        SetContentPosition(at);

        float Along(float from, float past, ref float speed)
        {
            if (past != 0 && Overscrolls)
            {
                var to = Maths.SmoothDamp(from, from - past, ref speed, springTime, delta);
                if (MathF.Abs(speed) >= 1 || MathF.Abs(to - from + past) >= 0.1f) return to;
                speed = 0;
                return from - past;
            }
            if (!HasInertia) speed = 0;
            speed *= MathF.Pow(slowing, delta);
            if (MathF.Abs(speed) < 1) speed = 0;
            return from + speed * delta;
        }
    }

    void NoteMove()
    {
        toldPosition = Content!.AnchoredPosition;
        Changed.Invoke(NormalizedPosition);
    }

    /// <summary>Keeps the axes that don't scroll where they are.</summary>
    Vector2 Free(Vector2 wanted, Vector2 now) => new(Horizontal ? wanted.X : now.X, Vertical ? wanted.Y : now.Y);

    /// <summary>How far the content would lie past its ends after another movement; a short one stays where its pivot puts it.</summary>
    Vector2 PastEnd(Vector2 movement)
    {
        var (view, content) = (View.Area, ContentArea);
        content = new Rect(content.Min + movement, content.Size);
        var resting = view.Min + (view.Size - content.Size) * Content!.Pivot;
        var past = Vector2.Zero;
        if (Horizontal)
        {
            if (content.Width <= view.Width) past.X = content.X - resting.X;
            else if (content.X > view.X) past.X = content.X - view.X;
            else if (content.Max.X < view.Max.X) past.X = content.Max.X - view.Max.X;
        }
        if (Vertical)
        {
            if (content.Height <= view.Height) past.Y = content.Y - resting.Y;
            else if (content.Max.Y < view.Max.Y) past.Y = content.Max.Y - view.Max.Y;
            else if (content.Y > view.Y) past.Y = content.Y - view.Y;
        }
        return new(MathF.Abs(past.X) < 0.01f ? 0 : past.X, MathF.Abs(past.Y) < 0.01f ? 0 : past.Y);
    }

    /// <summary>The content's rectangle in the space of the view.</summary>
    Rect ContentArea
    {
        get
        {
            var min = View.InverseTransformPoint(Content!.TransformPoint(new(Content.Area.Min, 0))).AsVector2();
            var max = View.InverseTransformPoint(Content.TransformPoint(new(Content.Area.Max, 0))).AsVector2();
            return new Rect(min, max - min);
        }
    }
}
