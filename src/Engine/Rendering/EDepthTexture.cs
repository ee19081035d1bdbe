namespace Tavrin.Engine;

/// <summary>Whether a camera keeps how far away things are.</summary>
public enum EDepthTexture { None, Depth }
