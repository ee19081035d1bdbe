namespace Tavrin.Engine;

/// <summary>The dragging pointer moved.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
