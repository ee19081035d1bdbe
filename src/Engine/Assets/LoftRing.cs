namespace Tavrin.Engine;

/// <summary>One level cut through a loft: its height, its size, where its middle lies, and the colour from here on.</summary>
public readonly record struct LoftRing(float Y, float Width, float Depth, float Z, float X, Color Color);
