using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Counts the frames and tells how many there are a second.</summary>
public sealed class ShowGameFps : Component;
