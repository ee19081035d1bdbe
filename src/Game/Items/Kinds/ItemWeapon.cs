using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Items;

/// <summary>A gun or a melee weapon.</summary>
public partial class ItemWeapon : Item
{
    /// <summary>The rounds that whoever takes it finds in its magazine.</summary>
    [Synced] public partial int SyncCurAmmo { get; set; }

    [Synced] public partial BagNoWeaponType MainWeaponPos { get; set; } = BagNoWeaponType.NO_WEAPON;

    /// <summary>A new gun is loaded.</summary>
    public override void SetId(int uid)
    {
        base.SetId(uid);
        SyncCurAmmo = GoodsConfigUtils.CheckNeedBulletCount(uid);
    }

    public override CharItemBase? GetItemData() => NewRecord<CharEqpItemGun>();

    public override void SetItemData(CharItemBase data)
    {
        base.SetItemData(data);
        MainWeaponPos = BagNoWeaponType.NO_WEAPON;
    }
}
