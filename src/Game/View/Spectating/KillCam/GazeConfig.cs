using Tavrin.Config;

namespace Tavrin.View;

/// <summary>The kill-cam's distances and times.</summary>
/// <param name="minDis">How near it comes to the killer's head, in metres.</param>
/// <param name="wSpeed">Degrees a second round a body that has no killer.</param>
/// <param name="focusTime">Milliseconds of the flight to the killer.</param>
/// <param name="waitTime">Milliseconds for which it stays there.</param>
public readonly record struct GazeConfig(float BackMetres, float RiseMetres, int ApproachMilliseconds, int focusTime, float minDis, float wSpeed, int waitTime)
{
    /// <summary>Milliseconds by which the camera outlasts the server's wait, so that it never stands still before what follows.</summary>
    public const int offsetTime = 3000;

    const int Row = 81;

    /// <summary>For how long the server waits.</summary>
    public int WholeMilliseconds => ApproachMilliseconds + focusTime + waitTime;

    /// <summary>The times count in whole seconds. Without the row there is no wait.</summary>
    public static GazeConfig Read() =>
        BattleConfigUtils.GetBattleConfigFloat(Row) is [var back, var rise, var approach, var focus, var nearest, var orbit, var wait, ..]
            ? new(back, rise, (int)approach * 1000, (int)focus * 1000, nearest, orbit, (int)wait * 1000)
            : default;
}
