namespace Tavrin.Engine;

/// <summary>States of which one plays at a time, laid over the layers before it.</summary>
public sealed class AnimatorLayer
{
    public string Name { get; set; } = "";
    public float Weight { get; set; } = 1;
    /// <summary>The nodes that it moves, with all below them; empty for all.</summary>
    public List<string> Mask { get; set; } = [];
    /// <summary>Calls <c>OnAnimatorIk</c> after the pose.</summary>
    public bool HasIk { get; set; }
    /// <summary>The first one is where the layer starts.</summary>
    public List<AnimatorState> States { get; set; } = [];
    /// <summary>Asked in every state, before the state's own.</summary>
    public List<AnimatorTransition> AnyState { get; set; } = [];
}
