namespace Tavrin.Engine;

/// <summary>How what is drawn mixes with what lies behind.</summary>
public enum EBlend { Opaque, Alpha, Add }
