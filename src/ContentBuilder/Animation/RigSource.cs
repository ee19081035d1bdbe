/*
 * Turns a text that names a figure's chest, head, eyes and limb bones into the bytes of an
 * AnimatorRig, with an empty string for a single bone that is left out and no entry set for a limb
 * that is left out.
 */
using Tavrin.ContentBuilder.Build;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>Which nodes of a figure are its head, chest and limbs.</summary>
static class RigSource
{
    /// <summary>
    /// A name's position here is its index in rig.Limbs, so another order would put one limb's
    /// bones in another's slot.
    /// </summary>
    static readonly string[] limbs = ["leftHand", "rightHand", "leftFoot", "rightFoot"];

    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly(["chest", "head", "leftEye", "rightEye", .. limbs]);
        var rig = new AnimatorRig { Chest = Node("chest"), Head = Node("head"), LeftEye = Node("leftEye"), RightEye = Node("rightEye") };
        for (var i = 0; i < limbs.Length; i++)
        {
            if (text[limbs[i]] is not { } limb) continue;
            rig.Limbs[i] = limb.Items.Select(static n => n.Text).ToArray() is [var upper, var lower, var end]
                ? new RigLimb(upper, lower, end)
                : throw limb.Error("A limb has three nodes: upper, lower and end.");
        }
        return new RigFormat().ToBytes(rig);

        string Node(string name) => text[name]?.Text ?? "";
    }
}
