namespace Tavrin.Config;

/// <summary>The numbers of a battle constant, whose text parts them by '|'. Every call reads the text anew, so keep what you get.</summary>
public static class BattleConfigUtils
{
    /// <summary>The whole numbers of a row; what is none is left out. Empty without the row.</summary>
    public static List<int> GetBattleConfigInt(int id) => NumberCell.Numbers<int>(Cell(id));

    /// <summary>The whole numbers of a row, with 0 for what is none, so that every place keeps its meaning. Null without the row.</summary>
    public static int[]? GetConfigInt(int id) => NumberCell.ByPlace<int>(Cell(id));

    /// <summary>The numbers of a row; what is none is left out. Empty without the row.</summary>
    public static List<float> GetBattleConfigFloat(int id) => NumberCell.Numbers<float>(Cell(id));

    static string? Cell(int id) => Configs.BattleConfig.GetValueOrDefault(id)?.Para;
}
