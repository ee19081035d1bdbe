namespace Tavrin.Engine;

/// <summary>How sounds get quieter with distance.</summary>
public enum ERolloff { Logarithmic, Linear }
