namespace Tavrin.Engine;

/// <summary>A pointer comes onto the widget.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
