namespace Tavrin.Engine;

/// <summary>The way in which a slider grows.</summary>
public enum EDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }
