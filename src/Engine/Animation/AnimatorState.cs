namespace Tavrin.Engine;

/// <summary>What a layer does for a while: it plays a clip, or blends several by parameters.</summary>
public sealed class AnimatorState
{
    public string Name { get; set; } = "";
    /// <summary>The named group that it belongs to; empty for none. "Reload" in group "Reloads" of layer "Upper" is "Upper.Reloads.Reload".</summary>
    public string Group { get; set; } = "";
    public float Speed { get; set; } = 1;
    /// <summary>A float that the speed is multiplied with; empty for none.</summary>
    public string SpeedParameter { get; set; } = "";
    /// <summary>One clip, or several with places that the blend parameters choose between.</summary>
    public List<AnimatorMotion> Motions { get; set; } = [];
    /// <summary>The float that runs along x of the motions' places; empty for none.</summary>
    public string BlendX { get; set; } = "";
    public string BlendY { get; set; } = "";
    public string BlendZ { get; set; } = "";
    public List<AnimatorTransition> Transitions { get; set; } = [];
    /// <summary>Told when the state begins and with each frame of it. Each animator has its own.</summary>
    public List<string> Behaviours { get; set; } = [];
}
