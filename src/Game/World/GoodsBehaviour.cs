using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>How a client shows goods.</summary>
public abstract class GoodsBehaviour : Component;
