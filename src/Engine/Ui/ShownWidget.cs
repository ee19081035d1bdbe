namespace Tavrin.Engine;

/// <summary>A widget as the window shows it.</summary>
/// <param name="Alpha">What the groups around it leave of its opacity.</param>
/// <param name="Clip">What masks leave of the picture, in canvas units; null for all of it.</param>
public readonly record struct ShownWidget(Graphic Graphic, float Alpha, Rect? Clip);
