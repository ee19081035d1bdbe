using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>What the tables say of the food on tables and around bonfires.</summary>
public sealed class FoodsConfigCache
{
    const int OpenTablesRow = 75;
    const int FoodOnATableRow = 76;

    static FoodsConfigCache? instance;

    /// <summary>In the order of <see cref="GoodsConfigCache.goodsIds"/>.</summary>
    public readonly int[] TableFoodsWeight = GoodsConfigCache.Column(static row => row.TableWeight);
    /// <inheritdoc cref="TableFoodsWeight"/>
    public readonly int[] BonfireFoodsWeight = GoodsConfigCache.Column(static row => row.BonefireWeight);
    /// <summary>By a table's own <see cref="RefreshEnable"/>: the percent that it is there.</summary>
    public readonly int[] refreshEnables = BattleConfigUtils.GetConfigInt(OpenTablesRow) ?? [];
    /// <summary>The numbers of dishes that a table may have.</summary>
    public readonly int[] tableFoodCount = BattleConfigUtils.GetConfigInt(FoodOnATableRow) ?? [];

    static FoodsConfigCache() => Statics.OnReset(() => instance = null);

    public static FoodsConfigCache Instace => instance ??= new FoodsConfigCache();

    public int TableFoodsWeightTotal => TableFoodsWeight.Sum();

    public int BonfireFoodsWeightTotal => BonfireFoodsWeight.Sum();
}
