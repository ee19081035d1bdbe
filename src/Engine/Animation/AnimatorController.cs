namespace Tavrin.Engine;

/// <summary>Which states an animator knows, what they play and how they follow one another.</summary>
public sealed class AnimatorController : Asset
{
    public List<AnimatorParameter> Parameters { get; set; } = [];
    public List<AnimatorLayer> Layers { get; set; } = [];

    /// <summary>The clip of each slot by name. Animators can put others in their place.</summary>
    public IEnumerable<AnimationClip> Clips =>
        Layers.SelectMany(static l => l.States).SelectMany(static s => s.Motions).Select(static m => m.Clip).OfType<AnimationClip>().Distinct();
}
