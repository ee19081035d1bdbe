using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The order of the bag's list.</summary>
public static class BagOrder
{
    /// <summary>Equal entries keep their order. By hand, because the rule mixes two keys and the runtime's sort may throw on that.</summary>
    public static void Sort(List<BagInfo> entries)
    {
        for (var i = 1; i < entries.Count; i++)
            for (var j = i; j > 0 && _BagScrollSortFunc(entries[j], entries[j - 1]) < 0; j--)
                (entries[j], entries[j - 1]) = (entries[j - 1], entries[j]);
    }

    static int _BagScrollSortFunc(BagInfo a, BagInfo b)
    {
        var areKeepsakes = a.itemType == ItemType.UnCombat && b.itemType == ItemType.UnCombat;
        var comesFirst = areKeepsakes ? a.nonCombanPriority > b.nonCombanPriority : a.priority > b.priority;
        return comesFirst ? -1 : 1;
    }
}
