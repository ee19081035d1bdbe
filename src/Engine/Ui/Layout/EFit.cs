namespace Tavrin.Engine;

/// <summary>How a content-size fitter sets a length.</summary>
public enum EFit { None, Min, Preferred }
