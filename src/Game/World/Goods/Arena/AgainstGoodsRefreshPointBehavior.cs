using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks a place where a high-end weapon or item appears again and again.</summary>
public sealed class AgainstGoodsRefreshPointBehavior : Component
{
    public AgainstRefreshPointType AgainstRefreshPointType;
}
