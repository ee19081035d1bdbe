using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>While it is disabled, no widget hears of a pointer. When it goes with its scene, they hear again.</summary>
public sealed class UiEventSystem : Component
{
    protected override void OnEnabled() => Pointers.IsEnabled = true;

    protected override void OnDisabled() => Pointers.IsEnabled = false;

    protected override void OnDestroyed() => Pointers.IsEnabled = true;
}
