using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Combat;

/// <summary>What a swing or a blast can hurt, on the server. Each question has one list, which holds until it is asked again.</summary>
public static class DamageableManager
{
    static readonly List<IDamageable> MeleeResultList = [];
    static readonly List<IDamageable> GrenadeWeaponResultList = [];
    static readonly List<IDamageable> GrenadeResultList = [];
    static readonly List<IDamageable> OilDrumResultList = [];

    static DamageableManager() => Statics.OnReset(Dispose);

    /// <summary>Living enemies, and all things but the dragon.</summary>
    public static List<IDamageable> GetAllMeleeDamageables(CharacterNetCore attacker)
    {
        if (BeginWithPlayers(MeleeResultList, enemiesOf: attacker) is { } data) AddThings(MeleeResultList, data, withDragons: false);
        return MeleeResultList;
    }

    /// <summary>For arrows and launcher grenades: all who live, the shooter too, and all things.</summary>
    public static List<IDamageable> GetAllGrenadeWeaponDamageables() => Everything(GrenadeWeaponResultList);

    /// <summary>The same for hand grenades.</summary>
    public static List<IDamageable> GetAllGrenadeDamageables() => Everything(GrenadeResultList);

    /// <summary>All who live, other drums, and animals.</summary>
    public static List<IDamageable> GetAllOilDrumDamageables()
    {
        if (BeginWithPlayers(OilDrumResultList) is not { } data) return OilDrumResultList;
        OilDrumResultList.AddRange(data.GetAllDamageableOilDrum());
        OilDrumResultList.AddRange(data.GetAllDamageableEntities());
        return OilDrumResultList;
    }

    public static void Dispose()
    {
        MeleeResultList.Clear();
        GrenadeWeaponResultList.Clear();
        GrenadeResultList.Clear();
        OilDrumResultList.Clear();
    }

    static List<IDamageable> Everything(List<IDamageable> result)
    {
        if (BeginWithPlayers(result) is { } data) AddThings(result, data, withDragons: true);
        return result;
    }

    /// <summary>Fills a list anew with living players. Returns the battle's registries; null outside a battle.</summary>
    static BattleDataManager? BeginWithPlayers(List<IDamageable> result, CharacterNetCore? enemiesOf = null)
    {
        result.Clear();
        if (BattleHelper.GetNetManager<BattleManager>()?.DataManager is not { } data) return null;
        foreach (var node in data.playerDataDict.Values)
        {
            if (!node.CharCore.IsAlive() || node.IsDied) continue;
            var isSpared = enemiesOf != null && (node.CharCore == enemiesOf || node.CharCore.CharData.TeamId == enemiesOf.CharData.TeamId);
            if (!isSpared) result.Add(node.CharCore.SyncNetComp);
        }
        return data;
    }

    static void AddThings(List<IDamageable> result, BattleDataManager data, bool withDragons)
    {
        result.AddRange(data.GetAllDamageableBox());
        result.AddRange(data.GetAllDamageableOilDrum());
        result.AddRange(data.GetAllDamageableTarget());
        if (withDragons) result.AddRange(data.GetAllDamageableDragon());
        result.AddRange(data.GetAllDamageableBananaTree());
        result.AddRange(data.GetAllDamageableEntities());
    }
}
