using System.Numerics;
using Tavrin.Combat;

namespace Tavrin.Character;

/// <summary>The boxes by which the server tests hits on a body.</summary>
public static class BodyBoxes
{
    /// <summary>Whoever crouches or lies reaches this far ahead of his feet.</summary>
    const float LeanMetres = 0.25f;

    public static BoxBounds At(Vector3 center, Vector3 size, Quaternion rotation) =>
        new() { position = center, scale = size, extents = size / 2, rotation = rotation };

    /// <summary>The box around a whole body. A driver and the dead have none.</summary>
    public static BoxBounds ForSkills(eActorState pose, Vector3 feet, Quaternion rotation)
    {
        var lean = Vector3.Transform(Vector3.UnitZ, rotation) * LeanMetres;
        var (offset, size) = pose switch
        {
            eActorState.Stand or eActorState.Swimming => (new Vector3(0, 0.9f, 0), new Vector3(1, 1.7f, 0.7f)),
            eActorState.Squat => (lean with { Y = 0.75f }, new Vector3(1, 1.5f, 0.9f)),
            eActorState.Prone or eActorState.Weak => (lean with { Y = 0.5f }, new Vector3(1, 1, 1.5f)),
            _ => (Vector3.Zero, Vector3.Zero),
        };
        return At(feet + offset, size, rotation);
    }
}
