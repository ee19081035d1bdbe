using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>How far other players are seen through a scope.</summary>
public sealed class PlayerVisbleState
{
    public ScopeType scopeType;
    public float visRange;
}
