using Tavrin.Config;

namespace Tavrin.World;

/// <summary>The compass of the map panel.</summary>
public static class Data
{
    public enum Dir
    {
        south,
        southwest,
        west,
        northwest,
        north,
        northeast,
        east,
        southeast,
    }

    /// <summary>Canvas units of the compass strip for one degree.</summary>
    public const float EulerAndLenthConvertRate = 4;

    const int SouthText = 331;

    /// <summary>The yaws that have a name.</summary>
    public static readonly IReadOnlyDictionary<int, Dir> DirChac = new Dictionary<int, Dir>
    {
        [0] = Dir.north,
        [45] = Dir.northeast,
        [90] = Dir.east,
        [135] = Dir.southeast,
        [180] = Dir.south,
        [225] = Dir.southwest,
        [270] = Dir.west,
        [315] = Dir.northwest,
    };

    public static readonly IReadOnlyList<int> ScaleOffset = [-60, 0, 60];

    public static readonly IReadOnlyList<Dir> dirs = Enum.GetValues<Dir>();

    public static string getDescTxt(Dir dir) => Enum.IsDefined(dir) ? LanguageUtil.GetDescTextByKey(SouthText + (int)dir) : "";
}
