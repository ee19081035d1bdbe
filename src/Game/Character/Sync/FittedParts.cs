using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Character;

/// <summary>What a gun's parts, built in and attached, do to it, from the server's own records.</summary>
static class FittedParts
{
    const int AttachmentSlots = CharEqpItemType.WeaponMain1_Unique - CharEqpItemType.WeaponMain1;

    /// <summary>Metres on top of its range.</summary>
    public static float RangeBonus(CharacterData owner, WeaponController gun) =>
        (gun.DefaultParts?.GunPosIncrement ?? 0) + SumAttached(owner, gun, static part => part.AddWeaponPos);

    /// <summary>The factor on the time of its reload.</summary>
    public static float ReloadRate(CharacterData owner, WeaponController gun)
    {
        var percent = (gun.DefaultParts?.ReloadTime ?? 0) + SumAttached(owner, gun, static part => part.DeReloadTime);
        return 1 + (percent / 100);
    }

    static float SumAttached(CharacterData owner, WeaponController gun, Func<Configs.Slot_PropertiesItem, float> valueOf)
    {
        var sum = 0f;
        for (var i = 1; i <= AttachmentSlots; i++)
        {
            if (owner.GetEqpDataOrin(gun.EqpItemType + i) is not { } attached) continue;
            if (Item.Find<Item>(attached.NetID)?.Slot?.SlotProperty is { } properties) sum += valueOf(properties);
        }
        return sum;
    }
}
