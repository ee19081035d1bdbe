using Tavrin.Net;

namespace Tavrin.Character;

// Shell: no client can be given authority over it.
/// <summary>A networked thing that a client may simulate.</summary>
public class EntityBase : NetWorkBehaviourBase;
