using System.Globalization;
using Tavrin.Config;

namespace Tavrin.Battle;

/// <summary>Reads the rows of MPConfig.</summary>
// Shell: the readers of other kinds of values.
public static class AgainstBattleConfigUtils
{
    /// <summary>Empty for a missing row; a part that is no number reads 0.</summary>
    public static List<int> GetBattleConfigIntList(int id) => Configs.MPConfig.TryGetValue(id, out var row)
        ? [.. row.Para.Split('|').Select(static part => int.TryParse(part, CultureInfo.InvariantCulture, out var value) ? value : 0)]
        : [];
}
