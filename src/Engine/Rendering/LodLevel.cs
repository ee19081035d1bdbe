namespace Tavrin.Engine;

/// <summary>What shows an object while it fills at least <paramref name="Height"/> of the picture's height.</summary>
public readonly record struct LodLevel(float Height, IReadOnlyList<Renderer> Renderers);
