namespace Tavrin.Ui;

public enum CrossHairType
{
    Melee = 0,
    Gun = 1,
    /// <summary>The muzzle is against a wall.</summary>
    Barrier = 2,
    Aim = 3,
}
