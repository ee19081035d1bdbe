using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Names a kind of gun rack: on the place of one, and on the list of what it holds.</summary>
public sealed class GoodsGroupLayoutSetting : Component
{
    public GoodsGroupLayout Layout;
}
