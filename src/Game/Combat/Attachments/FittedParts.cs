using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>What a gun's parts, built in and attached, do to it. Both sides read it from the records that they share.</summary>
public static class FittedParts
{
    const int AttachmentSlots = CharEqpItemType.WeaponMain1_Unique - CharEqpItemType.WeaponMain1;

    /// <summary>The sum of a column over all parts of a gun.</summary>
    public static float Sum(CharacterData owner, WeaponController gun, Func<Configs.Slot_PropertiesItem, float> column)
    {
        var sum = 0f;
        if (gun.DefaultParts != null)
        {
            foreach (var id in gun.DefaultParts.DefaultSlots) sum += ValueOf(id, column);
        }
        for (var i = 1; i <= AttachmentSlots; i++) sum += ValueOf(owner.GetEqpDataOrin(gun.EqpItemType + i)?.ItemID ?? 0, column);
        return sum;
    }

    /// <summary>The factor that a column of percentages makes; 1 is no change.</summary>
    public static float Rate(CharacterData owner, WeaponController gun, Func<Configs.Slot_PropertiesItem, float> column) =>
        1 + (Sum(owner, gun, column) / 100);

    /// <summary>The rounds that a gun holds, with its magazine and its bearer's buffs.</summary>
    public static int MagazineSize(CharacterNetCore owner, WeaponController gun)
    {
        var magazineId = gun.DefaultParts?.GetDefaultSlot(WeaponPartType.Magazine) ?? 0;
        if (magazineId == 0) magazineId = owner.CharData.GetEqpDataOrin(BattleHelper.GetSlotSyncType(gun.EqpItemType, WeaponPartType.Magazine))?.ItemID ?? 0;
        var extra = Configs.Battle_Bag.TryGetValue(magazineId, out var magazine) ? gun.ExtraRounds(magazine.Quality) : 0;
        return gun.Magazine + extra + owner.CharDataOwner.GetWeaponExtraClip(gun.weaponType);
    }

    static float ValueOf(int partId, Func<Configs.Slot_PropertiesItem, float> column) => Configs.Slot_Properties.TryGetValue(partId, out var part) ? column(part) : 0;
}
