using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The nodes that a rig names, found below one animator.</summary>
sealed class RigBinding
{
    /// <summary>Nobody turns a head or chest farther than this out of its pose, in degrees.</summary>
    const float FarthestTurn = 75;

    readonly (Transform Node, Vector3 Forward)?[] looking;
    readonly (Transform Upper, Transform Lower, Transform End)?[] limbs;

    public RigBinding(Transform root, AnimatorRig rig)
    {
        looking = [Look(rig.Chest), Look(rig.Head), Look(rig.LeftEye), Look(rig.RightEye)];
        limbs = Array.ConvertAll(rig.Limbs, limb =>
            limb != null && Find(limb.Upper) is { } upper && Find(limb.Lower) is { } lower && Find(limb.End) is { } end
                ? (upper, lower, end)
                : ((Transform, Transform, Transform)?)null);

        Transform? Find(string name) => name == "" ? null : PoseBinding.Find(root, name);

        // Bones have axes of their own. What points forward at rest is what looks.
        (Transform, Vector3)? Look(string name) => Find(name) is { } node ? (node, node.InverseTransformDirection(root.Forward)) : null;
    }

    public void LookAt(Vector3 target, float chest, float head, float eyes)
    {
        Turn(0, chest);
        Turn(1, head);
        Turn(2, eyes);
        Turn(3, eyes);

        void Turn(int index, float weight)
        {
            if (weight <= 0 || looking[index] is not var (node, forward) || !node.IsAlive()) return;
            var way = Maths.FromTo(node.TransformDirection(forward), target - node.Position);
            way = Maths.RotateTowards(Quaternion.Identity, way, FarthestTurn);
            node.Rotation = Maths.Slerp(Quaternion.Identity, way, weight) * node.Rotation;
        }
    }

    public void Reach(int limb, in LimbGoal goal)
    {
        if (limbs[limb] is var (upper, lower, end) && upper.IsAlive() && lower.IsAlive() && end.IsAlive()) LimbSolver.Solve(upper, lower, end, goal);
    }
}
