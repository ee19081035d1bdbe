namespace Tavrin.Ui;

/// <summary>The area of the bag screen that is lit.</summary>
public enum BagHightLightType
{
    None,
    NearScroll,
    BagScroll,
    ClothesScroll,
    MainWeapon,
    MainParts,
    ReserveWeapon,
    ReserveParts,
    AssistantWeapon,
    AssistantParts,
    NearWeapon,
    ClothesShow,
    ClothesParts,
    AbandonBox,
    HeadWeapon,
    BodyWeapon,
    BagWeapon,
    SpecialWeapon,
}
