namespace Tavrin.Engine;

/// <summary>Cuts off what its children show outside its rectangle, and takes no pointers for it there.</summary>
public sealed class RectMask : Component
{
    protected internal override void OnEnabled() => Canvases.MarkChanged();

    protected internal override void OnDisabled() => Canvases.MarkChanged();
}
