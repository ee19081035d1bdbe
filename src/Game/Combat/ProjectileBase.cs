using Tavrin.Net;

namespace Tavrin.Combat;

/// <summary>What a launcher shoots.</summary>
public abstract class ProjectileBase : NetWorkBehaviourBase;
