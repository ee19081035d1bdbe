using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>In Against a high-level gun keeps its rounds for whoever finds it. Those of an ordinary gun are lost.</summary>
public sealed class AgainstRemainAmmoHandler : Component, IRemainAmmoHandler
{
    public void HandleRemainAmmo(ItemSyncComp itemSyncComp, Item item, CharEqpItemGun data)
    {
        if (item is AgainstItemWeapon gun && GoodsConfigUtils.CheckHighLevelGoods(item.ItemId)) gun.SyncCurAmmo = data.Bullet;
    }
}
