using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What the tables say of goods.</summary>
public static class GoodsConfigUtils
{
    const int HighLevelQuality = 4;

    public static bool CheckHighLevelGoods(int configId) => Configs.BattleItemRefresh.GetValueOrDefault(configId)?.Quality == HighLevelQuality;

    /// <summary>The size of a gun's magazine; 0 for all else.</summary>
    public static int CheckNeedBulletCount(int configId) => Configs.Weapon.GetValueOrDefault(configId)?.Magzine ?? 0;

    /// <summary>A gun's ammunition; −1, and an error in the log, for all else.</summary>
    public static int GetAmmoId(int weaponId)
    {
        if (Configs.Weapon_Slot.TryGetValue(weaponId, out var row)) return row.AmmoID;
        EngineLog.Error($"{weaponId}:weaponId id is not exist ammo id in Weapon_Slot table ");
        return -1;
    }
}
