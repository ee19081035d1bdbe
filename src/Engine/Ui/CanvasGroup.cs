namespace Tavrin.Engine;

/// <summary>Fades, switches off or hides from pointers everything on its object and below it.</summary>
public sealed class CanvasGroup : Component
{
    [Saved]
    public float Alpha
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Canvases.MarkChanged();
        }
    } = 1;

    /// <summary>Off, the controls below it don't react and look it.</summary>
    [Saved]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsRunning) ShowStates();
        }
    } = true;

    /// <summary>Off, pointers pass through everything below it.</summary>
    [Saved]
    public bool TakesHits { get; set { field = value; Canvases.MarkChanged(); } } = true;

    protected internal override void OnEnabled()
    {
        Canvases.MarkChanged();
        if (!Interactable) ShowStates();
    }

    protected internal override void OnDisabled()
    {
        Canvases.MarkChanged();
        if (!Interactable) ShowStates();
    }

    void ShowStates()
    {
        foreach (var control in SceneObject.GetAllInChildren<Control>()) control.ShowState();
    }
}
