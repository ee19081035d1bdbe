using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>An item's model, and how many of it lie on the whole map.</summary>
[Saved]
public sealed class GoodsPreloadSetting
{
    public int configId;
    public string url = "";
    public int count;
}
