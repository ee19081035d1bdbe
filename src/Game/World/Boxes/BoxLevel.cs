namespace Tavrin.World;

/// <summary>How good a treasure box is.</summary>
public enum BoxLevel
{
    Level1 = 0,
    Level2 = 1,
    Level3 = 2,
    Level4 = 3,
}
