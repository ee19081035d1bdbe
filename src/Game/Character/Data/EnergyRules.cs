namespace Tavrin.Character;

/// <summary>Which of the four energy buffs a player has.</summary>
public static class EnergyRules
{
    public const int Bands = 4;

    /// <summary>The most energy in each band. The parts of the HUD's bar are as long.</summary>
    public static readonly int[] Tops = [20, 60, 90, 100];

    /// <summary>From 0 for low to 3 for very high; null without energy. A remainder below one point counts as the second band.</summary>
    public static int? Band(float energy) => energy switch
    {
        <= 0 => null,
        < 1 => 1,
        _ when Array.FindIndex(Tops, top => energy <= top) is >= 0 and var band => band,
        _ => Bands - 1,
    };
}
