using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A marker that shows the model of some goods in its own place.</summary>
public sealed class GoodsPreview : Component
{
    public SceneObject? GoodsModelObj;

    /// <summary>Takes the model away, and shows the marker again. The component stays.</summary>
    public new void Destroy()
    {
        if (!GoodsModelObj.IsAlive()) return;
        Get<Renderer>()?.Enabled = true;
        GoodsModelObj.DestroyNow();
    }
}
