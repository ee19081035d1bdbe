namespace Tavrin.Engine;

/// <summary>What a rigid body may not do.</summary>
[Flags]
public enum EFreeze
{
    None = 0,
    Position = 1,
    Rotation = 2,
    All = Position | Rotation,
}
