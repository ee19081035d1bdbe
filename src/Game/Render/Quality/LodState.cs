namespace Tavrin.Render;

/// <summary>What the levels of detail are fitted to.</summary>
public enum LodState
{
    Parachute = 0,
    OnGround = 1,
    None = 2,
}
