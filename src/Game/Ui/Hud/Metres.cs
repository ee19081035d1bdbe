namespace Tavrin.Ui;

/// <summary>Distances as the HUD writes them. They change with every step, so their texts are kept.</summary>
static class Metres
{
    static readonly string?[] cache = new string?[2400];

    /// <summary>Whole metres, cut off.</summary>
    public static string Label(float metres)
    {
        var whole = (int)metres;
        return (uint)whole < cache.Length ? cache[whole] ??= $"{whole}m" : $"{whole}m";
    }
}
