using Tavrin.Config;

namespace Tavrin.Ui;

/// <summary>The pings, in milliseconds, at which the signal icon changes.</summary>
public readonly record struct SignalLevels(float Least, float Good, float Fair)
{
    const int Row = 51;

    public static SignalLevels Read() =>
        BattleConfigUtils.GetBattleConfigFloat(Row) is [var least, var good, var fair, ..] ? new(least, good, fair) : new(0, 120, 200);

    /// <summary>From 0, the best, to 2.</summary>
    public int LevelOf(float average) => average < Least || average > Fair ? 2 : average > Good ? 1 : 0;
}
