using System.Numerics;

namespace Tavrin.Engine;

public sealed partial class Animator
{
    readonly LimbGoal[] goals = new LimbGoal[4];
    RigBinding? rigNodes;
    Vector3 lookTarget;
    float lookWeight, chestWeight, headWeight, eyesWeight;

    /// <summary>Which nodes are head, hands and so on; IK needs it.</summary>
    [Saved]
    public AnimatorRig? Rig
    {
        get;
        set
        {
            field = value;
            Rebind();
        }
    }

    /// <summary>Inside <c>OnAnimatorIk</c>: turns body, head and eyes toward a point. Each weight is from 0 to 1.</summary>
    public void SetLookAt(Vector3 target, float weight, float body = 0, float head = 1, float eyes = 0)
    {
        lookTarget = target;
        lookWeight = weight;
        chestWeight = body;
        headWeight = head;
        eyesWeight = eyes;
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
            Listeners.Tell(SceneObject, ECallbacks.AnimatorIk, i, static (component, layer) => component.OnAnimatorIk(layer));
            if (rigNodes == null) continue;
            if (lookWeight > 0) rigNodes.LookAt(lookTarget, chestWeight * lookWeight, headWeight * lookWeight, eyesWeight * lookWeight);
            for (var limb = 0; limb < goals.Length; limb++)
                if (goals[limb] is { PositionWeight: > 0 } or { RotationWeight: > 0 }) rigNodes.Reach(limb, goals[limb]);
        }
    }
}
