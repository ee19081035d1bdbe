using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Knows the box of each level, and draws the loot that counts outside the battle: building materials and keepsakes.</summary>
public sealed class BoxConfigCache
{
    const int GoodsInABoxRow = 65;
    const int DragonBoxesRow = 67;
    /// <summary>The <c>BoxType</c> of what stands about the map.</summary>
    const int OrdinaryType = 0;

    static BoxConfigCache? instance;

    /// <summary>The boxes that the dragon leaves.</summary>
    public readonly int[] DragonBoxIds = BattleConfigUtils.GetConfigInt(DragonBoxesRow) ?? [];
    /// <summary>The weights of one, two … battle goods in a box.</summary>
    public readonly int[] BoxItemRefreshTime = BattleConfigUtils.GetConfigInt(GoodsInABoxRow) ?? [];

    // Each has a place for every row of NonCombatItem, in the table's order.
    readonly int[] BoxLv1Weight = Column(static row => row.BoxWeight1);
    readonly int[] BoxLv2Weight = Column(static row => row.BoxWeight2);
    readonly int[] BoxLv3Weight = Column(static row => row.BoxWeight3);
    readonly int[] BoxLv4Weight = Column(static row => row.BoxWeight4);
    readonly int[] BoxTmmWeight = Column(static row => row.BoxTmmWeight);
    readonly int[] configIds = Column(static row => row.ID);

    /// <summary>The ordinary box of each level, which counts from 1 in the table.</summary>
    readonly Dictionary<int, int> boxLevelIdDict = [];

    static BoxConfigCache() => Statics.OnReset(() => instance = null);

    BoxConfigCache()
    {
        foreach (var row in Configs.TreasurBox.Values.Where(static row => row.BoxType == OrdinaryType)) boxLevelIdDict[row.BoxLevel] = row.BoxID;
    }

    public static BoxConfigCache Instance => instance ??= new BoxConfigCache();

    public int BoxItemRefreshTimeTotal => BoxItemRefreshTime.Sum();

    int BoxLv1WeightTotal => BoxLv1Weight.Sum();
    int BoxLv2WeightTotal => BoxLv2Weight.Sum();
    int BoxLv3WeightTotal => BoxLv3Weight.Sum();
    int BoxLv4WeightTotal => BoxLv4Weight.Sum();
    int BoxTmmWeightTotal => BoxTmmWeight.Sum();

    /// <summary>The ordinary box of a level, a row of TreasurBox; −1 without one.</summary>
    public int GetBoxIdByLevel(BoxLevel level)
    {
        if (boxLevelIdDict.TryGetValue((int)level + 1, out var id)) return id;
        EngineLog.Info($"取不到对应的level:{level}的 boxID");
        return -1;
    }

    /// <summary>The lowest level for an id without a row.</summary>
    public BoxLevel GetBoxLevelByBoxID(int id) => Configs.TreasurBox.TryGetValue(id, out var row) ? (BoxLevel)(row.BoxLevel - 1) : BoxLevel.Level1;

    /// <summary>The loot of one box, which may be none: each box has its own chance, and the weights of its level.</summary>
    public List<(int Id, int Count)> CalcOutOfBattleGoodsByBoxID(int id) =>
        Configs.TreasurBox.TryGetValue(id, out var row) && RandomExtention.RandomPercent(row.NonCombatProbability)
            ? GetRefreshGoods(CalcOutOfBattleGoodsByWeight(GetBoxLevelByBoxID(id)))
            : [];

    /// <summary>Draws the index of a row of loot.</summary>
    public int CalcOutOfBattleGoodsByWeight(BoxLevel level) => level switch
    {
        BoxLevel.Level1 => RandomExtention.RandomWeight(BoxLv1WeightTotal, BoxLv1Weight),
        BoxLevel.Level2 => RandomExtention.RandomWeight(BoxLv2WeightTotal, BoxLv2Weight),
        BoxLevel.Level3 => RandomExtention.RandomWeight(BoxLv3WeightTotal, BoxLv3Weight),
        BoxLevel.Level4 => RandomExtention.RandomWeight(BoxLv4WeightTotal, BoxLv4Weight),
        _ => 0,
    };

    /// <summary>What the row of loot at an index holds.</summary>
    public List<(int Id, int Count)> GetRefreshGoods(int idx)
    {
        if (idx < 0 || idx >= configIds.Length)
        {
            EngineLog.Error($"RandomWeight error index:{idx}");
            return [];
        }
        var row = Configs.NonCombatItem[configIds[idx]];
        if (row.ItemID.Length < row.ItemNum.Length) EngineLog.Error("Configs.NonCombatItem 配置越界错误");
        return [.. row.ItemID.Zip(row.ItemNum)];
    }

    public List<(int Id, int Count)> CreateOutOfBattleGoodsByBoxLevelWeight(int count, BoxLevel level) =>
        Draw(count, () => CalcOutOfBattleGoodsByWeight(level));

    /// <summary>Draws what the item-dropping buff adds.</summary>
    public List<(int Id, int Count)> CreateOutOfBattleGoodsByTmmBuffWeight(int count) => Draw(count, () => RandomExtention.RandomWeight(BoxTmmWeightTotal, BoxTmmWeight));

    /// <summary>The next use reads the tables anew.</summary>
    public void Dispose() => instance = null;

    static int[] Column(Func<Configs.NonCombatItemItem, int> value) => [.. Configs.NonCombatItem.Values.Select(value)];

    List<(int Id, int Count)> Draw(int count, Func<int> drawIndex)
    {
        var loot = new List<(int, int)>();
        for (var i = 0; i < count; i++) loot.AddRange(GetRefreshGoods(drawIndex()));
        return loot;
    }
}
