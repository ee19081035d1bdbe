using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>One entry of a player's bag.</summary>
public class CharItemBase
{
    /// <summary>The item's own object, which lives on, hidden, while the item is carried.</summary>
    public uint NetID;
    public uint OwnerNetID;
    public int ItemID;
    public ItemType IType;

    /// <summary>−1 marks ammunition that never runs out.</summary>
    public int Count = 1;
}
