using System.Globalization;

namespace Tavrin.Config;

/// <summary>The numbers of a battle constant, whose text parts them by '|'. Every call reads the text anew, so keep what you get.</summary>
public static class BattleConfigUtils
{
    /// <summary>The whole numbers of a row; what is none is left out. Empty without the row.</summary>
    public static List<int> GetBattleConfigInt(int id)
    {
        var numbers = new List<int>();
        foreach (var part in Parts(id) ?? [])
        {
            if (int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)) numbers.Add(number);
        }

        return numbers;
    }

    /// <summary>The whole numbers of a row, with 0 for what is none, so that every place keeps its meaning. Null without the row.</summary>
    public static int[]? GetConfigInt(int id) =>
        Parts(id) is { } parts
            ? Array.ConvertAll(parts, part => int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0)
            : null;

    /// <summary>The numbers of a row; what is none is left out. Empty without the row.</summary>
    public static List<float> GetBattleConfigFloat(int id)
    {
        var numbers = new List<float>();
        foreach (var part in Parts(id) ?? [])
        {
            if (float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) numbers.Add(number);
        }

        return numbers;
    }

    static string[]? Parts(int id) => Configs.BattleConfig.GetValueOrDefault(id)?.Para.Split('|');
}
