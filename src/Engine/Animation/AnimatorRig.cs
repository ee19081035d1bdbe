namespace Tavrin.Engine;

/// <summary>The two hands and two feet.</summary>
public enum ELimb { LeftHand, RightHand, LeftFoot, RightFoot }

/// <summary>Paths of an arm's or leg's three nodes.</summary>
public sealed record RigLimb(string Upper, string Lower, string End);

/// <summary>Which nodes of a figure are its head, chest and limbs. An empty path means that it has none.</summary>
public sealed class AnimatorRig : Asset
{
    public string Chest { get; set; } = "";
    public string Head { get; set; } = "";
    public string LeftEye { get; set; } = "";
    public string RightEye { get; set; } = "";
    /// <summary>In the order of <see cref="ELimb"/>.</summary>
    public RigLimb?[] Limbs { get; } = new RigLimb?[4];

    /// <summary>All that it names.</summary>
    internal IEnumerable<string> Nodes =>
        Limbs.OfType<RigLimb>().SelectMany(static l => (string[])[l.Upper, l.Lower, l.End]).Concat([Chest, Head, LeftEye, RightEye]).Where(static n => n != "");
}
