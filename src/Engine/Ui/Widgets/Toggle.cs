/*
 * Holds an on/off state that a click flips while the control is usable. A real change updates the
 * mark, then lets the group turn its other toggles off, then tells the listeners. The toggle joins
 * its group when enabled and leaves it when disabled.
 */
namespace Tavrin.Engine;

/// <summary>A switch. In a group, one of them is on.</summary>
public class Toggle : Control, IPointerClick
{
    [Saved]
    public bool IsOn
    {
        get;
        set
        {
            if (field == value || (!value && Group.IsAlive() && !Group.MayTurnOff(this))) return;
            // Stored before TurnOffOthers runs: without AllowsNone, the old toggle may go off only
            // because this one already counts as on.
            field = value;
            ShowMark();
            if (value && Group.IsAlive()) Group.TurnOffOthers(this);
            Changed.Invoke(value);
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    [Saved] public Graphic? Mark { get; set { field = value; ShowMark(); } }

    [Saved]
    public ToggleGroup? Group
    {
        get;
        set
        {
            if (field == value) return;
            field?.Remove(this);
            field = value;
            if (IsRunning) value?.Add(this);
        }
    }

    public Signal<bool> Changed { get; } = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsUsable) IsOn = !IsOn;
    }

    protected internal override void ForgetListeners() => Changed.Clear();

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark();
        Group?.Add(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Group?.Remove(this);
    }

    void ShowMark()
    {
        if (Mark.IsAlive()) Mark.Enabled = IsOn;
    }
}
