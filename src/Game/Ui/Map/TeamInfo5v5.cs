using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A teammate, and his point on an arena's map.</summary>
public readonly record struct TeamInfo5v5(uint NetId, UiRect Point);
