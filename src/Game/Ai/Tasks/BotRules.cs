using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Ai;

/// <summary>The sums behind a bot's tasks.</summary>
public static class BotRules
{
    /// <summary>More than a runner's step. Who comes upon the end from the side would overshoot it to and fro, and tremble on the spot.</summary>
    const float ArrivedMetres = 0.2f;

    /// <summary>Health as a share of the most that the character can have.</summary>
    public static float HealthShare(CharacterData data) => data.currentHealth / (data.maxHealth + data.extraHealth);

    /// <summary>Whether a walker is at or beyond the end of a leg of his way, as seen from above.</summary>
    public static bool HasPassed(Vector3 position, Vector3 from, Vector3 to) =>
        Maths.LevelDistance(position, to) < ArrivedMetres || Vector3.Dot(position - to, (to - from) with { Y = 0 }) > 0;

    /// <summary>Whether a surface met on the way rises too steeply to be walked, yet does not just lead the walker aside.</summary>
    public static bool NeedsJump(Vector3 way, Vector3 normal, float jumpSlopeDegrees) =>
        Maths.Angle(Vector3.UnitY, Maths.Normalize(Maths.ProjectOnPlane(way, normal))) < 90 - jumpSlopeDegrees;
}
