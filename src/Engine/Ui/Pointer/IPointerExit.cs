namespace Tavrin.Engine;

/// <summary>The pointer that came onto the widget leaves it.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
