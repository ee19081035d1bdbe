using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Queries over all enabled colliders of the loaded scenes, and the step that moves rigid bodies. A mask has
/// the bit of each layer that counts. Queries meet triggers too, unless told not to.
/// </summary>
public static partial class Physics
{
    /// <summary>Every layer but <see cref="ELayer.IgonreRaycast"/>.</summary>
    public const int DefaultLayers = ~(1 << (int)ELayer.IgonreRaycast);
    public const int AllLayers = -1;

    static readonly Vector3 earth = new(0, -9.81f, 0);

    static Physics() => Statics.OnReset(() => Gravity = earth);

    public static Vector3 Gravity { get; set; } = earth;

    /// <summary>Lets two colliders pass through each other unnoticed, or stops that. Queries still meet both.</summary>
    public static void Ignore(Collider a, Collider b, bool ignore = true)
    {
        if (a == b || IsIgnored(a, b) == ignore) return;
        if (ignore)
        {
            (a.Ignored ??= []).Add(b);
            (b.Ignored ??= []).Add(a);
        }
        else
        {
            a.Ignored!.Remove(b);
            b.Ignored!.Remove(a);
        }
        TriggerPairs.Change(a);
    }

    public static bool IsIgnored(Collider a, Collider b) => a.Ignored?.Contains(b) == true;

    /// <summary>Whether solid colliders stop each other: parts of one rigid body don't.</summary>
    internal static bool Collide(Collider a, Collider b) =>
        a != b && !a.IsTrigger && !b.IsTrigger && !IsIgnored(a, b) && (a.Body is not { } body || b.Body != body);

    internal static void Step()
    {
        ColliderTree.Step();
        Bodies.Step();
        TriggerPairs.Step();
        ClearWorkLists();
    }

    /// <summary>One collider left in a list since its last use would keep its whole map in memory, long after that is destroyed.</summary>
    static void ClearWorkLists()
    {
        solids.Clear();
        NearSolids.ClearWorkLists();
        Bodies.ClearWorkLists();
        BodyContacts.ClearWorkLists();
        TriggerPairs.ClearWorkLists();
    }
}
