using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Draws goods by weight. Every list of weights has one place for each row of BattleItemRefresh, in the table's order.</summary>
public sealed class GoodsConfigCache
{
    const int AdditionalBulletsRow = 8;

    static GoodsConfigCache? instance;

    public readonly int[] goodsIds = Column(row => row.Id);
    /// <summary>The weights of no, one, two … packs of ammunition beside a gun.</summary>
    public readonly int[] additionalBullets = BattleConfigUtils.GetConfigInt(AdditionalBulletsRow) ?? [];

    static GoodsConfigCache() => Statics.OnReset(() => instance = null);

    public static GoodsConfigCache Instace => instance ??= new GoodsConfigCache();

    /// <summary>One column of BattleItemRefresh, in the order of <see cref="goodsIds"/>.</summary>
    public static int[] Column(Func<Configs.BattleItemRefreshItem, int> value) => [.. Configs.BattleItemRefresh.Values.Select(value)];

    /// <summary>So many draws, each one piece. A draw that meets nothing is logged and left out.</summary>
    public List<(int Id, int Count)> RandomGoodsId(int count, int[] weightArr, int weigthTotal)
    {
        var drawn = new List<(int, int)>(count);
        for (var i = 0; i < count; i++)
        {
            var index = RandomExtention.RandomWeight(weigthTotal, weightArr);
            if (index >= 0 && index < goodsIds.Length) drawn.Add((goodsIds[index], 1));
            else EngineLog.Error($"RandomWeight error index:{index}  weigthTotal:{weigthTotal} ");
        }
        return drawn;
    }

    /// <summary>The packs of ammunition that lie beside a gun.</summary>
    public List<int> GetAmmoIds(int weaponId)
    {
        var packs = RandomExtention.RandomWeight(additionalBullets);
        return packs > 0 ? [.. Enumerable.Repeat(GoodsConfigUtils.GetAmmoId(weaponId), packs)] : [];
    }

    /// <summary>The next use reads the tables anew.</summary>
    public void Dispose() => instance = null;
}
