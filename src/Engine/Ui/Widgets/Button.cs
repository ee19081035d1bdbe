namespace Tavrin.Engine;

public class Button : Control, IPointerClick
{
    public Signal Clicked { get; } = new();

    /// <summary>As if the player had clicked it.</summary>
    public void Click()
    {
        if (IsUsable) Clicked.Invoke();
    }

    public virtual void OnPointerClick(PointerEvent e) => Click();

    protected internal override void ForgetListeners() => Clicked.Clear();
}
