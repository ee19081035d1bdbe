using System.Numerics;

namespace Tavrin.Engine;

public static partial class Physics
{
    /// <summary>The nearest collider on a ray. One that the start touches or lies in is passed over.</summary>
    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        hit = default;
        return false;
    }

    public static bool Raycast(Vector3 origin, Vector3 direction, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true) =>
        Raycast(origin, direction, out _, distance, layers, triggers);

    /// <summary>
    /// All colliders on a ray, each once, in no order. Fills <paramref name="hits"/> as far as it reaches,
    /// empties the rest, and returns the number found.
    /// </summary>
    public static int RaycastAll(Vector3 origin, Vector3 direction, Span<RayHit> hits, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        hits.Clear();
        return 0;
    }

    /// <summary>Whether anything lies between two points.</summary>
    public static bool LineTest(Vector3 from, Vector3 to, int layers = DefaultLayers, bool triggers = true) =>
        LineTest(from, to, out _, layers, triggers);

    /// <summary>The nearest collider between two points.</summary>
    public static bool LineTest(Vector3 from, Vector3 to, out RayHit hit, int layers = DefaultLayers, bool triggers = true) =>
        Raycast(from, to - from, out hit, Vector3.Distance(from, to), layers, triggers);

    /// <summary>The first collider that a moving sphere meets. One that it touches at its start is passed over.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int layers = DefaultLayers, bool triggers = true)
    {
        hit = default;
        return false;
    }

    /// <summary>
    /// All colliders that a moving box meets, each once, in no order, with those that it touches at its start.
    /// Fills <paramref name="hits"/> as <see cref="RaycastAll"/> does.
    /// </summary>
    public static int BoxCastAll(Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, Span<RayHit> hits, float distance = float.PositiveInfinity, int layers = AllLayers, bool triggers = true)
    {
        hits.Clear();
        return 0;
    }

    /// <summary>Whether a box touches any collider.</summary>
    public static bool OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, int layers = AllLayers, bool triggers = true) => false;
}
