using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.World;

/// <summary>The numbers of the bombing, in the order of their row of BattleConfig.</summary>
/// <param name="StartTime">Seconds from the start of the battle to the first area.</param>
/// <param name="LifeTime">Seconds of warning.</param>
/// <param name="BombedTime">Volleys, one a second.</param>
/// <param name="RefreshInterval">Seconds from the end of one bombing to the next area.</param>
/// <param name="BombedRadius">Of the area, in metres.</param>
/// <param name="BombedDensity">Bombs in a volley.</param>
/// <param name="BombedRange">The reach of one bomb, in metres.</param>
public readonly record struct BombingAreaConfig(
    int StartTime,
    int LifeTime,
    int BombedTime,
    int RefreshInterval,
    int BombedRadius,
    int BombedDensity,
    int BombedRange,
    int BombedDamage,
    int BombDragonHPSingle,
    int BombDragonHPDouble,
    int BombDragonHPFour)
{
    /// <summary>Always 0: one row serves every map.</summary>
    public int SceneID { get; init; }

    /// <summary>A part that is missing or no number is 0, and the parts behind it keep their places.</summary>
    public static BombingAreaConfig Parse(string para)
    {
        var parts = para.Split('|');
        return new(At(0), At(1), At(2), At(3), At(4), At(5), At(6), At(7), At(8), At(9), At(10));

        int At(int position) => NumberCell.OrZero<int>(parts.GetIndex(position));
    }
}
