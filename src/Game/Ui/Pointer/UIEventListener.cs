using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>
/// Passes the pointer events of a widget to callbacks that can be set from outside. It takes all of them, also those
/// without a callback.
/// </summary>
public sealed class UIEventListener : Component, IPointerClick, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag
{
    public VoidDelegate? onClick, onDown, onUp;
    public VectorDelegate? onBeginDrag, onDrag, onEndDrag;
    /// <summary>For every click that follows soon on the one that began the count. It comes after its <see cref="onClick"/>.</summary>
    public VoidDelegate? onDoubleClick;

    public float firstClickTime, secondClickTime;
    /// <summary>Seconds within which a second click makes a double one.</summary>
    public float interval = 0.25f;

    /// <summary>The object's listener, added when it has none.</summary>
    public static UIEventListener Get(SceneObject go) => go.GetOrAdd<UIEventListener>();

    public void OnPointerClick(PointerEvent e)
    {
        onClick?.Invoke(SceneObject);
        secondClickTime = (float)Time.Real;
        if (firstClickTime > 0 && secondClickTime - firstClickTime < interval) onDoubleClick?.Invoke(SceneObject);
        else firstClickTime = secondClickTime;
    }

    public void OnPointerDown(PointerEvent e) => onDown?.Invoke(SceneObject);

    public void OnPointerUp(PointerEvent e) => onUp?.Invoke(SceneObject);

    public void OnBeginDrag(PointerEvent e) => onBeginDrag?.Invoke(e);

    public void OnDrag(PointerEvent e) => onDrag?.Invoke(e);

    public void OnEndDrag(PointerEvent e) => onEndDrag?.Invoke(e);

    protected override void ForgetListeners()
    {
        onClick = onDown = onUp = onDoubleClick = null;
        onBeginDrag = onDrag = onEndDrag = null;
    }
}
