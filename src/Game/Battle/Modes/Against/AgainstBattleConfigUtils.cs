using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Battle;

/// <summary>Reads the rows of MPConfig, whose values are parted by '|'.</summary>
public static class AgainstBattleConfigUtils
{
    /// <summary>Empty for a missing row; a value that is no number is left out.</summary>
    public static List<int> GetBattleConfigIntList(int id) => NumberCell.Numbers<int>(Cell(id));

    /// <inheritdoc cref="GetBattleConfigIntList"/>
    public static List<float> GetBattleConfigFloat(int id) => NumberCell.Numbers<float>(Cell(id));

    /// <summary>Null for a missing row; a value that is no number reads 0.</summary>
    public static int[]? GetConfigIntArray(int id) => NumberCell.ByPlace<int>(Cell(id));

    /// <summary>The first number of a row; 0 where there is none.</summary>
    public static int GetFirstInt(int id) => GetBattleConfigIntList(id).GetIndex(0);

    static string? Cell(int id) => Configs.MPConfig.GetValueOrDefault(id)?.Para;
}
