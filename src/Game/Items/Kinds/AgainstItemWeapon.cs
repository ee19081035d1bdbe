using Tavrin.World;

namespace Tavrin.Items;

/// <summary>A weapon of Against. It keeps its rounds when dropped, and a high-level one comes with several magazines' worth.</summary>
public sealed class AgainstItemWeapon : ItemWeapon
{
    public override void SetId(int uid)
    {
        base.SetId(uid);
        if (GoodsConfigUtils.CheckHighLevelGoods(uid)) SyncCurAmmo *= AgainstGoodsConfigCache.Instance.HighendWeaponAmmo;
    }
}
