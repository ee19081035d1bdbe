namespace Tavrin.Engine;

/// <summary>Where a character touched something while it moved.</summary>
[Flags]
public enum ECollisionSides
{
    None = 0,
    Sides = 1,
    Above = 2,
    Below = 4,
}
