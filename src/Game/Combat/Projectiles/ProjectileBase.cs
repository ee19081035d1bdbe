using Tavrin.Net;

namespace Tavrin.Combat;

// Shell: does not fly.
/// <summary>What a launcher shoots.</summary>
public abstract class ProjectileBase : NetWorkBehaviourBase;
