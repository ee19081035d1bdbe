namespace Tavrin.World;

/// <summary>A stack of goods in a box.</summary>
public readonly record struct BoxReward(int ConfigId, int Count);
