using Tavrin.Net;

namespace Tavrin.World;

/// <summary>The box that a dead player leaves.</summary>
// Shell: all of it; it will be an ICanCheck.
public sealed class ExpressBox : NetWorkBehaviourBase;
