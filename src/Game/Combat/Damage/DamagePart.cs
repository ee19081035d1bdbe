namespace Tavrin.Combat;

/// <summary>The part that a hit struck.</summary>
public enum DamagePart
{
    Body = 0,
    Head = 1,
    Limb = 2,
    Box = 3,
    OilDrum = 4,
    BombDragon = 5,
}
