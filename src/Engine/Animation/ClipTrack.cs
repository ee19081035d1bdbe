using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The keys of one node. A part without keys stays as it stands.</summary>
public sealed class ClipTrack
{
    /// <summary>Path below the animated object, "spine/chest/head"; empty for the object itself.</summary>
    public string Node { get; set; } = "";
    public Curve<Vector3> Position { get; set; } = Curve<Vector3>.Empty;
    public Curve<Quaternion> Rotation { get; set; } = Curve<Quaternion>.Empty;
    public Curve<Vector3> Scale { get; set; } = Curve<Vector3>.Empty;
}
