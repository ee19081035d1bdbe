using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>
/// Gets a bot past what the navigation does not know: drums, boxes, tables. One who pushes his stick and gets nowhere
/// backs off to one side for a moment, and comes again from there.
/// </summary>
public sealed class BotDetour
{
    const float SpotMetres = 0.5f;
    const float PatienceSeconds = 0.6f;
    const float DetourSeconds = 0.6f;

    /// <summary>Off the way. More than a right angle, to get out of the nook between two things.</summary>
    const float LeastDegrees = 95, MostDegrees = 150;

    Vector3 spot;
    float pushedSeconds;
    Vector3 aside;
    double endTime;

    /// <summary>Where to push the stick in this fixed step, for one who wants to go along <paramref name="way"/>.</summary>
    public Vector3 Steer(Vector3 position, Vector3 way)
    {
        if (Time.Now < endTime) return aside;
        if (BotRules.LevelDistance(position, spot) > SpotMetres)
        {
            spot = position;
            pushedSeconds = 0;
        }
        pushedSeconds += Time.FixedDelta;
        if (pushedSeconds < PatienceSeconds) return way;

        var side = Randoms.Range(0, 2) == 0 ? -1 : 1;
        aside = Vector3.Transform(way, Maths.AngleAxis(side * Randoms.Range(LeastDegrees, MostDegrees), Vector3.UnitY));
        endTime = Time.Now + DetourSeconds;
        pushedSeconds = 0;
        return aside;
    }
}
