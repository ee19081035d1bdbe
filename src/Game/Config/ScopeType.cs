namespace Tavrin.Config;

/// <summary>The kind of a scope.</summary>
public enum ScopeType
{
    None,
    Scope2x,
    Scope4x,
    Scope8x,
    ScopeRed,
    ScopeHolo,
}
