namespace Tavrin.Engine;

/// <summary>Children in a row or a column.</summary>
public abstract class LinearLayout : LayoutGroup
{
    readonly int along;

    protected LinearLayout(int along) => this.along = along;

    [Saved] public float Spacing { get; set { field = value; Mark(); } }

    /// <summary>Children get the width that they want; off, they keep their own.</summary>
    [Saved] public bool ControlsWidth { get; set { field = value; Mark(); } }
    /// <summary>Children get the height that they want; off, they keep their own.</summary>
    [Saved] public bool ControlsHeight { get; set { field = value; Mark(); } }
    /// <summary>Room that is left over is shared among the children.</summary>
    [Saved] public bool ExpandsWidth { get; set { field = value; Mark(); } }
    /// <summary>Room that is left over is shared among the children.</summary>
    [Saved] public bool ExpandsHeight { get; set { field = value; Mark(); } }

    public override LayoutSize Measure(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        var items = GetItems();
        foreach (var item in items)
        {
            var size = MeasureItem(item, axis);
            if (axis == along)
            {
                min += size.Min;
                preferred += size.Preferred;
                flexible += size.Flexible;
            }
            else
            {
                min = MathF.Max(min, size.Min);
                preferred = MathF.Max(preferred, size.Preferred);
                flexible = MathF.Max(flexible, size.Flexible);
            }
        }
        var around = PaddingAlong(axis) + (axis == along ? Spacing * Math.Max(0, items.Count - 1) : 0);
        return new(min + around, preferred + around, flexible);
    }

    protected internal override void Arrange(int axis)
    {
        var wanted = Measure(axis);
        var items = GetItems();
        var length = Layouts.Length(Rect, axis);
        var controls = axis == 0 ? ControlsWidth : ControlsHeight;
        var start = axis == 0 ? PaddingLeft : PaddingTop;
        var part = axis == 0 ? Align.Part().X : 1 - Align.Part().Y;
        var inner = length - PaddingAlong(axis);

        if (axis != along)
        {
            foreach (var item in items)
            {
                var size = MeasureItem(item, axis);
                var given = size.Flexible > 0 ? MathF.Max(size.Min, inner) : Math.Clamp(inner, size.Min, MathF.Max(size.Min, size.Preferred));
                if (controls) Layouts.SetLength(item, axis, given);
                Put(item, axis, start + (inner - (controls ? given : Layouts.Length(item, axis))) * part);
            }
            return;
        }

        // Between the least and the wanted length all grow alike; what is left then goes to the flexible ones.
        var room = length - wanted.Preferred;
        var growth = wanted.Preferred > wanted.Min ? Maths.Clamp01((length - wanted.Min) / (wanted.Preferred - wanted.Min)) : 1;
        var share = room > 0 && wanted.Flexible > 0 ? room / wanted.Flexible : 0;
        var at = start + (share == 0 ? room * part : 0);
        foreach (var item in items)
        {
            var size = MeasureItem(item, axis);
            var given = size.Min + (size.Preferred - size.Min) * growth + size.Flexible * share;
            if (controls) Layouts.SetLength(item, axis, given);
            Put(item, axis, controls ? at : at + (given - Layouts.Length(item, axis)) * part);
            at += given + Spacing;
        }
    }

    LayoutSize MeasureItem(UiRect item, int axis)
    {
        var controls = axis == 0 ? ControlsWidth : ControlsHeight;
        var expands = axis == 0 ? ExpandsWidth : ExpandsHeight;
        if (!controls)
        {
            Layouts.Fit(item, axis);
            var own = Layouts.Length(item, axis);
            return new(own, own, expands ? 1 : 0);
        }
        var size = Layouts.Measure(item, axis);
        return expands ? size with { Flexible = MathF.Max(1, size.Flexible) } : size;
    }
}
