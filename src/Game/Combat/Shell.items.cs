using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Combat;

// Shell: what the items ask of the weapons. Delete this file when the real classes come.
public enum WeaponPos { Main, Assist, Melee, Grenade }

public sealed class GrenadeController(int configId) : BaseController(configId)
{
    public GrenadeType GrenadeType => ItemConfigUtils.GetGrenadeType(ConfigId);
}

public sealed class WeaponDefaultParts
{
    public int GetDefaultSlot(WeaponPartType type) => 0;
    public int GetAdditiveMagazine(WeaponController weapon) => 0;
}

public sealed partial class WeaponController(int configId) : BaseController(configId)
{
    public WeaponPos weaponPos { get; set; }
    public uint NetId { get; set; }
    public int Magazine { get; set; }
    public int[] MagazineChange { get; set; } = [];
    public BagNoWeaponType MainWeaponPos { get; set; }
    public CharEqpItemType EqpItemType { get; set; }
    public WeaponDefaultParts? DefaultParts { get; set; }
    public bool CanEquipSlot(int itemId) => false;
    public void SetItemData(CharEqpItemGun data) { }
    public void SetItemPos(int mainWeaponPos, int eqpItemType) { }
}

public sealed partial class WeaponsManger
{
    public WeaponController? GetActiveWeapon() => null;
}

public sealed partial class ItemPool
{
    public void Dispose() => _pool.Clear();
}
