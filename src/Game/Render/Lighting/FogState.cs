namespace Tavrin.Render;

/// <summary>What the fog is fitted to.</summary>
public enum FogState
{
    Parachute = 0,
    OnGround = 1,
    Scopetex = 2,
    None = 3,
}
