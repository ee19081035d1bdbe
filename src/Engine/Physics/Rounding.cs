using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// How a character goes round what blocks it. It looks for a way once, and keeps to that until it has left the place or
/// changed its course: whoever looked anew in each frame would shake between two.
/// </summary>
struct Rounding
{
    /// <summary>The cosine up to which a run still has the same course.</summary>
    const float SameCourse = 0.98f;
    /// <summary>It looks again after so many metres.</summary>
    const float Stride = 0.15f;

    /// <summary>Whereto and from where it ran when it looked; zero: it has not.</summary>
    Vector3 course, start;
    /// <summary>Zero: there is none.</summary>
    Vector3 way;
    bool isOver;

    /// <summary>It gets on by itself again.</summary>
    public void End() => isOver = true;

    public void ForgetIfElsewhere(Vector3 place, Vector3 ahead, float reach)
    {
        if (reach <= 0 || Vector3.Dot(ahead, course) < SameCourse || Maths.LevelDistance(place, start) > 2 * reach) this = default;
    }

    /// <summary>The direction past what blocks it; zero where it stays.</summary>
    /// <param name="wall">The direction out of what blocks it.</param>
    public Vector3 Follow(CharacterController character, NearSolids near, Vector3 from, Vector3 ahead, Vector3 wall)
    {
        if (MayLook(from)) this = new() { course = ahead, start = from, way = new WayRound(character, near, from, ahead).Find(wall) };
        return isOver ? Vector3.Zero : way;
    }

    /// <summary>Who has gone round something, and comes back to where that began, would shake there. So he stays.</summary>
    readonly bool MayLook(Vector3 from) =>
        course == default || (way == Vector3.Zero ? Maths.LevelDistance(from, start) > Stride : isOver && Vector3.Dot(from - start, course) > Stride);
}
