namespace Tavrin.Engine;

/// <summary>What can be typed into an input field.</summary>
public enum EInputKind { Text, Integer }
