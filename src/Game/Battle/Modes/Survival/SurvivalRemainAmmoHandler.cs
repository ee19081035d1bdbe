using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle;

/// <summary>In Survival and Training a gun is emptied into the bag before it is thrown away.</summary>
public sealed class SurvivalRemainAmmoHandler : Component, IRemainAmmoHandler
{
    public void HandleRemainAmmo(ItemSyncComp itemSyncComp, Item item, CharEqpItemGun data) => itemSyncComp.AddRemainAmmoToBag(item, data);
}
