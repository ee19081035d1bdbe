using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Tells taps on the map's picture from drags. The release that ends a drag is no tap.</summary>
public sealed class MapSurface : Component, IPointerDown, IPointerUp, IBeginDrag, IDrag
{
    bool isDrag;

    /// <summary>With the pixel.</summary>
    public Signal<Vector2> Tapped { get; } = new();

    /// <summary>With the pixels moved.</summary>
    public Signal<Vector2> Dragged { get; } = new();

    public void OnPointerDown(PointerEvent e) => isDrag = false;

    public void OnBeginDrag(PointerEvent e) => isDrag = true;

    public void OnDrag(PointerEvent e) => Dragged.Invoke(e.Delta);

    public void OnPointerUp(PointerEvent e)
    {
        if (!isDrag && IsRunning) Tapped.Invoke(e.Position);
    }
}
