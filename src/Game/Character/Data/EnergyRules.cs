namespace Tavrin.Character;

/// <summary>Which of the four energy buffs a player has.</summary>
public static class EnergyRules
{
    public const int Bands = 4;

    /// <summary>From 0 for low to 3 for very high; null without energy. A remainder below one point counts as the second band.</summary>
    public static int? Band(float energy) => energy switch
    {
        <= 0 => null,
        >= 1 and <= 20 => 0,
        <= 60 => 1,
        <= 90 => 2,
        _ => 3,
    };
}
