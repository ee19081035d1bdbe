using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>One box point of a <see cref="BoxGroupBehavior"/>.</summary>
public sealed class BoxGroup : Component
{
    public SceneObject? groupLayout;
    public string BoxLayoutPath = "";
    public List<GoodsPreview> goodsPreviews = [];

    public void SetLayout(string path) => BoxLayoutPath = path;

    /// <summary>For a tool to call after <see cref="SetLayout"/>. A point shows nothing of its layout, so nothing changes.</summary>
    public void UpdateLayout() { }
}
