namespace Tavrin.Items;

/// <summary>A weapon of any kind.</summary>
public class CharEqpItemGun : CharEqpItemBase
{
    /// <summary>Rounds in the magazine.</summary>
    public int Bullet;
    public BagNoWeaponType MainWeaponPos;

    /// <summary>The weapon's place among the four weapons of its player.</summary>
    public int WeaponIndex;

    /// <summary>The weapon is in hand.</summary>
    public bool isActive;
}
