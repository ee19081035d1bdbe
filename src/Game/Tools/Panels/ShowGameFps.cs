using Tavrin.Engine;

namespace Tavrin.Tools;

// Shell: counts nothing.
/// <summary>Counts the frames and tells how many there are a second.</summary>
public sealed class ShowGameFps : Component;
