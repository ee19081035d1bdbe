namespace Tavrin.Items;

/// <summary>A piece of clothing picked up in the battle.</summary>
public sealed class ClothesItemData
{
    public uint NetId;
    public int ConfigId;
}
