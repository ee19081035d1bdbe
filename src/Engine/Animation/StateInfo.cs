namespace Tavrin.Engine;

/// <summary>How a layer stands in a state.</summary>
public readonly record struct StateInfo(int ShortHash, int FullHash, float NormalizedTime, float Length, bool Loops)
{
    /// <summary>By short name or by full path.</summary>
    public bool Is(string name) => Is(Animator.Hash(name));

    public bool Is(int hash) => hash != 0 && (ShortHash == hash || FullHash == hash);
}
