namespace Tavrin.Engine;

/// <summary>Movements of named nodes over time.</summary>
public sealed class AnimationClip : Asset
{
    /// <summary>Seconds.</summary>
    public float Length { get; set; } = 1;
    public bool Loops { get; set; }
    public List<ClipTrack> Tracks { get; set; } = [];
}
