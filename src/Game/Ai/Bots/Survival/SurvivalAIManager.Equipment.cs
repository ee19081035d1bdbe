using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Ai;

// What a bot carries: drawn by its level from the weights of the loot table.
public sealed partial class SurvivalAIManager
{
    /// <summary>The <c>TypeID</c> of main guns and of pistols in <c>BattleItemRefresh</c>.</summary>
    const int GunKind = 1, PistolKind = 12;
    const int LevelCount = 4;

    /// <summary>For each level from 1, by <c>TypeID</c>.</summary>
    readonly Dictionary<int, AIEquipWeightData>[] aiEuqipWeights = new Dictionary<int, AIEquipWeightData>[LevelCount];
    /// <summary>The weapons to pick up, in order. The first ends up in the bot's hands.</summary>
    readonly List<Item> tempItemList = [];

    /// <summary>Gives a bot its level and its things, once.</summary>
    void RandomEquips(NetworkIdentity? botIdentity, int level)
    {
        if (botIdentity == null || dataMgr.GetAIInfo(botIdentity.NetId) is not { Equiped: false } info) return;
        info.LevelID = level;
        info.Equiped = true;
        var bot = botIdentity.Get<SyncComp>()!;
        tempItemList.Clear();

        // Backwards, so that the bag is there before what has to fit into it.
        foreach (var (id, fraction) in Enumerable.Reverse(DrawEquipment(Configs.AIConfig[level])))
        {
            if (ItemPool.Instance.Get<Item>(id) is not { } item) continue;
            if (item.mType == ItemType.Weapon)
            {
                WeaponAdd(item);
                continue;
            }
            if (Configs.BattleItemRefresh.TryGetValue(id, out var loot)) item.Count = BotLoadout.StackCount(fraction, loot.RefreshNumber);
            bot.PickupItem(item.NetId, (int)BagNoWeaponType.NO_WEAPON, truePick: true);
        }
        foreach (var weapon in tempItemList) bot.PickupItem(weapon.NetId, (int)BagNoWeaponType.NO_WEAPON, truePick: true);
    }

    void WeaponAdd(Item weapon) => tempItemList.Insert(weapon.Weapon?.weaponPos == WeaponPos.Main ? 0 : tempItemList.Count, weapon);

    protected override void AnalysisConfig()
    {
        for (var level = 0; level < LevelCount; level++) aiEuqipWeights[level] = [];
        foreach (var row in Configs.BattleItemRefresh.Values)
        {
            var isOpenGun = Configs.Weapon.TryGetValue(row.Id, out var gun) && CommonTool.IsOpenEnv(gun.CloseEnv);
            // What lies nowhere on the ground, as the launchers, would be behind too many deaths to be believed.
            if (row.TypeID is GunKind or PistolKind && isOpenGun && row.NormalItemWeight > 0) killerWeaponId.Add(row.Id);
            int[] weights = [row.AIItemWeight1, row.AIItemWeight2, row.AIItemWeight3, row.AIItemWeight4];
            foreach (var (kinds, weight) in aiEuqipWeights.Zip(weights))
            {
                if (!kinds.TryGetValue(row.TypeID, out var kind)) kinds[row.TypeID] = kind = new AIEquipWeightData();
                kind.Add(row.Id, weight);
            }
        }
    }

    static int? AmmoOf(int itemId) =>
        Configs.Weapon.GetValueOrDefault(itemId)?.Magzine > 0 ? Configs.Weapon_Slot.GetValueOrDefault(BattleHelper.GetOriginWeapon(itemId))?.AmmoID : null;

    /// <summary>Each item with the share of a whole stack that the bot gets.</summary>
    List<(int Id, float Fraction)> DrawEquipment(Configs.AIConfigItem level)
    {
        var drawn = new List<(int, float)>();
        for (var kind = 0; kind < Math.Min(level.ItemQuality.Length, level.ItemEnable.Length); kind++)
        {
            if (!aiEuqipWeights[level.Id - 1].TryGetValue(kind, out var weights)) continue;
            for (var copy = 0; copy < level.ItemQuality[kind]; copy++)
            {
                var isCarried = level.ItemEnable[kind] > 0 && Randoms.Range(0, 100) <= level.ItemEnable[kind];
                if (!isCarried || weights.Draw(avoidsShotguns: isNoobGameMode) is not { } id) continue;
                drawn.Add((id, 1));
                if (AmmoOf(id) is not { } ammo) continue;
                foreach (var fraction in BotLoadout.AmmoStacks(BotLoadout.DrawBullets(level.BulletCount))) drawn.Add((ammo, fraction));
            }
        }
        return drawn;
    }

    /// <summary>The loot of one kind, with its weights for one level.</summary>
    public sealed class AIEquipWeightData
    {
        public int TotalWeight { get; private set; }

        public List<int> EquipIds { get; } = [];

        /// <summary>The running sum up to each of <see cref="EquipIds"/>.</summary>
        public List<int> AdditiveWeights { get; } = [];

        public void Add(int id, int weight)
        {
            TotalWeight += weight;
            EquipIds.Add(id);
            AdditiveWeights.Add(TotalWeight);
        }

        /// <summary>Null where nothing has a weight.</summary>
        /// <param name="avoidsShotguns">A drawn shotgun gives way to the next entry with a weight that is none, if there is one.</param>
        public int? Draw(bool avoidsShotguns)
        {
            var index = TotalWeight > 0 ? RandomExtention.RandomWeightAddtive(TotalWeight, AdditiveWeights, 0) : -1;
            if (index < 0) return null;
            for (var step = 0; avoidsShotguns && step < EquipIds.Count; step++)
            {
                var other = (index + step) % EquipIds.Count;
                if (HasWeight(other) && ItemConfigUtils.GetWeaponType(EquipIds[other]) != WeaponType.ShotGun) return EquipIds[other];
            }
            return EquipIds[index];
        }

        bool HasWeight(int index) => AdditiveWeights[index] > (index == 0 ? 0 : AdditiveWeights[index - 1]);
    }
}
