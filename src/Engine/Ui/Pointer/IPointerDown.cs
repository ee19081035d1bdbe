namespace Tavrin.Engine;

/// <summary>A pointer goes down on the widget.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
