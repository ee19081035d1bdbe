using Tavrin.Config;

namespace Tavrin.World;

/// <summary>The airship's flight, and the heights above the ground at which a jumper's wings may and must open.</summary>
public readonly record struct AircraftSetup(float Altitude, float Speed, float LeastChordPercent, float AllowOpenMetres, float ForceOpenMetres)
{
    const int Row = 35;

    public static AircraftSetup Read()
    {
        var values = BattleConfigUtils.GetBattleConfigFloat(Row);
        return new(At(0), At(1), At(2), At(3), At(4));

        float At(int index) => values.ElementAtOrDefault(index);
    }
}
