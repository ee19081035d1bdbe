using Tavrin.Battle;

namespace Tavrin.Ui;

/// <summary>How large the name above an enemy is written: the farther he is, the smaller.</summary>
/// <param name="minDis">Metres.</param>
/// <param name="maxDis">Metres.</param>
/// <param name="minFont">Is nearly reached at the far end.</param>
/// <param name="maxFont">At the near end.</param>
public readonly record struct AimNameSize(float minDis, float maxDis, float minFont, float maxFont)
{
    const int Row = 36;

    public static AimNameSize Read() =>
        AgainstBattleConfigUtils.GetConfigIntArray(Row) is [var near, > 0 and var far, var small, var large, ..] ? new(near, far, small, large) : new(10, 100, 20, 30);

    public float FontSizeAt(float metres) => MathF.Floor(maxFont - (MathF.Min(MathF.Max(metres, minDis), maxDis) - minDis) * (maxFont - minFont) / maxDis);
}
