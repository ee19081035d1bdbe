using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Sends its object back to the pool after a while.</summary>
public sealed class DelayRecycle : Component
{
    /// <param name="delay">Milliseconds.</param>
    /// <param name="url">The template of the object.</param>
    public void Recycle(int delay, string url)
    {
        PoolHelper.RecylePrefabToPoolWithTime(url, SceneObject, delay);
        Destroy();
    }
}
