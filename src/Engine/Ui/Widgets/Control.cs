namespace Tavrin.Engine;

/// <summary>A widget that the player uses. Its graphic darkens under the pointer and when pressed, or brightens where it is dark, and pales when off.</summary>
public abstract class Control : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    static readonly Color hoveredTint = new(0.88f, 0.88f, 0.88f);
    static readonly Color pressedTint = new(0.7f, 0.7f, 0.7f);
    static readonly Color hoveredDarkTint = new(2.2f, 2.2f, 2.2f);
    static readonly Color pressedDarkTint = new(3, 3, 3);
    static readonly Color offTint = new(0.6f, 0.6f, 0.6f, 0.5f);

    bool isHovered, isPressed;

    [Saved]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>Shows the state; null for the graphic on the same object.</summary>
    [Saved] public Graphic? Face { get; set; }

    /// <summary>Reacts to the player: itself and all groups above it are interactable.</summary>
    public bool IsUsable => IsRunning && Interactable && !IsGroupOff;

    bool IsGroupOff
    {
        get
        {
            for (var o = SceneObject; o != null; o = o.Parent)
                if (o.Get<CanvasGroup>() is { Interactable: false, Enabled: true }) return true;
            return false;
        }
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        isPressed = true;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        isPressed = false;
        ShowState();
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        isHovered = true;
        ShowState();
    }

    public virtual void OnPointerExit(PointerEvent e)
    {
        isHovered = false;
        ShowState();
    }

    protected internal override void OnCreated() => Face ??= Get<Graphic>();

    protected internal override void OnEnabled() => ShowState();

    protected internal override void OnDisabled()
    {
        isHovered = isPressed = false;
        ShowState();
    }

    /// <summary>Called when the control is switched, pressed or pointed at.</summary>
    protected internal virtual void ShowState()
    {
        if (!Face.IsAlive()) return;
        var isDark = Face.Color is { R: < 0.4f, G: < 0.4f, B: < 0.4f };
        Face.Tint = !Interactable || IsGroupOff ? offTint
            : isPressed ? isDark ? pressedDarkTint : pressedTint
            : isHovered ? isDark ? hoveredDarkTint : hoveredTint
            : Color.White;
    }
}
