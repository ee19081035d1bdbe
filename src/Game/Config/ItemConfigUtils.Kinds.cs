using Tavrin.Engine;

namespace Tavrin.Config;

public static partial class ItemConfigUtils
{
    /// <summary>The class of a weapon by its item id.</summary>
    public static WeaponType GetWeaponType(int weaponId) => WeaponTypeOf(weaponId / 1_000 - 10_000);

    /// <summary>The class of a weapon by the short code that tables use: 101 to 107, 201, 301. An unknown code counts as a rifle.</summary>
    public static WeaponType GetWeaponTypeByEnumVal(int weaponEnum)
    {
        var type = WeaponTypeOf(weaponEnum);
        if (type != WeaponType.None) return type;

        EngineLog.Warning($"传入了没有配置的武器类型，Undeclared variables:{weaponEnum}");
        return WeaponType.Assault;
    }

    static WeaponType WeaponTypeOf(int code) => code switch
    {
        >= 101 and <= 107 => WeaponType.Assault + (code - 101),
        201 => WeaponType.Pistol,
        301 => WeaponType.Melee,
        _ => WeaponType.None,
    };

    /// <summary>The kind of a throwable by its item id, 0 for anything else.</summary>
    public static GrenadeType GetGrenadeType(int configId) => configId / 1_000 is >= 10_401 and <= 10_403 and var grenade ? (GrenadeType)(grenade - 10_000) : 0;

    /// <summary>The slot that a part fits, by the <c>Type</c> of its row in Battle_Bag.</summary>
    public static WeaponPartType GetWeaponPartType(int bagType) => (bagType / 10) switch
    {
        31 => WeaponPartType.Muzzle,
        32 => WeaponPartType.Scope,
        33 => WeaponPartType.Wrap,
        34 => WeaponPartType.Magazine,
        35 => WeaponPartType.Stock,
        40 => WeaponPartType.Unique,
        _ => WeaponPartType.Count,
    };

    /// <summary>The kind of a scope by its item id.</summary>
    public static ScopeType GetScopeType(int configId) => ScopeTypeOf(configId - 20_102_000);

    /// <summary>The kind of a scope by the <c>Type</c> of its row in Battle_Bag.</summary>
    public static ScopeType GetScopeTypeByBag(int bagType) => ScopeTypeOf(bagType - 320);

    static ScopeType ScopeTypeOf(int number) => number switch
    {
        1 => ScopeType.ScopeRed,
        2 => ScopeType.ScopeHolo,
        3 => ScopeType.Scope2x,
        4 => ScopeType.Scope4x,
        5 => ScopeType.Scope8x,
        _ => ScopeType.None,
    };

    /// <summary>The kind of a used or worn item. Throwables, special items and flying eggs are none of these.</summary>
    public static BattleItemType GetBattleItemTypeByEnumVal(int itemEnum)
    {
        if (itemEnum is 5 or 6 or 7 or 9 or 10 or 13 or 14) return (BattleItemType)itemEnum;

        EngineLog.Error($"Undeclared variables:{itemEnum}");
        return BattleItemType.None;
    }
}
