namespace Tavrin.Engine;

/// <summary>The mouse wheel turns over the widget.</summary>
public interface IScroll
{
    void OnScroll(PointerEvent e);
}
