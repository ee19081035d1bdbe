namespace Tavrin.Engine;

/// <summary>A place in a rectangle.</summary>
public enum EAlign { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }
