using Tavrin.Engine;

namespace Tavrin.World;

// Shell: shows nothing.
/// <summary>How a client shows goods.</summary>
public abstract partial class GoodsBehaviour : Component;
