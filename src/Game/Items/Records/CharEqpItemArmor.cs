namespace Tavrin.Items;

/// <summary>A helmet, armour, bag or special item.</summary>
public class CharEqpItemArmor : CharEqpItemBase
{
    /// <summary>−1 marks a piece that never wears out.</summary>
    public float Durability;
}
