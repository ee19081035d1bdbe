using Tavrin.Items;

namespace Tavrin.Battle;

/// <summary>What a mode does with the rounds left in a gun that is thrown away. A component of the player's template.</summary>
public interface IRemainAmmoHandler
{
    void HandleRemainAmmo(ItemSyncComp itemSyncComp, Item item, CharEqpItemGun data);
}
