using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// Bends a chain of bones, each by its share, until an axis of one node points at a target. It follows the pose of
/// the frame.
/// </summary>
public sealed class AimIk : Component
{
    const int Rounds = 4;
    static readonly List<AimIk> running = [];

    public Transform[] Bones = [];
    /// <summary>One for each bone, from 0 to 1.</summary>
    public float[] Weights = [];
    /// <summary>The node that aims, for instance the head.</summary>
    public Transform? Aimed;
    /// <summary>The axis of <see cref="Aimed"/> that points at the target.</summary>
    public Vector3 Axis = Vector3.UnitY;
    public Vector3 Target;
    public float Weight = 1;
    /// <summary>Takes the bend back before the next frame is animated, so that bends don't add up.</summary>
    public bool FixTransforms = true;

    (Transform Bone, Quaternion Before, Quaternion After)[] bends = [];

    static AimIk() => Statics.OnReset(running.Clear);

    protected internal override void OnEnabled() => running.Add(this);

    protected internal override void OnDisabled()
    {
        running.Remove(this);
        TakeBack();
        bends = [];
    }

    /// <summary>Before the animation of the frame.</summary>
    internal static void TakeBackAll()
    {
        foreach (var ik in running) ik.TakeBack();
    }

    /// <summary>After it.</summary>
    internal static void UpdateAll()
    {
        foreach (var ik in running) ik.Solve();
    }

    void TakeBack()
    {
        if (!FixTransforms) return;
        foreach (var (bone, before, after) in bends)
            if (bone.IsAlive() && bone.LocalRotation == after) bone.LocalRotation = before;
    }

    void Solve()
    {
        if (bends.Length != Bones.Length) bends = new (Transform, Quaternion, Quaternion)[Bones.Length];
        for (var i = 0; i < Bones.Length; i++)
        {
            if (!Bones[i].IsAlive())
            {
                bends = [];
                return;
            }
            var now = Bones[i].LocalRotation;
            bends[i] = (Bones[i], now, now);
        }
        if (!Aimed.IsAlive() || Weight <= 0) return;
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < Bones.Length; i++) Bend(Bones[i], i < Weights.Length ? Weights[i] * Weight : Weight);
        for (var i = 0; i < Bones.Length; i++) bends[i].After = Bones[i].LocalRotation;
    }

    void Bend(Transform bone, float weight)
    {
        var turn = Maths.FromTo(Aimed!.TransformDirection(Axis), Target - Aimed.Position);
        bone.Rotation = Maths.Slerp(Quaternion.Identity, turn, weight) * bone.Rotation;
    }
}
