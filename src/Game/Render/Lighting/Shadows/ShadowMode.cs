namespace Tavrin.Render;

/// <summary>What surfaces show under a <see cref="ShadowCaster"/>: themselves, their distance from the light, or that in its map.</summary>
public enum ShadowMode { Normal, DepthOnly, ShadowDepthOnly }
