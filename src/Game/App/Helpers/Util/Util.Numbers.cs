using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

public static partial class Util
{
    static readonly HashSet<string> limitTagDict = [];

    static Util() => Statics.OnReset(() =>
    {
        limitTagDict.Clear();
        activeTarget = null;
        BattleSettingViewOpenBoo = RoleSkillViewOpenBoo = false;
    });

    /// <summary>A whole number from min, without max.</summary>
    public static int GetRandom(int min, int max) => Randoms.Range(min, max);

    public static float GetRandomFloat(float min, float max) => Randoms.Range(min, max);

    /// <summary>From the clock.</summary>
    public static int GetRandomSeed() => unchecked((int)DateTime.UtcNow.ToFileTimeUtc());

    /// <summary>True, and then false for the same tag until some milliseconds of game time have passed.</summary>
    public static bool limitFuncRun(string? tag, int limitTime)
    {
        if (tag == null || !limitTagDict.Add(tag)) return false;
        TimerManager.instance.Once(limitTime, () => limitTagDict.Remove(tag));
        return true;
    }

    /// <summary>False in every nth frame.</summary>
    public static bool LimitRun(int n) => n == 0 ? Time.Frame != 0 : Time.Frame % n != 0;

    /// <summary>Of exactly three numbers; zero for anything else.</summary>
    public static Vector3 FloatArr2Vec3(float[]? a) => a is [var x, var y, var z] ? new(x, y, z) : Vector3.Zero;

    /// <summary>Of the numbers from an index on; those that are missing are 0.</summary>
    public static Vector3 Vector3FromArray(float[]? a, int startIndex) =>
        new(a.GetIndex(startIndex), a.GetIndex(startIndex + 1), a.GetIndex(startIndex + 2));

    /// <summary>Two numbers from an index on. A single one is both.</summary>
    public static void GetMinMaxFromArray(float[]? a, out float min, out float max, int startIndex)
    {
        min = a.GetIndex(startIndex);
        max = startIndex + 1 < a?.Length ? a[startIndex + 1] : min;
    }
}
