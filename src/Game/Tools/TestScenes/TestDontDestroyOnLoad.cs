using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Its object stays when scenes change.</summary>
public sealed class TestDontDestroyOnLoad : Component
{
    protected override void OnCreated() => SceneObject.KeepAcrossScenes();
}
