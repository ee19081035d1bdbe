using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.World;

/// <summary>One mode's templates for the kinds of goods. A banana peel is a trap in every mode.</summary>
sealed record GoodsTemplates(string Weapon, string Equipment, string Grenade, string Part, string Clothes, string Special, string Other)
{
    public string For(int configId) => ItemConfigUtils.GetItemType(configId) switch
    {
        ItemType.Weapon => Weapon,
        ItemType.Equipment => Equipment,
        ItemType.Grenade when ItemConfigUtils.GetGrenadeType(configId) == GrenadeType.BananaPeel => RESOURCES_RES_NAME.COMMON_TRAPBANANAPEELGOODS,
        ItemType.Grenade => Grenade,
        ItemType.WeaponSlot => Part,
        ItemType.Clothes => Clothes,
        ItemType.Shrup => Special,
        _ => Other,
    };
}
