using System.Numerics;

namespace Tavrin.Engine;

public sealed partial class Animator
{
    readonly LimbGoal[] goals = new LimbGoal[4];
    Vector3 lookTarget;
    float lookWeight, bodyWeight, headWeight, eyesWeight;

    /// <summary>Which nodes are head, hands and so on; IK needs it.</summary>
    [Saved]
    public AnimatorRig? Rig { get; set; }

    /// <summary>Inside <c>OnAnimatorIk</c>: turns body, head and eyes toward a point. Each weight is from 0 to 1.</summary>
    public void SetLookAt(Vector3 target, float weight, float body = 0, float head = 1, float eyes = 0)
    {
        lookTarget = target;
        (lookWeight, bodyWeight, headWeight, eyesWeight) = (weight, body, head, eyes);
    }

    /// <summary>Inside <c>OnAnimatorIk</c>: brings a hand or foot to a place.</summary>
    public void SetGoal(ELimb limb, Vector3 position, Quaternion rotation, float positionWeight, float rotationWeight) =>
        goals[(int)limb] = new LimbGoal(position, rotation, positionWeight, rotationWeight);

    void RunIk()
    {
        for (var i = 0; i < layers.Length; i++)
        {
            if (!layers[i].HasIk) continue;
            lookWeight = 0;
            Array.Clear(goals);
            var components = SceneObject.Components;
            for (var c = 0; c < components.Count; c++)
                if (components[c].IsRunning && (components[c].Type.Callbacks & ECallbacks.AnimatorIk) != 0) components[c].OnAnimatorIk(i);
            if (Rig != null) Solve(Rig);
        }
    }

    void Solve(AnimatorRig rig)
    {
        if (lookWeight > 0)
        {
            Turn(rig.Chest, bodyWeight * lookWeight);
            Turn(rig.Head, headWeight * lookWeight);
            Turn(rig.LeftEye, eyesWeight * lookWeight);
            Turn(rig.RightEye, eyesWeight * lookWeight);
        }
        for (var i = 0; i < goals.Length; i++)
        {
            if (goals[i] is not { PositionWeight: > 0 } and not { RotationWeight: > 0 } || rig.Limbs[i] is not { } limb) continue;
            if (Transform.Find(limb.Upper) is { } upper && Transform.Find(limb.Lower) is { } lower && Transform.Find(limb.End) is { } end)
                LimbSolver.Solve(upper, lower, end, goals[i]);
        }

        void Turn(string path, float weight)
        {
            if (weight <= 0 || path == "" || Transform.Find(path) is not { } node) return;
            var way = Maths.FromTo(node.Forward, lookTarget - node.Position);
            node.Rotation = Maths.Slerp(Quaternion.Identity, way, weight) * node.Rotation;
        }
    }
}
