namespace Tavrin.Engine;

/// <summary>A press and release on the same listener.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
