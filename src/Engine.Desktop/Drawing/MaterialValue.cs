namespace Tavrin.Engine.Desktop;

/// <summary>A value that a program reads from materials. Textures have a unit, numbers −1.</summary>
readonly record struct MaterialValue(string Name, int Location, int Unit, bool IsFloat);
