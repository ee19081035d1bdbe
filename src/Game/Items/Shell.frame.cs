using Tavrin.Config;

namespace Tavrin.Items;

// Shell: what the battle's frame asks of the items. Delete this file when the real classes come.
public sealed class EquipController
{
    public Configs.Battle_BagItem? BagItem { get; set; }
}

public sealed class ItemEquip : Item
{
    public float Durability { get; set; }
    public EquipController? Equip { get; set; }
}

public sealed class AgainstItemWeapon : Item
{
    public int SyncCurAmmo { get; set; }
}

public sealed partial class ItemSyncComp
{
    public void AddRemainAmmoToBag(Item item, CharEqpItemGun data) { }
}
