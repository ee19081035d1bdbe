namespace Tavrin.Items;

/// <summary>When an item may be used: the <c>Usable</c> of its row in Battle_Bag.</summary>
public enum ItemUsable
{
    Never = 0,
    Always = 1,
    NotSwimming = 2,
    OnlyDriving = 3,
    Worn = 4,
    /// <summary>Worn, and no other special item takes its place.</summary>
    CannotBeReplaced = 5,
}
