namespace Tavrin.World;

public enum FlyState
{
    Normal = 0,
    /// <summary>A steep dive.</summary>
    Subduction = 1,
}
