using System.Numerics;

namespace Tavrin.Engine;

/// <summary>On the chest bone: as it leans back to aim high, bag and guns hang down from the shoulders instead of sinking into the hips.</summary>
public sealed class HangingLoad : Component
{
    /// <summary>Children of the chest, which no clip moves.</summary>
    public Transform[] Loads = [];
    /// <summary>What they swing about, in the chest's space.</summary>
    public Vector3 Hinge;

    (Vector3 Position, Quaternion Rotation)[] rests = [];
    float degrees;

    protected internal override void OnCreated() => rests = Array.ConvertAll(Loads, static load => (load.LocalPosition, load.LocalRotation));

    protected internal override void OnLateFrame()
    {
        // A chest that lies arches back over the hips too, and one that has fallen leans back with them.
        var wanted = MathF.Max(0, MathF.Min(BackwardLean(Transform.LocalRotation), BackwardLean(Transform.Rotation)));
        if (wanted == degrees) return;
        degrees = wanted;
        var swing = Maths.Euler(degrees, 0, 0);
        for (var i = 0; i < Loads.Length; i++)
            Loads[i].SetLocal(Hinge + Vector3.Transform(rests[i].Position - Hinge, swing), swing * rests[i].Rotation, Loads[i].LocalScale);
    }

    static float BackwardLean(Quaternion rotation)
    {
        var up = Vector3.Transform(Vector3.UnitY, Quaternion.Conjugate(rotation));
        return float.RadiansToDegrees(MathF.Atan2(up.Z, up.Y));
    }
}
