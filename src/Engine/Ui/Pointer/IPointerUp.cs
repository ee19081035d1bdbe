namespace Tavrin.Engine;

/// <summary>The pointer that went down on the widget is let go, wherever that is.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
