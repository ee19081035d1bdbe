namespace Tavrin.Engine;

/// <summary>How what is drawn mixes with what lies behind.</summary>
public enum EBlend { Opaque, Alpha, Add }

/// <summary>A way of drawing surfaces, known by its name.</summary>
public sealed record Shader(string Name, EBlend Blend, bool IsLit = false);
