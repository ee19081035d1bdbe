using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>
/// Gets a bot past what the navigation does not know: drums, boxes, tables. One who pushes his stick and gets nowhere
/// steps to one side, and leaps on from there: past the thing, or over it. Nor does it know upper floors: one
/// who has strayed up the stairs goes back the way he came.
/// </summary>
public sealed class BotDetour
{
    const float SpotMetres = 0.5f;
    const float PatienceSeconds = 0.6f;
    const float LeastAsideSeconds = 0.15f, MostAsideSeconds = 0.6f;
    const float LeapSeconds = 0.6f;

    /// <summary>Off the way. More than a right angle, to get out of the nook between two things.</summary>
    const float LeastDegrees = 95, MostDegrees = 140;

    const float TrailStepMetres = 0.5f;

    /// <summary>Farther than this from the navigation's ground is upstairs.</summary>
    const float OffGroundMetres = 1;

    /// <summary>Where it has walked since it left the navigation's ground, and the last place on that.</summary>
    readonly List<Vector3> trail = [];
    bool isGoingBack;
    Vector3 spot;
    float pushedSeconds;
    Vector3 blockedWay, aside;
    double leapTime = double.NegativeInfinity;
    bool hasLeapt;

    /// <summary>Each fixed step, whatever moves the bot.</summary>
    public void Track(CharacterActor bot)
    {
        var position = bot.Transform.Position;
        if (isGoingBack || !bot.IsGrounded || (trail is [.., var last] && Vector3.Distance(position, last) < TrailStepMetres)) return;
        if (Navigation.SamplePosition(position, out _, OffGroundMetres)) trail.Clear();
        trail.Add(position);
    }

    /// <summary>Where to push the stick in this fixed step, for a bot that wants to go along <paramref name="way"/>.</summary>
    public Vector3 Steer(CharacterActor bot, Vector3 way)
    {
        if (Time.Now < leapTime) return aside;
        if (Time.Now < leapTime + LeapSeconds)
        {
            if (!hasLeapt) bot.Jump();
            hasLeapt = true;
            return blockedWay;
        }
        if (Maths.LevelDistance(bot.Transform.Position, spot) > SpotMetres)
        {
            spot = bot.Transform.Position;
            pushedSeconds = 0;
        }
        pushedSeconds += Time.FixedDelta;
        if (isGoingBack) way = WayBack(bot.Transform.Position) ?? way;
        if (pushedSeconds < PatienceSeconds) return way;

        pushedSeconds = 0;
        isGoingBack = !isGoingBack && trail.Count > 1;
        if (!isGoingBack) StepAside(way);
        return way;
    }

    /// <summary>Null at the trail's beginning.</summary>
    Vector3? WayBack(Vector3 position)
    {
        while (trail.Count > 0 && Maths.LevelDistance(position, trail[^1]) < TrailStepMetres) trail.RemoveAt(trail.Count - 1);
        isGoingBack = trail.Count > 0 && !Navigation.SamplePosition(position, out _, OffGroundMetres);
        return isGoingBack ? Maths.Normalize((trail[^1] - position) with { Y = 0 }) : null;
    }

    void StepAside(Vector3 way)
    {
        var side = Randoms.Range(0, 2) == 0 ? -1 : 1;
        blockedWay = way;
        aside = Vector3.Transform(way, Maths.AngleAxis(side * Randoms.Range(LeastDegrees, MostDegrees), Vector3.UnitY));
        leapTime = Time.Now + Randoms.Range(LeastAsideSeconds, MostAsideSeconds);
        hasLeapt = false;
    }
}
