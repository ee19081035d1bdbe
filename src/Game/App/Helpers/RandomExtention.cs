using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Random choices, with and without weights.</summary>
public static class RandomExtention
{
    const int MostDraws = 100;

    /// <summary>A whole number from min, without max and those to ignore; min when nothing is left.</summary>
    public static int RandomRange(int min, int max, int[] ignore)
    {
        for (var i = 0; i < MostDraws; i++)
        {
            var value = Randoms.Range(min, max);
            if (!ignore.Contains(value)) return value;
        }
        for (var value = min; value < max; value++)
            if (!ignore.Contains(value)) return value;
        EngineLog.Error($"All numbers from {min} to {max} are to be ignored.");
        return min;
    }

    public static bool Random01() => Randoms.Range(0, 2) == 1;

    public static bool RandomPercent(int percent) => Randoms.Range(0, 100) < percent;

    /// <summary>Different whole numbers from min, without max.</summary>
    public static List<int> RandomDifferent(int count, int min, int max)
    {
        if (Math.Abs((long)max - min) < count) throw new ArgumentException("range exception.");
        if (max < min) (min, max) = (max, min);
        var numbers = new List<int>(count);
        while (numbers.Count < count)
        {
            var number = Randoms.Range(min, max);
            if (!numbers.Contains(number)) numbers.Add(number);
        }
        return numbers;
    }

    /// <summary>An index, drawn by its weight.</summary>
    public static int RandomWeight(int[] weigth) => RandomWeight(weigth.Sum(), weigth);

    /// <summary>The same; what the total exceeds the weights by is the chance of −1.</summary>
    public static int RandomWeight(int total, int[] weigth)
    {
        var drawn = Randoms.Range(1, total + 1);
        for (var i = 0; i < weigth.Length; i++)
        {
            drawn -= weigth[i];
            if (drawn < 1) return i;
        }
        return -1;
    }

    /// <inheritdoc cref="RandomWeightAddtive(int, IReadOnlyList{int}, int)"/>
    public static int RandomWeightAddtive(int totalWeight, int[] weights) => RandomWeightAddtive(totalWeight, weights, 0);

    /// <summary>An index, drawn by weights that are running sums. <paramref name="sparedWeight"/> is the chance of −1.</summary>
    public static int RandomWeightAddtive(int totalWeight, IReadOnlyList<int> weights, int sparedWeight)
    {
        if (weights.Count == 0) return -1;
        var drawn = Randoms.Range(1, totalWeight + sparedWeight + 1);
        return drawn > totalWeight ? -1 : FindFirst(weights, drawn);
    }

    /// <inheritdoc cref="RandomWeightAddtive(int, IReadOnlyList{int}, int)"/>
    public static int RandomWeightAddtive(float totalWeight, IReadOnlyList<float> weights, float sparedWeight)
    {
        if (weights.Count == 0) return -1;
        var drawn = Randoms.Range(0, totalWeight + sparedWeight);
        return drawn > totalWeight ? -1 : FindFirst(weights, drawn);
    }

    /// <summary>One element; the default value of an empty list.</summary>
    public static T? RandomPick<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : list[Randoms.Range(0, list.Count)];

    /// <summary>Some elements, all different: fewer when the list has not as many. Null for a list that is shorter.</summary>
    public static List<T>? RandomPick<T>(this List<T>? list, int count)
    {
        if (list == null || list.Count < count)
        {
            EngineLog.Error("Random count error.");
            return null;
        }
        var left = new List<T>(list);
        var picked = new List<T>(count);
        while (picked.Count < count && left.Count > 0)
        {
            var index = Randoms.Range(0, left.Count);
            if (!picked.Contains(left[index])) picked.Add(left[index]);
            left[index] = left[^1];
            left.RemoveAt(left.Count - 1);
        }
        if (picked.Count < count) EngineLog.Error($"Only {picked.Count} of {count} elements differ.");
        return picked;
    }

    /// <summary>The first index whose sum reaches a value, or −1. A single one always does.</summary>
    static int FindFirst<T>(IReadOnlyList<T> sums, T value) where T : IComparable<T>
    {
        if (sums.Count == 1) return 0;
        var (low, high) = (0, sums.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (sums[middle].CompareTo(value) < 0) low = middle + 1;
            else high = middle;
        }
        return low < sums.Count ? low : -1;
    }
}
