namespace Tavrin.World;

/// <summary>How far a player has come on his way from the airship to the ground.</summary>
public enum EFlightStage
{
    BeforeJump,
    Falls,
    MayOpenWings,
    Glides,
    NearGround,
    Landed,
}
