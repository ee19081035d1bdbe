using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Buffs;

/// <summary>Reads the cells of Buff_Data. What is missing or no number reads 0.</summary>
public static class BuffValues
{
    public static float Number(string? text) => NumberCell.OrZero<float>(text);

    public static float Number(string[] texts, int index) => Number(texts.ElementAtOrDefault(index));

    /// <summary>A percentage as a share of 1.</summary>
    public static float Share(string text) => Number(text) / 100;

    public static float Share(string[] texts, int index) => Number(texts, index) / 100;

    // By way of a double: ids have more digits than a float keeps.
    public static int Whole(string? text) => (int)NumberCell.OrZero<double>(text);

    public static int Whole(string[] texts, int index) => Whole(texts.ElementAtOrDefault(index));

    public static List<int> Wholes(string[] texts) => [.. texts.Select(static text => Whole(text))];

    public static List<WeaponType> Weapons(string[] codes) => Wholes(codes).ConvertAll(ItemConfigUtils.GetWeaponTypeByEnumVal);

    public static List<BattleItemType> Items(string[] codes) => Wholes(codes).ConvertAll(ItemConfigUtils.GetBattleItemTypeByEnumVal);

    /// <summary>An amount for each kind of item, by its place among the codes. One that is listed twice counts once.</summary>
    public static Dictionary<BattleItemType, float> ByItem(string[] codes, Func<int, float> amountAt)
    {
        Dictionary<BattleItemType, float> amounts = [];
        foreach (var (index, type) in Items(codes).Index())
        {
            if (!amounts.TryAdd(type, amountAt(index))) Log.logWarning("Buff_data表配置错误");
        }
        return amounts;
    }
}
