using Tavrin.Config;

namespace Tavrin.Items;

/// <summary>One row of a list on the screens: an entry of the bag, a worn piece, or goods nearby.</summary>
public sealed class BagInfo
{
    public int itemID;
    public uint netID;
    /// <summary>−1 marks an entry that the bag's list hides.</summary>
    public int itemNum;
    public string itemName = "";
    public bool isSelectBoo;
    public int priority;
    public int nonCombanPriority;
    public ItemType itemType;
    /// <summary>The slot that the row stands for; <c>None</c> for what is not worn.</summary>
    public CharEqpItemType EqpItemType;

    public void Reset()
    {
        itemID = 0;
        netID = 0;
        itemNum = 0;
        itemName = "";
        isSelectBoo = false;
        priority = 0;
        itemType = ItemType.None;
        EqpItemType = CharEqpItemType.None;
    }
}
