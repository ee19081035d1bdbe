namespace Tavrin.Items;

/// <summary>How a piece of clothing that is replaced is named.</summary>
public enum ClothesAbandonType
{
    None = 0,
    ItemID = 1,
    NetID = 2,
}
