namespace Tavrin.Engine;

/// <summary>A setting of the mixer: what it adds to the volume of some buses, in decibels.</summary>
public sealed record AudioSnapshot(string Name, IReadOnlyDictionary<string, float> Volumes);
