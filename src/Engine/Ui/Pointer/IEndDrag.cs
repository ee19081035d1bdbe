namespace Tavrin.Engine;

/// <summary>The dragging pointer is let go, after up and click.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}
