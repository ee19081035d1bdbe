using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// What was clicked last, by whichever pointer. Whoever double-clicks a button that closes its screen means that button twice,
/// so the second press must not reach what now lies at its place.
/// </summary>
static class LastClick
{
    /// <summary>The longest pause within a double click.</summary>
    public const float DoubleClickSeconds = 0.4f;

    static SceneObject? clicked, list;
    static Vector2 place;
    static double time = double.NegativeInfinity;

    static LastClick() => Statics.OnReset(static () => (clicked, list, time) = (null, null, double.NegativeInfinity));

    public static void Remember(Vector2 position, SceneObject listener) => (place, clicked, list, time) = (position, listener, listener.Parent, Time.Real);

    /// <summary>Whether a press belongs to the last click, whose target has gone or lies beneath something new.</summary>
    public static bool MeantOther(Vector2 position, SceneObject? target)
    {
        var isSecond = Time.Real - time < DoubleClickSeconds && Vector2.Distance(position, place) < Pointers.DragDistance;
        if (!isSecond || Pointers.FindListener<IPointerClick>(target) is not { } now) return isSecond;
        // In a list the next row has moved there, and whoever clicks fast takes one after the other.
        return now != clicked && now.Parent != list;
    }
}
