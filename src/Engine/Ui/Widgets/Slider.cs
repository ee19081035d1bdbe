using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A value between two ends, dragged or only shown. Bar and handle follow it by their anchors.</summary>
public class Slider : Control, IDrag
{
    float value;

    [Saved] public float Min { get; set { field = value; KeepValue(); } }
    [Saved] public float Max { get; set { field = value; KeepValue(); } } = 1;
    [Saved] public bool WholeNumbers { get; set { field = value; KeepValue(); } }
    [Saved] public EDirection Direction { get; set { field = value; ShowValue(); } }

    /// <summary>The part that fills up, stretched in its parent.</summary>
    [Saved] public UiRect? Bar { get; set { field = value; ShowValue(); } }
    [Saved] public UiRect? Handle { get; set { field = value; ShowValue(); } }

    /// <summary>Setting it tells the listeners, if it really changes.</summary>
    [Saved]
    public float Value
    {
        get => value;
        set
        {
            if (SetQuietly(value)) Changed.Invoke(this.value);
        }
    }

    /// <summary>The value as a part of the way from one end to the other.</summary>
    public float Part
    {
        get => Maths.InverseLerp(Min, Max, value);
        set => Value = Maths.Lerp(Min, Max, value);
    }

    public Signal<float> Changed { get; } = new();

    /// <summary>Sets the value without telling anybody; true when it changed.</summary>
    public bool SetQuietly(float to)
    {
        // A template may set the value before the ends.
        if (State.HasFlag(EComponentState.Created))
        {
            to = Math.Clamp(to, Min, MathF.Max(Min, Max));
            if (WholeNumbers) to = MathF.Round(to);
        }
        if (to == value || float.IsNaN(to)) return false;
        value = to;
        ShowValue();
        return true;
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public virtual void OnDrag(PointerEvent e) => Follow(e);

    protected internal override void ForgetListeners() => Changed.Clear();

    protected internal override void OnCreated()
    {
        base.OnCreated();
        SetQuietly(value);
        ShowValue();
    }

    /// <summary>Between other ends the same value has another place.</summary>
    void KeepValue()
    {
        Value = Value;
        ShowValue();
    }

    void Follow(PointerEvent e)
    {
        var track = (Handle?.Parent ?? Bar?.Parent) as UiRect ?? SceneObject.Rect!;
        if (!IsUsable || !track.ScreenToLocal(e.Position, out var at, e.Camera)) return;
        var part = (at - track.Area.Min) / Vector2.Max(track.Size, new Vector2(0.001f));
        Part = Direction switch
        {
            EDirection.LeftToRight => part.X,
            EDirection.RightToLeft => 1 - part.X,
            EDirection.BottomToTop => part.Y,
            _ => 1 - part.Y,
        };
    }

    void ShowValue()
    {
        var axis = Direction < EDirection.BottomToTop ? 0 : 1;
        var isReversed = Direction is EDirection.RightToLeft or EDirection.TopToBottom;
        var at = isReversed ? 1 - Part : Part;
        if (Bar.IsAlive()) SetAnchors(Bar, axis, isReversed ? at : 0, isReversed ? 1 : at);
        if (Handle.IsAlive()) SetAnchors(Handle, axis, at, at);
    }

    static void SetAnchors(UiRect rect, int axis, float min, float max)
    {
        rect.AnchorMin = axis == 0 ? rect.AnchorMin with { X = min } : rect.AnchorMin with { Y = min };
        rect.AnchorMax = axis == 0 ? rect.AnchorMax with { X = max } : rect.AnchorMax with { Y = max };
    }
}
