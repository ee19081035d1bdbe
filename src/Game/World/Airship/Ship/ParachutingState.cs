namespace Tavrin.World;

/// <summary>How far the airship has come on its route.</summary>
public enum ParachutingState
{
    Ready = 0,
    Parachuting = 1,
    CanJumpPoint = 2,
    ForceJumpPoint = 3,
    Over = 4,
    None = 5,
}
