namespace Tavrin.Items;

/// <summary>What is dragged on the bag screen.</summary>
public enum BagWeaponDragType
{
    None,
    Weapon,
    Mirror,
    Muzzle,
    Grip,
    Clip,
    Butt,
    Unique,
}
