using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.World;

/// <summary>Draws what an airdrop holds, by the tables as they were when it was made.</summary>
public sealed class ParadropContents
{
    const int GoodsByClassRow = 33;
    const int ChancesByClassRow = 72;

    readonly Dictionary<int, ParadropWeigthData> airdropTypeDict = Configs.BattleItemRefresh.Values.GroupBy(static row => row.AirDropID).ToDictionary(
        static rows => rows.Key,
        static rows => new ParadropWeigthData([.. rows.Select(static row => row.Id)], [.. rows.Select(static row => row.AirDropWeight)]));
    /// <summary>By class: the number of draws.</summary>
    readonly int[] AirdropItemConfig = BattleConfigUtils.GetConfigInt(GoodsByClassRow) ?? [];
    /// <summary>By class: the percent that it is drawn at all.</summary>
    readonly int[] AirdropEnableItemConfig = BattleConfigUtils.GetConfigInt(ChancesByClassRow) ?? [];

    /// <summary>The ids of the goods, class by class. Each gun is followed by two packs of its ammunition.</summary>
    public List<int> CalcGoods()
    {
        var goods = new List<int>();
        for (var kind = 0; kind < AirdropItemConfig.Length; kind++)
        {
            if (!RandomExtention.RandomPercent(AirdropEnableItemConfig.GetIndex(kind)) || !airdropTypeDict.TryGetValue(kind, out var group)) continue;
            for (var i = 0; i < AirdropItemConfig[kind]; i++) DrawOne(group, goods);
        }
        return goods;
    }

    static void DrawOne(ParadropWeigthData group, List<int> goods)
    {
        var index = RandomExtention.RandomWeight(group.WeigthTotal, group.Weigths);
        if (index < 0) return;
        var id = group.Ids[index];
        goods.Add(id);
        if (GoodsConfigUtils.CheckNeedBulletCount(id) > 0 && Configs.Weapon_Slot.TryGetValue(id, out var slots)) goods.AddRange(slots.AmmoID, slots.AmmoID);
    }
}
