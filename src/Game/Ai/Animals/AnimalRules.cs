using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>Directions and draws that animals and their spawn points share.</summary>
public static class AnimalRules
{
    /// <summary>The world's forward, turned about the vertical.</summary>
    public static Vector3 Heading(float degrees) => Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, degrees, 0));

    public static Vector3 RandomHeading() => Heading(Randoms.Range(0f, 360f));

    /// <summary>The animals of one trigger: the certain ones, then the drawn ones. A draw among nothing is skipped.</summary>
    public static IEnumerable<int> Litter(Configs.NPCRefreshItem row)
    {
        foreach (var (id, amount) in row.CertainSpawnedID.Zip(row.CertainSpawnedAmount))
            for (var i = 0; id > 0 && i < amount; i++) yield return id;

        var weights = row.RandomSpawnedWeight.Take(row.RandomSpawnedID.Length).ToArray();
        if (weights.Sum() < 1) yield break;
        for (var draw = 0; draw < row.RandomSpawnedTimes; draw++) yield return row.RandomSpawnedID[RandomExtention.RandomWeight(weights)];
    }
}
