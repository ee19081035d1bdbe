using Tavrin.Engine;

namespace Tavrin.Config;

/// <summary>Keeps a model that a scene names.</summary>
public sealed class ConfigModelDisplay : Component
{
    public SceneObject? modelObj;
}
