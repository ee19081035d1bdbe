namespace Tavrin.Engine;

/// <summary>From where an image is filled; the last two turn about its centre, from the top.</summary>
public enum EFill { FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise }
