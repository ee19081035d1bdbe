namespace Tavrin.Engine;

/// <summary>A pressed pointer has moved by 10 pixels.</summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
