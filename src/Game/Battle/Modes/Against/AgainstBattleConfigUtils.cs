using System.Globalization;
using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Battle;

/// <summary>Reads the rows of MPConfig, whose values are parted by '|'.</summary>
public static class AgainstBattleConfigUtils
{
    /// <summary>Empty for a missing row; a value that is no number is left out.</summary>
    public static List<int> GetBattleConfigIntList(int id) => [.. (Parse<int>(id) ?? []).OfType<int>()];

    /// <inheritdoc cref="GetBattleConfigIntList"/>
    public static List<float> GetBattleConfigFloat(int id) => [.. (Parse<float>(id) ?? []).OfType<float>()];

    /// <summary>Null for a missing row; a value that is no number reads 0.</summary>
    public static int[]? GetConfigIntArray(int id) => Parse<int>(id)?.Select(static value => value ?? 0).ToArray();

    /// <summary>The first number of a row; 0 where there is none.</summary>
    public static int GetFirstInt(int id) => GetBattleConfigIntList(id).GetIndex(0);

    static IEnumerable<T?>? Parse<T>(int id) where T : struct, IParsable<T> => Configs.MPConfig.GetValueOrDefault(id)?.Para.Split('|')
        .Select(static text => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : (T?)null);
}
