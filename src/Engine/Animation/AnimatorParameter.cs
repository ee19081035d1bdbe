namespace Tavrin.Engine;

public enum EParameterType { Float, Int, Bool, Trigger }

/// <summary>A value that game code sets and transitions ask. Bools and triggers are 0 or 1.</summary>
public sealed record AnimatorParameter(string Name, EParameterType Type, float Start = 0)
{
    public int Hash { get; } = Animator.Hash(Name);
}
