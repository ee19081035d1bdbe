using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>A mark on a scene object; it does nothing.</summary>
public sealed class GizmosCircle : Component;
