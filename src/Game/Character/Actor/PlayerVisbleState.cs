using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>How far other players are seen through a scope.</summary>
[Saved]
public sealed class PlayerVisbleState
{
    public ScopeType scopeType;
    public float visRange;
}
