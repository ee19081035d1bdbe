/*
 * Stores a rig as bare values in a fixed order, so Read and Write must change together.
 */
namespace Tavrin.Engine;

public sealed class RigFormat : AssetFormat<AnimatorRig>
{
    public override string Extension => ".rig";

    public override AnimatorRig Read(AssetReader reader)
    {
        var rig = new AnimatorRig { Chest = Text(), Head = Text(), LeftEye = Text(), RightEye = Text() };
        // A flag precedes each limb, and an absent one has nothing after it. The number of limbs
        // is not stored: it comes from AnimatorRig, and another number would misread older data.
        for (var i = 0; i < rig.Limbs.Length; i++) rig.Limbs[i] = reader.Bool() ? new RigLimb(Text(), Text(), Text()) : null;
        return rig;

        string Text() => reader.Text() ?? "";
    }

    public override void Write(AssetWriter writer, AnimatorRig rig)
    {
        foreach (var path in (string[])[rig.Chest, rig.Head, rig.LeftEye, rig.RightEye]) writer.Text(path);
        foreach (var limb in rig.Limbs)
        {
            writer.Bool(limb != null);
            if (limb == null) continue;
            foreach (var path in (string[])[limb.Upper, limb.Lower, limb.End]) writer.Text(path);
        }
    }
}
