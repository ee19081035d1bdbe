namespace Tavrin.Ui;

/// <summary>Where a drag ends. From <see cref="Weapons"/> on, all lie in the weapon area.</summary>
public enum EDropArea
{
    None,
    Abandon,
    NearList,
    BagList,
    Weapons,
    MainGun,
    ReserveGun,
    AssistantGun,
    Melee,
}
