using System.Numerics;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Items;

// Shell: what the player's components ask of the items. Delete this file when the real classes come.
public sealed partial class ItemSyncComp
{
    public WeaponController? GetActiveWeapon() => null;
    public void GetOffAllWeapon() { }
    public void AddItemDataToBag(CharItemBase data) { }
    public void EqpItemData_Callback(EDictionaryChange change, CharEqpItemType slot, CharEqpItemBase record) { }
    public void BagItemData_Callback(EListChange change, int index, CharItemBase? old, CharItemBase? now) { }
}

public sealed class GoodsGridChecker : Component
{
    public void Init() { }
    public void UpdateNeighbourGoods() { }
    public void UpdateGoodsToNoMove(Vector3 position) { }
}
