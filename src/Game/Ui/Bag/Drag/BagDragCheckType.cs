/*
 * Stored when a drag starts and handed to DropRules.Resolve, which picks the action for the drop.
 */
namespace Tavrin.Ui;

/// <summary>Where a drag began.</summary>
public enum BagDragCheckType
{
    None,
    NearScroll,
    BagScroll,
    ClothesScroll,
    Head,
    Body,
    Bag,
    SPECIAL,
    MainWeapon,
    MainParts,
    ReserveWeapon,
    ReserveParts,
    AssistantWeapon,
    AssistantParts,
    NearWeapon,
    ClothesParts,
}
