using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Directions and draws that animals and their spawn points share.</summary>
public static class AnimalRules
{
    /// <summary>The world's forward, turned about the vertical.</summary>
    public static Vector3 Heading(float degrees) => Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, degrees, 0));

    public static Vector3 RandomHeading() => Heading(Randoms.Range(0f, 360f));

    /// <summary>Each id as often as its amount says.</summary>
    public static IEnumerable<int> Certain(int[] ids, int[] amounts) =>
        ids.Zip(amounts).Where(static kind => kind is ( > 0, > 0)).SelectMany(static kind => Enumerable.Repeat(kind.First, kind.Second));

    /// <summary>So many draws by weight. A draw among nothing is skipped.</summary>
    public static IEnumerable<int> Drawn(int[] ids, int[] weights, int draws)
    {
        var usable = weights.Take(ids.Length).ToArray();
        if (usable.Sum() < 1) yield break;
        for (var draw = 0; draw < draws; draw++) yield return ids[RandomExtention.RandomWeight(usable)];
    }
}
