namespace Tavrin.Engine;

/// <summary>What a camera does with the picture before it draws.</summary>
public enum EClear { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }
