using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Passes the pointer events of a widget to handlers that can be set from outside.</summary>
public sealed class UIEventListener : Component, IDrag
{
    public CallBack<PointerEvent>? onDrag;

    /// <summary>The object's listener, added when it has none.</summary>
    public static UIEventListener Get(SceneObject obj) => obj.GetOrAdd<UIEventListener>();

    public void OnDrag(PointerEvent e) => onDrag?.Invoke(e);
}
