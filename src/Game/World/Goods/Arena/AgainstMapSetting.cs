using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Tells which arena a setting of goods belongs to.</summary>
public sealed class AgainstMapSetting : Component
{
    public int MapId;
}
