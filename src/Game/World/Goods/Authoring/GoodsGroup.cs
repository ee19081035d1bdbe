using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>One goods point of a <see cref="GoodsGroupBehavior"/>.</summary>
public sealed class GoodsGroup : Component
{
    public SceneObject? groupLayout;
    public string GoodsLayoutPath = "";
    public List<GoodsPreview> goodsPreviews = [];

    public void SetLayout(string path) => GoodsLayoutPath = path;

    /// <summary>For a tool to call after <see cref="SetLayout"/>. A point shows nothing of its layout, so nothing changes.</summary>
    public void UpdateLayout() { }
}
