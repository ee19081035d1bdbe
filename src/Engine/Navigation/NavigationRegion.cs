namespace Tavrin.Engine;

/// <summary>Ground of one area that hangs together, and the regions that one can walk into from it.</summary>
public sealed record NavigationRegion(int Area, int[] Neighbours);
