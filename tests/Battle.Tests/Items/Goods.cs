/*
 * Names the item ids that the tests share and offers short ways to place, store and read goods.
 * Lay puts an item on the ground, Stuff writes one into a player's bag, and the readers return
 * plain numbers from the player's records for comparison. Only All looks at the objects of the
 * server itself.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Items;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Items;

/// <summary>Items of the shipped tables, and what the tests do with them.</summary>
static class Goods
{
    public const int Skylark = 10101001, Heron = 10101002, GoldenEagle = 10103001, Swift = 10105005, EagleOwl = 10106001;
    public const int Pelican = 10107001, Raven = 10201002, Bat = 10301002, Frag = 10401001, Peel = 10403001;
    public const int Compensator = 20101001, RedDot = 20102001, Scope2x = 20102003, Scope4x = 20102004, Scope8x = 20102005;
    public const int ExtendedMagazine = 20104001, QuickMagazine = 20104002;
    public const int LightArmour = 30100001, HeavyArmour = 30100003, LightHelmet = 30200001, HeavyHelmet = 30200003, BeltBag = 30300001, ExpeditionPack = 30300003;
    public const int Bush = 30400001, SummonedBush = 30400002;
    public const int RifleAmmo = 40100001, Bandage = 40300001, FirstAid = 40300002, Wood = 60400001;

    public static Item Lay(int itemId, Vector3 position, uint count = 0) =>
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(itemId, position, Vector3.Zero, count)!.Get<Item>()!;

    /// <summary>A stack that no capacity and no merging has touched.</summary>
    public static CharItemBase Stuff(this CharacterNetCore player, int itemId, int count)
    {
        // The item is collected in the player's name first, since that yields the record that goes
        // into the bag. The caller gets the same record and can use its NetID for later changes.
        var record = GoodsCreator.SpawnGoods<Item>(itemId, count)!.OnItemCollect(player.NetId)!;
        player.ItemNetComp.AddItemDataToBag(record);
        return record;
    }

    /// <summary>
    /// Keeps the order of the bag and one number per stack, so a test sees merging and splitting as
    /// well as the sum.
    /// </summary>
    public static int[] Stacks(this CharacterNetCore player, int itemId) =>
        [.. player.CharDataOwner.bagItemData.Where(entry => entry.ItemID == itemId).Select(entry => entry.Count)];

    /// <summary>The config id in a slot; 0 for an empty one.</summary>
    public static int In(this CharacterNetCore player, CharEqpItemType slot) => player.CharData.GetEqpDataOrin(slot)?.ItemID ?? 0;

    /// <summary>
    /// Expects a gun in the slot: the result is declared non-null, but for an empty slot nothing
    /// here checks that.
    /// </summary>
    public static CharEqpItemGun Gun(this CharacterNetCore player, CharEqpItemType slot = CharEqpItemType.WeaponMain1) =>
        player.CharData.GetEqpData<CharEqpItemGun>(slot)!;

    /// <summary>
    /// OfType also drops the nulls of network objects that carry no item.
    /// </summary>
    public static IEnumerable<Item> All() => NetworkServer.Objects.Select(o => o.Get<Item>()).OfType<Item>();
}
